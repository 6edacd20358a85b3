#include "game/system/Saving/BuildSettings.h"

#include "engine/net/Http.h"

namespace kickvane {
namespace {

std::string g_local, g_pages;

// What the build fixes, if it does.
std::string Or(const std::string& local, const std::string& fixed) { return fixed.empty() ? local : fixed; }

std::string LocalPage(const char* name) { return engine::FileAddress(g_pages + "/" + name + ".html"); }

}  // namespace

std::string BuildSettings::SaveFileKey() { return SAVE_KEY; }
std::string BuildSettings::ContentServer() { return Or(g_local, CONTENT_SERVER); }
std::string BuildSettings::AccountService() { return Or(g_local, ACCOUNT_SERVICE); }
std::string BuildSettings::KeyValueStore() { return Or(g_local, KEY_VALUE_STORE); }
std::string BuildSettings::ParameterHost() { return Or(g_local, PARAMETER_HOST); }
std::string BuildSettings::RankingService() { return Or(g_local, RANKING_SERVICE); }
std::string BuildSettings::NameCheckService() { return Or(g_local, NAME_CHECK_SERVICE); }
std::string BuildSettings::SecondNameCheckService() { return Or(g_local, SECOND_NAME_CHECK_SERVICE); }
std::string BuildSettings::ProbeSite() { return PROBE_SITE; }
std::string BuildSettings::ShareTemplates() { return SHARE_TEMPLATES; }
std::string BuildSettings::EnergyCards() { return ENERGY_CARDS; }
std::string BuildSettings::FreeBoxCards() { return FREE_BOX_CARDS; }
std::string BuildSettings::NameCheckSalt() { return NAME_CHECK_SALT; }
std::string BuildSettings::Channel() { return CHANNEL; }
std::string BuildSettings::TermsOfService() { return Or(LocalPage("terms"), TERMS_OF_SERVICE); }
std::string BuildSettings::PrivacyPolicy() { return Or(LocalPage("privacy"), PRIVACY_POLICY); }
std::string BuildSettings::SocialPage() { return SOCIAL_PAGE; }
std::string BuildSettings::PhotoPage() { return PHOTO_PAGE; }
std::string BuildSettings::VideoChannel() { return VIDEO_CHANNEL; }
std::string BuildSettings::PostPictures() { return POST_PICTURES; }
const BuildSettings::MailAccount& BuildSettings::Mail() {
    static const MailAccount mail{MAIL_SERVER, MAIL_ACCOUNT,     MAIL_PASSWORD,
                                  MAIL_SENDER, MAIL_SAVES_INBOX, MAIL_SUPPORT_INBOX};
    return mail;
}

void BuildSettings::UseLocalServices(std::string address, std::string pagesFolder) {
    g_local = std::move(address);
    g_pages = std::move(pagesFolder);
}

}  // namespace kickvane
