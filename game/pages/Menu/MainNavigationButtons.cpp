// The main menu's buttons, and what may come up when the menu is shown.
#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Tween.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Competitions/CompetitionsGUI.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Competitions/PreMatchClasificationGUI.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Menu/Menu_Production_LS.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/pages/Navigation/PreMatchOpportunityReminder.h"
#include "game/pages/Platform/RewardedVideoBridge.h"
#include "game/pages/Profile/UserProfileGUI.h"
#include "game/pages/Rewards/PacksGUI.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/pages/Shop/EnergyPurchaseGUI.h"
#include "game/system/Platform/AdsMNG.h"
#include "game/system/Platform/LMPlatformSDKSystem.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Bars/GUIUpdatersMNG.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using engine::Localized;

namespace {

using Guard = ChallengeFlagsLockerButtons;

bool IsGivingRewards() { return Guard::IsLockedInterface(Guard::TYPE_LOCK::GIVING_REWARDS); }

bool PlaysTutorial() { return GuideProgress::Required().PlayingTutorial(); }

}  // namespace

void MainNavigationGUI::OnStart() {
    const auto bind = [this](const char* path, void (MainNavigationGUI::*handler)()) {
        Find<engine::Button>(path)->Tapped.Add(this, handler);
    };
    const std::string match = "Panel_MainNav/ScrollView/Table/Container_Home/Home_Table/Container_NextMatch/";
    bind("Panel_MainNav/Container_MainNav/Button_Play", &MainNavigationGUI::OnButtonPlayMatch);
    bind("Panel_MainNav/Container_HUD/Container_User/Button_User", &MainNavigationGUI::OnButtonUserProfile);
    bind("Panel_MainNav/Container_HUD/Container_Energy_State/Progress_Bar_Energy_Heart_01",
         &MainNavigationGUI::OnClickEnergyBar);
    bind((match + "Button_Calendar").c_str(), &MainNavigationGUI::OnButtonCalendarNextMatch);
    bind((match + "Button_Table").c_str(), &MainNavigationGUI::OnButtonCompetitions);
    m_videoGemsButton->SetActive(m_isVideoGemActived);
    m_videoGemsButton->Require<engine::Button>().Tapped.Add(this, &MainNavigationGUI::OnButtonVideoGemsPressed);
    PlayerMNG::Required().OnMatchEnergyMissing.Add(this, &MainNavigationGUI::OnMatchEnergyMissing);
}

// --- the way to a match

void MainNavigationGUI::OnButtonPlayMatch() {
    if (OvPopUpMNG::Required().WaitsForAnswer() || !Guard::TakesTap()) return;
    if (EndCompeSeasonGUIHelper::Required().ShowNextPage()) return;
    if (!CurrentSeason()->GetSiguienteEncuentroJugador())
        return engine::LogError("the season has no next match to play");
    if (PlayerMNG::Required().CheckMatchEnergy())
        PreMatchOpportunityReminder::TryShowBeforeMatch([this] { ContinueEnterPreMatch(); });
    ResetRewardBoxes();
}

void MainNavigationGUI::OnMatchEnergyMissing(std::function<void()> onClose) {
    EnergyPurchaseGUI::ShowForMatch(std::move(onClose));
}

void MainNavigationGUI::ContinueEnterPreMatch() {
    GUIUpdatersMNG::Required().OnPrematch();
    Menu_Production_LS::Required().DeactivateMainNavPanel();
    HabilidadesMNG::Required().Rust();
    if (const auto message = MessagesMNG::Required().PreMatch_GenerateMessages()) message->Show();
    PreMatchClasificationGUI& preMatch = PreMatchClasificationGUI::Required();
    preMatch.LockButtons();
    preMatch.ShowPanel();
    preMatch.Require<HeaderMatchGUI>().GetDataHeader();
}

