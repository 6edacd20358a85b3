#include "game/pages/Messages/RatePopupMNG.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Messages/RateGUI.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Platform/ChannelSDKManager.h"
#include "game/system/Platform/OnlineParms.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using engine::Settings;
namespace Keys = PlayerPrefKeys;

ENGINE_COMPONENT(RatePopupMNG);

namespace {

// Neither his, nor the official channel's, and the guide lets him.
bool MayAsk() {
    return !RatePopupMNG::IsRateCompleted() && !RatePopupMNG::IsGuanbaoChannel() &&
           !GuideProgress::Required().PlayingTutorial();
}

}  // namespace

void RatePopupMNG::OnStart() {
    GuideProgress::Required().OnTutorialEndCallback.AddOnce(this, &RatePopupMNG::TryShowAfterTutorialEnd);
}

bool RatePopupMNG::IsRateCompleted() { return Settings::GetInt(Keys::RATE_DISABLED()) == 1; }

bool RatePopupMNG::IsGuanbaoChannel() {
    const auto* channel = ChannelSDKManager::Instance();
    return channel && channel->IsOfficialChannel();
}

bool RatePopupMNG::PassesLocalRateVisibilityRules() {
    return MayAsk() && GuideProgress::Required().CurrentStep > GuideProgress::TutorialSteps::Boosters;
}

void RatePopupMNG::QueryCanRate(std::function<void(bool)> callback) {
    static constexpr int MaxCount = 1;
    auto* channel = ChannelSDKManager::Instance();
    if (!channel) return callback(false);
    m_waiting.push_back(std::move(callback));
    channel->GetCanRate(MaxCount, [self = engine::Ref(this)](bool can) {
        engine::LogInfo("[RatePopupMNG] GetCanRate(max={}) => {}", MaxCount, can);
        if (!self) return;
        for (const auto& waiting : std::exchange(self->m_waiting, {})) waiting(can);
    });
}

// --- the button

void RatePopupMNG::SetRateGameButton(engine::SceneObject* button) {
    m_rateGameButton = button;
    RefreshRateGameButton();
}

void RatePopupMNG::RefreshRateGameButton() {
    if (!m_rateGameButton) return;
    if (!PassesLocalRateVisibilityRules()) return m_rateGameButton->SetActive(false);
    QueryCanRate([button = m_rateGameButton](bool can) {
        if (button) button->SetActive(can);
    });
}

// --- the prompt

// Who left the guide out at once has nothing to rate yet.
void RatePopupMNG::TryShowAfterTutorialEnd() {
    if (!PassesLocalRateVisibilityRules() || CareerMatches() == 0) return;
    if (Settings::GetInt(Keys::RATE_FIRST_PROMPT_SHOWN()) != 1) {
        Settings::SetInt(Keys::RATE_FIRST_PROMPT_SHOWN(), 1);
        ShowAtHome();
    }
    RefreshRateGameButton();
}

void RatePopupMNG::TryShowEveryFiveMatches() {
    const int matches = CareerMatches();
    if (!MayAsk() || matches == 0 || matches % 5 != 0) return;
    ShowAtHome();
}

void RatePopupMNG::ShowAtHome() {
    Ask([] { MenuNews::Tell(MenuNews::Kind::Rating, &RatePopupMNG::ShowPanel); });
}

void RatePopupMNG::Ask(std::function<void()> show) {
    if (!PassesLocalRateVisibilityRules()) return;
    QueryCanRate([show = std::move(show)](bool can) {
        if (can) show();
    });
}

void RatePopupMNG::ShowPanel() {
    RateGUI* panel = GetRateGUI();
    if (!panel) return engine::LogWarning("[RatePopupMNG] the menu has no RateGUI");
    if (panel->IsShowing()) return;
    SoundMNG::Required().SoundSfxPopUp();
    panel->ShowRatePanel();
}

void RatePopupMNG::CloseRatePopup() {
    if (RateGUI* panel = GetRateGUI()) panel->CloseRatePanel();
}

RateGUI* RatePopupMNG::GetRateGUI() {
    const auto* menu = MenuScene::Instance();
    return menu ? menu->Object().GetInChildren<RateGUI>(true) : nullptr;
}

// --- rating

void RatePopupMNG::OnGoRateClicked(engine::Vector3 origin) {
    auto* channel = ChannelSDKManager::Instance();
    if (!channel) return engine::LogWarning("[RatePopupMNG] there is no channel to rate the game on");
    channel->ShowComment([self = engine::Ref(this), origin](bool success) {
        engine::LogInfo("[RatePopupMNG] ShowComment → OnShowCommentCallBack => {}", success);
        if (self) self->OnRateCommentResult(success, origin);
    });
}

void RatePopupMNG::OnRateCommentResult(bool success, engine::Vector3 origin) {
    constexpr int Gems = 10;
    if (!success || IsRateCompleted()) return;
    const engine::Files::Together together;
    MarkRateCompleted();
    CloseRatePopup();
    RefreshRateGameButton();
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized("K_Rate_Thanks"));
    if (!Services::OnlineParms || !Services::OnlineParms->IsPvpOpened()) return;
    PlayerMNG::Required().AddGems(Gems);
    FX::Gems(origin, FX::CornerGemsPosition(), Gems);
    Settings::SetInt(Keys::RATE_REWARD(), 1);
}

void RatePopupMNG::MarkRateCompleted() {
    Settings::SetInt(Keys::RATE_DISABLED(), 1);
    Settings::SetInt(Keys::GAME_RATED(), 1);
}

}  // namespace kickvane
