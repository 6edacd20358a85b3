/*
 * Asks the player to like, follow or subscribe to a page and pays him coins for going there. The
 * three messages share one class and differ only in the Page that their constructors hand over.
 * CalculatePriority lets a message compete only while it may be shown, and Show opens the page's
 * own popup. Accepting opens the link and pays on the return to the game; both answers save a key
 * that keeps the message from coming again.
 */
#include "game/Messages/Kinds/LikeMessages.h"

#include "engine/host/Host.h"
#include "game/Menus/PopUps/GenericPopupConfigurer.h"
#include "game/Messages/Kinds/Rules.h"
#include "game/Persistence/BuildSettings.h"
#include "game/Presentation/FX.h"
#include "game/World/OvValues.h"

namespace kickvane {

using namespace messages;

// What sets one page apart from another. The address and the key are functions, so they are asked
// for when needed, and the popup and its reward setter are member pointers that Show calls.
struct Message_SOCIAL_NETWORK_LIKE::Page {
    const std::string& (*address)();
    std::string (*answeredKey)();
    int afterMatches;
    bool onlyWhileWinning;
    const char* text;
    GenericPopupConfigurer* (OvPopUpMNG::*show)(const std::string&, const std::string&, OvPopUpMNG::Listener);
    void (GenericPopupConfigurer::*setReward)(int);
};

namespace {

using Page = Message_SOCIAL_NETWORK_LIKE::Page;
using View = GenericPopupConfigurer;
constexpr Page SocialPage{
    BuildSettings::SocialPage, Keys::USER_LIKES_SOCIAL, 13, true, "K_Msg_Like", &OvPopUpMNG::ShowPopUpSocialNetworkLike,
    &View::SetLikeButtonReward};
constexpr Page PhotoPage{BuildSettings::PhotoPage,
                         Keys::USER_FOLLOW_PHOTONETWORK,
                         16,
                         true,
                         "K_Msg_Follow",
                         &OvPopUpMNG::ShowPopUpPhotoNetworkFollow,
                         &View::SetPhotoNetworkFollowButtonReward};
constexpr Page VideoPage{BuildSettings::VideoChannel,
                         Keys::USER_SUBSCRIBED_VIDEOCHANNEL,
                         9,
                         false,
                         "K_Msg_Subscribe",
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
    // The count must exceed the limit: with 13, the first to pass is 14 matches. Where winning is
    // asked for, the streak must be at least 3.
    return OvValues::RATE_MESSAGE_ENABLED && Season().PartidosAcumulados() > m_page.afterMatches &&
           (!m_page.onlyWhileWinning || Settings::GetInt(Keys::WIN_STREAK()) > 2);
}

bool Message_SOCIAL_NETWORK_LIKE::IsShow() const {
    // A page without an address is left out, as there would be nothing to open.
    return !m_page.address().empty() && !HasFollowOrLikeKey() && CanShowThisMessage();
}

int Message_SOCIAL_NETWORK_LIKE::CalculatePriority() {
    return IsShow() ? MessagesPriorities::SOCIALNETWORK_LIKE + Jitter() : MessagesPriorities::NOT_NOW;
}

void Message_SOCIAL_NETWORK_LIKE::Generate() { Say(m_page.text); }

void Message_SOCIAL_NETWORK_LIKE::Show() {
    // The reward is written on the popup only if one was really opened.
    if (auto* view = (PopUps().*m_page.show)(m_text, "", Listener())) (view->*m_page.setReward)(Reward);
}

void Message_SOCIAL_NETWORK_LIKE::OnAccept() {
    const auto self = std::static_pointer_cast<Message_SOCIAL_NETWORK_LIKE>(shared_from_this());
    // The callback holds a shared pointer, so the message outlives its popup until the game has
    // the focus again. It is added before the link opens, so that the return can't be missed.
    Messages().OnReturnedFromMessageCallback.Add([self] { self->GiveReward(); });
    engine::Host::OpenLink(m_page.address());
}

void Message_SOCIAL_NETWORK_LIKE::GiveReward() {
    NotShowAnymore();
    Player().AddCoins(Reward);
    FX::Coins({}, FX::CornerCoinPosition(), 15);
    DismissAndFinish();
}

void Message_SOCIAL_NETWORK_LIKE::OnCancel() {
    // A refusal saves the same key as a reward, so he is asked only once.
    NotShowAnymore();
    DismissAndFinish();
}

void Message_SOCIAL_NETWORK_LIKE::NotShowAnymore() const {
    Settings::SetInt(m_page.answeredKey(), 1);
    Settings::Save();
}

}  // namespace kickvane
