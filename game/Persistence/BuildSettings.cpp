/*
 * Hands out the addresses, keys and texts that named constants fix for the program. A service
 * whose constant is empty gets the address in g_local instead, which UseLocalServices sets. The
 * choice is made anew at each call, so a local address given later still takes effect. The two
 * legal pages fall back to pages next to the local address, while the social pages have no
 * fallback.
 */
#include "game/Persistence/BuildSettings.h"

namespace kickvane {
namespace {

// Empty until UseLocalServices is called; until then a service without an address of its own gets
// an empty text.
std::string g_local;

// Returns one of two references, so the argument must outlive the call. The callers pass static
// strings; a temporary would leave the result dangling.
const std::string& OrLocal(const std::string& address) { return address.empty() ? g_local : address; }

// Without the secret last part of the address, which the browser would show to everybody.
std::string LocalPage(const char* name) { return g_local.substr(0, g_local.rfind('/') + 1) + name; }

}  // namespace

const std::string& BuildSettings::SaveFileKey() {
    static const std::string key = SAVE_KEY;
    return key;
}
const std::string& BuildSettings::ContentServer() {
    static const std::string address = CONTENT_SERVER;
    return OrLocal(address);
}
const std::string& BuildSettings::AccountService() {
    static const std::string address = ACCOUNT_SERVICE;
    return OrLocal(address);
}
const std::string& BuildSettings::KeyValueStore() {
    static const std::string address = KEY_VALUE_STORE;
    return OrLocal(address);
}
const std::string& BuildSettings::ParameterHost() {
    static const std::string address = PARAMETER_HOST;
    return OrLocal(address);
}
const std::string& BuildSettings::RankingService() {
    static const std::string address = RANKING_SERVICE;
    return OrLocal(address);
}
const std::string& BuildSettings::NameCheckService() {
    static const std::string address = NAME_CHECK_SERVICE;
    return OrLocal(address);
}
const std::string& BuildSettings::SecondNameCheckService() {
    static const std::string address = SECOND_NAME_CHECK_SERVICE;
    return OrLocal(address);
}
std::string BuildSettings::ProbeSite() { return PROBE_SITE; }
std::string BuildSettings::ShareTemplates() { return SHARE_TEMPLATES; }
std::string BuildSettings::EnergyCards() { return ENERGY_CARDS; }
std::string BuildSettings::FreeBoxCards() { return FREE_BOX_CARDS; }
const std::string& BuildSettings::NameCheckSalt() {
    static const std::string salt = NAME_CHECK_SALT;
    return salt;
}
const std::string& BuildSettings::Channel() {
    static const std::string channel = CHANNEL;
    return channel;
}
std::string BuildSettings::TermsOfService() {
    const std::string address = TERMS_OF_SERVICE;
    // The fallback keeps g_local up to its last slash: "a/b/key" gives "a/b/terms". Without a
    // slash, rfind returns npos, adding 1 wraps it to 0, and just "terms" is left.
    return address.empty() ? LocalPage("terms") : address;
}
std::string BuildSettings::PrivacyPolicy() {
    const std::string address = PRIVACY_POLICY;
    return address.empty() ? LocalPage("privacy") : address;
}
const std::string& BuildSettings::SocialPage() {
    static const std::string address = SOCIAL_PAGE;
    return address;
}
const std::string& BuildSettings::PhotoPage() {
    static const std::string address = PHOTO_PAGE;
    return address;
}
const std::string& BuildSettings::VideoChannel() {
    static const std::string address = VIDEO_CHANNEL;
    return address;
}
std::string BuildSettings::PostPictures() { return POST_PICTURES; }
const BuildSettings::MailAccount& BuildSettings::Mail() {
    // Filled by position, so this order must match that of the members in MailAccount.
    static const MailAccount mail{MAIL_SERVER, MAIL_ACCOUNT,     MAIL_PASSWORD,
                                  MAIL_SENDER, MAIL_SAVES_INBOX, MAIL_SUPPORT_INBOX};
    return mail;
}

// References that OrLocal gave out for g_local show the new address from here on.
void BuildSettings::UseLocalServices(std::string address) { g_local = std::move(address); }

}  // namespace kickvane
