// The last lesson: tactics. He gets one, plays it in a match, and opens a crate with more.
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Guide/TutorialSpot.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/pages/Tactics/TacticBoostersGUI.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/system/Saving/ShopKeys.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {
namespace {

using Steps = TutorialManager::TutorialSteps;
using engine::Settings;

// Counts for every career on this machine, beside the career's own key: whoever has seen the lesson, knows it.
constexpr const char* BoostersSeen = "BOOSTER_TUTORIAL_DONE_0";
constexpr int Seen = 42;
constexpr const char* FreeCrate = "Tacticbooster,UpliftI;Coins,500;Tacticbooster,SolidDefenseI";

bool AreTacticsShown() {
    const auto* tactics = TacticBoostersGUI::Instance();  // of the menu
    return tactics && tactics->IsOpen();
}

void PrepareBooster() {
    BoostersMNG& boosters = BoostersMNG::Required();
    if (boosters.HasOneForThePitch()) return;
    if (boosters.GetBoosterAmount(Boosters::Type::GoalChance) < 1) boosters.AddBooster(Boosters::Type::GoalChance, 1);
    boosters.Equip(Boosters(Boosters::Type::GoalChance), BoosterSlot::Sockets::Socket1);
}

}  // namespace

bool TutorialManager::IsBoosterTutorialCompleted() const {
    return m_boosterTutorialCompleted || Settings::Has(BoostersSeen) ||
           Settings::Has(PlayerPrefKeys::BOOSTER_TUTORIAL_DONE());
}

void TutorialManager::MarkBoosterTutorialCompleted() {
    m_boosterTutorialCompleted = true;
    Settings::SetInt(BoostersSeen, Seen);
    Settings::SetInt(PlayerPrefKeys::BOOSTER_TUTORIAL_DONE(), Seen);
    Settings::SetInt(PlayerPrefKeys::DAILY_REWARD_ENABLED(), 1);
    SaveTutorialProgress();
}

// --- when

bool TutorialManager::TryBeginBoosterTutorialFromMenu() {
    if (CurrentStep != Steps::End || IsBoosterTutorialCompleted()) return false;
    SetTutorialProgress(Steps::Boosters, 0, false);
    return true;
}

void TutorialManager::StartBoosterTutorial() {
    if (auto* menu = MainMenu::Instance()) menu->OnEnabledCallback.Remove(this, &TutorialManager::StartBoosterTutorial);
    ShowTutorial();
}

void TutorialManager::HideBoosterTutorial() {
    if (!m_playingTutorial) return;
    StopLesson();
    MainMenu::Required().OnEnabledCallback.AddOnce(this, &TutorialManager::StartBoosterTutorial);
}

// --- what

engine::Task<> TutorialManager::HandleBoosterTutorial() {
    constexpr int Played = 5, Opened = 9;
    if (IsBoosterTutorialCompleted()) co_return SetTutorialProgress(Steps::End, 0, true);
    if (m_currentStepProgress < Played) co_await PlayWithBooster();
    if (m_currentStepProgress < Opened) co_await OpenFreeCrate();
    co_await EquipBoosters();
    MarkBoosterTutorialCompleted();
    SetTutorialProgress(Steps::End, 0, true);
    co_await TutorialEnd();
}

engine::Task<> TutorialManager::PlayWithBooster() {
    co_await MenuShown();
    PrepareBooster();
    Say(TUTOGIRL_RIGHT, TUTOTEXT_TOP, "K_Tuto_Boosters_Skill_Prematch");
    co_await LeadTo("TutoButtonMainNavTrain", MainNavContainer::TRAINING);
    Advance(1);
    SayNext("K_Tuto_Boosters_Booster_Equipped");
    Spot("TutoButtonPlayBooster")->Show();
    co_await HideTutoGirlOnTap(false, 1.25F, 12);
    HideSpots();
    TutorialBoosterMatchEnable = true;
    co_await PlayMatch({});
    TutorialBoosterMatchEnable = false;
    SetTutorialProgress(Steps::Boosters, 5, true);
}

engine::Task<> TutorialManager::OpenFreeCrate() {
    co_await MenuShown();
    Say(TUTOGIRL_LEFT, TUTOTEXT_TOP, "K_Tuto_Boosters_PostMatch", 0.5F);
    Advance(6);
    co_await LeadTo("TutoButtonMainNavShop", MainNavContainer::SHOP);
    MainMenu::Required().Require<ShopGUI>().RefreshDrinksTab();
    MainMenu::Required().Require<ShopGUI>().ScrollToSection("Container_Table_Gacha");
    Advance(7);
    Say(TUTOGIRL_LEFT, TUTOTEXT_TOP, "K_Tuto_Boosters_CrateInfo");
    if (MainMenu::Required().Object().DescendantOptional("Button_Gacha"))
        co_await Tapped("TutoButtonBuyGacha");
    else
        co_await HideTutoGirlOnTap(false, 0.75F, 8);
    HideTutoGirl(true);

    CrateLocalRewardFlow::ApplyCrateRewardsAndShowGacha(FreeCrate, Crate::Type::BIG);
    SetTutorialProgress(Steps::Boosters, 9, true);
}

engine::Task<> TutorialManager::EquipBoosters() {
    co_await MenuShown();
    Say(TUTOGIRL_RIGHT, TUTOTEXT_TOP, "K_Tuto_Boosters_BeforeShowBoosterInfo");
    co_await LeadTo("TutoButtonMainNavTrain", MainNavContainer::TRAINING);
    Say(TUTOGIRL_RIGHT, TUTOTEXT_TOP, "K_Tuto_Boosters_AllBoosterPopup");
    co_await PointAt("TutoButtonTacticPopUp", AreTacticsShown);
    Say(TUTOGIRL_RIGHT, TUTOTEXT_BOTTOM, "K_Tuto_Boosters_HowToEquip");
    co_await engine::Seconds(0.5);  // the panel rises first
    if (AreTacticsShown()) TacticBoostersGUI::Required().ShowHowToEquip();
    co_await WaitForTap();  // the panel takes the same touch, which may drag already
    HideTutoGirl(false);
    co_await engine::Until([] { return !AreTacticsShown(); });
}

}  // namespace kickvane
