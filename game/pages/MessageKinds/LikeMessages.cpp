#include "game/pages/MessageKinds/LikeMessages.h"

#include "engine/host/Host.h"
#include "engine/storage/Files.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/system/Platform/SocialNetworkMNG.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/system/Saving/SeasonKeys.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"

namespace kickvane {

using namespace messages;

struct Message_SOCIAL_NETWORK_LIKE::Page {
    void (*ask)();
    const PrefKey& answeredKey;
    int afterMatches;
    const char *text, *button;
    GenericPopupConfigurer* (OvPopUpMNG::*show)(const std::string&, const std::string&, OvPopUpMNG::Listener);
    void (GenericPopupConfigurer::*setReward)(int);
};

namespace {

using Page = Message_SOCIAL_NETWORK_LIKE::Page;
using View = GenericPopupConfigurer;

constexpr Page SocialPage{SocialNetworkMNG::AskForLike,
                          Keys::USER_LIKES_SOCIAL,
                          13,
                          "K_Msg_Like",
                          "Button_LikeSocialNetwork_Reward",
                          &OvPopUpMNG::ShowPopUpSocialNetworkLike,
                          &View::SetLikeButtonReward};
constexpr Page PhotoPage{PhotoNetworkMNG::AskForLike,
                         Keys::USER_FOLLOW_PHOTONETWORK,
                         16,
                         "K_Msg_Follow",
                         "Button_FollowUsPhotoNetwork_Reward",
                         &OvPopUpMNG::ShowPopUpPhotoNetworkFollow,
                         &View::SetPhotoNetworkFollowButtonReward};
constexpr Page VideoPage{[] { engine::Host::OpenLink(BuildSettings::VideoChannel()); },
                         Keys::USER_SUBSCRIBED_VIDEOCHANNEL,
                         9,
                         "K_Msg_Subscribe",
                         "Button_SubscribeVideoChannel_Reward",
                         &OvPopUpMNG::ShowPopUpSubscribeVideoChannel,
                         &View::SetSubscribeButtonReward};
constexpr int Reward = 500;

}  // namespace

Message_SOCIALNETWORK_LIKE::Message_SOCIALNETWORK_LIKE(MSG_Locations location)
    : Message_SOCIAL_NETWORK_LIKE(MSG_Types::LIKESOCIALNETWORK, location, SocialPage) {}
Message_PHOTONETWORK_LIKE::Message_PHOTONETWORK_LIKE(MSG_Locations location)
    : Message_SOCIAL_NETWORK_LIKE(MSG_Types::LIKESOCIALNETWORK, location, PhotoPage) {}
Message_SUBSCRIBE_VIDEOCHANNEL::Message_SUBSCRIBE_VIDEOCHANNEL(MSG_Locations location)
    : Message_SOCIAL_NETWORK_LIKE(MSG_Types::SUBSCRIBEVIDEOCHANNEL, location, VideoPage) {}

bool Message_SOCIAL_NETWORK_LIKE::HasFollowOrLikeKey() const { return Settings::Has(m_page.answeredKey()); }

bool Message_SOCIAL_NETWORK_LIKE::CanShowThisMessage() const {
    if (m_type == MSG_Types::SUBSCRIBEVIDEOCHANNEL) return !BuildSettings::VideoChannel().empty();
    return SocialNetworkMNG::IsLoggedIn() && OvValues::RATE_MESSAGE_ENABLED && Settings::GetInt(Keys::WIN_STREAK()) > 2;
}

bool Message_SOCIAL_NETWORK_LIKE::IsShow() const {
    return Season().PartidosAcumulados() > m_page.afterMatches && !HasFollowOrLikeKey() && CanShowThisMessage();
}

int Message_SOCIAL_NETWORK_LIKE::CalculatePriority() {
    return IsShow() ? MessagesPriorities::SOCIALNETWORK_LIKE + Jitter() : MessagesPriorities::NOT_NOW;
}

void Message_SOCIAL_NETWORK_LIKE::Generate() { Say(m_page.text); }

void Message_SOCIAL_NETWORK_LIKE::Show() {
    View* view = (PopUps().*m_page.show)(m_text, "", Listener());
    if (!view) return;
    (view->*m_page.setReward)(Reward);
    m_button = view->Object().Descendant(m_page.button)->Get<engine::Button>();
}

void Message_SOCIAL_NETWORK_LIKE::OnAccept() {
    const auto self = std::static_pointer_cast<Message_SOCIAL_NETWORK_LIKE>(shared_from_this());
    Messages().OnReturnedFromMessageCallback.Add([self] { self->GiveReward(); });
    m_page.ask();
}

void Message_SOCIAL_NETWORK_LIKE::GiveReward() {
    const engine::Files::Together together;
    NotShowAnymore();
    Player().AddCoins(Reward);
    FX::Coins(m_button ? m_button->Object().Position() : engine::Vector3{}, FX::CornerCoinPosition(), 15);
    if (!m_finished) DismissAndFinish();  // he may have closed it when the page opened behind the game
}

void Message_SOCIAL_NETWORK_LIKE::OnCancel() {
    NotShowAnymore();
    DismissAndFinish();
}

void Message_SOCIAL_NETWORK_LIKE::NotShowAnymore() const { Settings::SetInt(m_page.answeredKey(), 1); }

}  // namespace kickvane