void MainNavigationGUI::ResetRewardBoxes() {
    for (const char* box : {"Tweener_Box_Free", "Tweener_Box_Scorer"}) {
        const std::string path = std::string("Panel_MainNav/ScrollView/Table/Container_Home/RewardsPanelGUI/") + box;
        if (auto* move = FindOptional<engine::TweenPosition>(path)) move->JumpToStart();
    }
}

// --- other buttons

void MainNavigationGUI::OnButtonCompetitions() {
    if (Guard::TakesTap()) CompetitionsGUI::Required().EnableGUI();
}

void MainNavigationGUI::OnButtonCalendarNextMatch() {
    if (!Guard::TakesTap()) return;
    CompetitionsGUI::Required().EnableGUI();
    CompetitionsGUI::Required().OnButtonCalendar();
}

void MainNavigationGUI::OnClickEnergyBar() {
    if (!IsGivingRewards()) EnergyPurchaseGUI::ShowEnergyPurchasePanel();
}

void MainNavigationGUI::OnButtonUserProfile() {
    if (IsGivingRewards()) return;
    LockScreen::Lock();
    UserProfileGUI::ShowUserProfileGUI();
}

void MainNavigationGUI::ShowOfferPackDelayed(float seconds) {
    After(seconds, [] {
        const GuideProgress& tutorial = GuideProgress::Required();
        const bool isGuided = (tutorial.PlayingTutorial() || tutorial.CurrentStep > GuideProgress::TutorialSteps::End);
        if (OvGameManager::Required().UpdatedVersion() && !isGuided) PacksGUI::Required().OnButtonOfferClicked();
    });
}

// --- gems for a video

void MainNavigationGUI::OnButtonVideoGemsPressed() {
    const auto fail = [] { OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_Error_Video")); };
    const auto reward = [self = engine::Ref(this)] {
        if (!self) return;
        if (AdsMNG::maxDailyReward > 0) {
            PlayerMNG::Required().AddGems(AdsMNG::maxDailyReward);
            FX::Gems(self->m_videoGemsButton->Position(), FX::CornerGemsPosition(), AdsMNG::maxDailyReward);
        }
        self->After(1, &MainNavigationGUI::RetireVideoGems);
    };
    RewardedVideoBridge::Request(RewardedVideoMNG::Placement::GEMS, reward, fail, fail);
}

void MainNavigationGUI::RetireVideoGems() {
    m_videoGemsButton->SetActive(false);  // the other tiles of its row take its room
    m_isVideoGemActived = false;
}

void MainNavigationGUI::OnVideoEnd() { LoadingScreen::HideLS(); }
void MainNavigationGUI::OnPopUpButton(PopUpButtons) { OvPopUpMNG::Required().DismissPopUp(); }

// --- when the menu is shown

void MainNavigationGUI::ShowAdvertAfterMatch() {
    constexpr int FirstMatches = 5;
    if (!std::exchange(OvGameManager::Required().AdNeededOnMainNav, false)) return;
    if (!Services::LmPlatformSDKSystem || !Services::LmPlatformSDKSystem->InterstitialAd) return;
    if (!GuideProgress::Required().PlayingTutorial() && CareerMatches() > FirstMatches)
        Services::LmPlatformSDKSystem->InterstitialAd->Play().Show();
}

void MainNavigationGUI::OfferDrinksRefund() {
    const int coins = BebidasMNG::Required().GetDrinkRefundCoins();
    if (coins <= 0 || PlaysTutorial() ||
        GuideProgress::Required().CurrentStep == GuideProgress::TutorialSteps::Negotiation)
        return;
    const std::string text = Localized("K_DrinkRefund", engine::LocalizedNumber(coins));
    OvPopUpMNG::Required().ShowGirlPopUpOk(text, "", Localized("K_Accept"), [](PopUpButtons) {
        OvPopUpMNG::Required().DismissPopUp();
        BebidasMNG::Required().RefundDrinks();
    });
}

}  // namespace kickvane
