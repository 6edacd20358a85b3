// Three matches, a drill, a refill and a pair of boots: how a new player gets to know his career.
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/pages/Guide/SwipeHint.h"
#include "game/pages/Guide/TutorialGuide.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Guide/TutorialSpot.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/pages/Training/Entrenamiento3D_LS.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {
namespace {

using Steps = TutorialManager::TutorialSteps;

constexpr const char* FirstBoots = "TutoBoots1";

// --- what is shown now

bool IsShown(const char* path) {
    const auto* menu = MenuScene::Instance();
    const engine::SceneObject* object = menu ? menu->ChildOptional(path) : nullptr;
    return object && object->IsActive();
}
bool IsPreMatchShown() { return IsShown("UI Root/PreMatchGUI/Panel_PreMatch"); }
bool IsMapShown() { return IsShown("UI Root/PreMatchGUI/Panel_PreMatch/Container_Pre_Map"); }
bool AreLevelsShown() { return IsShown("UI Root/MainNavigationGUI/Panel_MainNav/Container_TrainingLevels"); }
bool AreEarningsShown() { return IsShown("UI Root/PostMatchGUI/Panel_PostMatch/Container_Post_Earnings"); }
bool IsMenuShown() {
    return IsShown("UI Root/MainNavigationGUI/Panel_MainNav") && !LoadingScreenHelper::Required().IsCovering();
}
bool IsMatchOver() { return IsShown("UI Root/PostMatchGUI/Panel_PostMatch"); }
bool IsTraining() { return SceneDirector::Required().IsTraining(); }

bool IsGearShown() {
    const auto* menu = MainMenu::Instance();
    return menu && menu->Require<ShopGUI>().GetCurrentTabSelected() == ShopGUI::ShopTab::RESOURCES;
}

// Also when the game was closed on the way back from his drill.
bool HasTrained() { return EntrenamientoMNG::Required().GetPowerTrainingStars() > 0; }

// With a new level the shop has others in the first place, where her hand points.
bool HasBoots() { return ItemsMNG::Required().GetCurrentEquipedBoots(); }

void RaiseEnergy(int pieces) {
    PlayerMNG& player = PlayerMNG::Required();
    if (player.EnergyPieces() < pieces) player.AddEnergyPieces(pieces - player.EnergyPieces());
}

}  // namespace

void TutorialManager::StartFirstMatchTutorial() {
    CompetitionManager::Required().InitCurrentTemporadaGUI();
    SetTutorialProgress(Steps::FirstMatch, 0, true);
    ShowTutorial();
}

// --- matches

void TutorialManager::RefillEnergy() {
    constexpr int Enough = 16;
    RaiseEnergy(Enough);
}

engine::Task<bool> TutorialManager::PlayMatch(MatchTalk talk) {
    for (bool isPlaying = false; !isPlaying;) {
        Advance(0);
        co_await engine::NextFrame();  // a new lesson first clears away what the last one showed
        // A tap on Play may be quicker than her hand.
        co_await engine::Until([] { return IsPreMatchShown() || IsMenuShown(); });
        if (talk.number > 0 && CareerMatches() >= talk.number) co_return false;
        RefillEnergy();
        // Beside her hand nothing can be tapped, and who isn't picked has to win his coach over first. That takes
        // energy, and while he is guided none comes back.
        while (PlayerMNG::Required().CheckStatusConvocado() == 0) {
            RaiseEnergy(PlayerMNG::PiecesOfAMatch);
            co_await engine::NextFrame();
        }
        if (*talk.menu) Say(TUTOGIRL_LEFT, TUTOTEXT_MIDDLE, talk.menu, 0.75F);
        co_await PointAt("TutoButtonPlay", IsPreMatchShown);
        HideTutoGirl(true);
        Advance(1);
        if (*talk.table) {
            Say(TUTOGIRL_LEFT, TUTOTEXT_MIDDLE, talk.table, 0.5F);
            co_await HideTutoGirlOnTap(false, 1.25F, 10);
        }
        co_await PointAt("TutoButtonContinue", [] { return IsMapShown() || IsMenuShown(); });
        Advance(2);
        if (*talk.map && IsMapShown()) {
            Say(TUTOGIRL_LEFT, TUTOTEXT_TOP, talk.map, 0.5F);
            co_await HideTutoGirlOnTap(false, 1.25F, 15);
        }
        co_await PointAt("TutoButtonKickOff", [] { return !IsPreMatchShown(); });
        isPlaying = !IsMenuShown();
    }
    Advance(3);
    while (!IsMatchOver()) co_await engine::RealSeconds(0.1);
    co_return true;
}

engine::Task<> TutorialManager::HandleFirstMatchTutorial() {
    if (!co_await PlayMatch({.number = 1, .menu = "K_Tutorial_FirstMatch", .table = "K_Tutorial_FirstPrematch"}))
        co_return StartTrainingAndEnergyTutorial();
    Advance(6);
    while (!AreEarningsShown()) co_await engine::NextFrame();
    Advance(7);
    Say(TUTOGIRL_LEFT, TUTOTEXT_MIDDLE, "K_Tutorial_PostMatchEarnings");
    co_await HideTutoGirlOnTap(false, 1.5F, 5);
    co_await PointAt("TutoButtonEarnings", [] { return !AreEarningsShown(); });
    StartTrainingAndEnergyTutorial();
}

