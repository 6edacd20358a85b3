#include "game/pages/Platform/ShareButtons.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/system/Platform/TTShareRewardData.h"
#include "game/system/Saving/SavableContainer.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ShareButtons);

using engine::Button;

namespace {

constexpr int CoinsForSharing = OvValues::SOCIALNETWORK_SHARE_REWARD_NEWSPAPER;

TTShareRewardData& Today() { return SavableContainer::Instance()->Get<TTShareRewardData>(); }

void Tell(const char* key) { OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized(key)); }

}  // namespace

void ShareButtons::OnCreated() {
    Find<Button>("ButtonShare")->Tapped.Add(this, &ShareButtons::OnButtonShareSocial);
    Find<Button>("ButtonShareNoReward")->Tapped.Add(this, &ShareButtons::OnButtonShareNoRewardSocial);
}

void ShareButtons::EnableShareButton() {
    const bool isUsedUp = ComponentFactory::HasSingletonComponent<SavableContainer>() &&  // not without the app around
                          Today().ShareTimesToday() >= TTShareRewardData::MaxShareTimesPerDay;
    Find<engine::Label>("ButtonShare/Label_Share_Num")->SetText(engine::format("+{}", CoinsForSharing));
    Show(m_pays && !isUsedUp, isUsedUp);
}

void ShareButtons::Show(bool paid, bool unpaid) {
    Child("ButtonShare")->SetActive(paid);
    Child("ButtonShareNoReward")->SetActive(unpaid);
}

void ShareButtons::Share(bool hasReward) {
    engine::Json data = engine::Json::Object().Set("templateId", TTShareRewardData::GetShareContentIdRandomly());
    Services::TTShareSystem->ShareAppMessageBuilder
        .BuildSuccessCallback([self = engine::Ref(this), hasReward](const engine::Json& answer) {
            if (self) self->OnShared(answer["result"], hasReward);
        })
        .BuildFailedCallback([](const std::string& error) { engine::LogInfo("ShareFailed: {}", error); })
        .BuildCancelledCallback([] { engine::LogInfo("ShareCancelled"); })
        .Share(data);
}

void ShareButtons::OnShared(const engine::Json& result, bool hasReward) {
    if (!result.IsObject() || result["data"].Items().empty()) return Tell("K_Share_Failed");
    const engine::Json& first = result["data"].Items().front();
    const ShareUserInfo user{first["name"].Text(), first["icon"].Text()};
    if (!Today().CheckInviteNameValid(user.name)) return Tell("K_Share_AlreadyToday");
    if (hasReward) {
        constexpr int Pictures = 20;
        FX::Coins(Child("ButtonShare")->Position(), FX::CornerCoinPosition(), Pictures);
        PlayerMNG::Required().AddCoins(CoinsForSharing);
    }
    Today().SetShareTimesToday(Today().ShareTimesToday() + 1);
    if (m_pays) DisableShareButton();
}

}  // namespace kickvane