engine::Task<> TutorialManager::HandleSecondMatchTutorial() {
    co_await PlayMatch({.number = 2, .map = "K_Tutorial_PrematchSkills"});
    StartBootsTutorial();
}

engine::Task<> TutorialManager::HandleThirdMatchTutorial() {
    co_await PlayMatch({.number = 3, .menu = "K_Tutorial_ThirdMatch"});
    SetTutorialProgress(Steps::PostMatchRelations, 4, true);
}

// --- the first drill, and where energy comes from

engine::Task<> TutorialManager::HandleTrainingAndEnergyTutorial() {
    constexpr int Trained = 4, Refilled = 7;
    co_await MenuShown();
    if (m_currentStepProgress < Trained && !HasTrained()) co_await LearnToTrain();
    if (m_currentStepProgress < Refilled) co_await FillUpEnergy();
    PlayerMNG::Required().AddEnergyPieces(PlayerMNG::MaxEnergyPieces);
    Say(TUTOGIRL_RIGHT, TUTOTEXT_TOP, "K_Tutorial_SecondMatch", 0.75F);
    Advance(8);
    co_await LeadTo("TutoButtonMainNavHome", MainNavContainer::HOME);  // after a restart he is there already
    HideTutoGirl(false);
    StartSecondMatchTutorial();
}

engine::Task<> TutorialManager::LearnToTrain() {
    RaiseEnergy(1);
    Say(TUTOGIRL_RIGHT, TUTOTEXT_TOP, "K_Tutorial_TrainingStart");
    co_await LeadTo("TutoButtonMainNavTrain", MainNavContainer::TRAINING);
    Advance(1);
    Say(TUTOGIRL_RIGHT, TUTOTEXT_MIDDLE2, "K_Tutorial_TrainingPower");
    co_await PointAt("TutoButtonTrainPower", AreLevelsShown);
    Advance(2);
    SayNext("K_Tutorial_TrainingLevels");
    co_await PointAt("TutoButtonTrainLevel", IsTraining);
    Advance(3);
    HideTutoGirl(true);
    if (auto* hint = engine::Instantiate("Assets/ArtRes/Prefabs/Tutorial/SwipeHint",
                                         Entrenamiento3D_LS::Required().Child("UI Root")))
        hint->Require<SwipeHint>().SetTarget("Diana");
    co_await engine::Until([] { return !IsTraining(); });
    SetTutorialProgress(Steps::TrainingAndEnergy, 4, true);
}

engine::Task<> TutorialManager::FillUpEnergy() {
    // Her hand is there before the menu is seen: a quick tap would begin a second drill.
    co_await PointAt("TutoButtonBackTrain", [] { return IsMenuShown() && !AreLevelsShown(); });
    Say(TUTOGIRL_LEFT, TUTOTEXT_TOP, "K_Tutorial_ShopEnergy", 0.5F);
    Advance(5);
    co_await LeadTo("TutoButtonMainNavShop", MainNavContainer::SHOP);
    HideTutoGirl(false);
    MainMenu::Required().Require<ShopGUI>().RefreshDrinksTab();
    MainMenu::Required().Require<ShopGUI>().ScrollToSection("Container_Energy_Shop_Table");
    co_await Tapped("TutoButtonBuyDrink");  // on the house
    SetTutorialProgress(Steps::TrainingAndEnergy, 7, true);
    if (const auto* spot = Spot("TutoButtonBuyDrink"))
        FX::Energy(spot->Child("Button_Buy")->Position(), FX::CornerEnergyPosition(), 10, 1);
}

// --- boots

engine::Task<> TutorialManager::HandleBootsTutorial() {
    co_await MenuShown();
    if (!HasBoots()) {
        Say(TUTOGIRL_LEFT, TUTOTEXT_TOP, "K_Tutorial_Shop", 0.5F);
        co_await LeadTo("TutoButtonMainNavShop", MainNavContainer::SHOP);
        Advance(1);
        HideTutoGirl(false);
        co_await PointAt("TutoButtonShopResources", IsGearShown);
        Advance(2);
        Say(TUTOGIRL_RIGHT, TUTOTEXT_BOTTOM, "K_Tutorial_ShopBoots");
        PlayerMNG& player = PlayerMNG::Required();
        const int missing = ShopMNG::Required().GetItems().At(FirstBoots)->Price() - player.Coins();
        if (missing > 0) player.AddCoins(missing);
        Advance(3);
        co_await PointAt("TutoButtonShopBoots", HasBoots);
        HideTutoGirl(false);
    }
    StartThirdMatchTutorial();
}

// --- relations

void TutorialManager::RelationsTutorialStart() { Run(ShowRelationsTutorial()); }

engine::Task<> TutorialManager::ShowRelationsTutorial() {
    const auto heard = [] {
        if (TutorialGuide* guide = Guide()) guide->AwaitTap();
        return WaitForTap();
    };
    Say(TUTOGIRL_LEFT, TUTOTEXT_TOP, "K_Tutorial_RelationsCoach");
    co_await heard();
    SayNext("K_Tutorial_RelationsTeam");
    co_await heard();
    SayNext("K_Tutorial_RelationsFans");
    co_await heard();
    HideTutoGirl(false);
    SetTutorialProgress(Steps::Boosters, 0, true);
}

}  // namespace kickvane
