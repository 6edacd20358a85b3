#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/pages/Guide/TutorialGuide.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Guide/TutorialSpot.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/system/Saving/ShopKeys.h"
#include "tests/game/pages/Menu/MenuTest.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;
using Steps = TutorialManager::TutorialSteps;

namespace {

class TutorialTest : public CareerTest {
protected:
    static TutorialManager& Tutorial() { return The<TutorialManager>(); }
    // As if he had never heard of tactics.
    void ForgetLesson() {
        engine::BackedFile(PathOf("Tutorial")).Remove();
        engine::Settings::Delete(PlayerPrefKeys::BOOSTER_TUTORIAL_DONE());
        engine::Settings::Save();
        Restart();
    }
};

}  // namespace

// The button in the guide and the one below it are one to the ear.
TEST_F(MenuTest, ATapWhereItPointsSoundsOnce) {
    engine::SceneObject& panel = *Menu().Child("UI Root/TutorialGUI/Panel_Tutorial");
    panel.SetActive(true);
    int sounds = 0;
    engine::Button::AnyTapped().Add(&panel, [&](const std::string& sound) { sounds += sound != "none"; });
    auto* spot = panel.Find<TutorialSpot>("TutoButtonMainNavShop");
    spot->Show();
    while (!spot->Child("Base_Mask")->IsActive()) CareerGame::Frames(1);
    fingers::Press(spot->Find<engine::Widget>("Base_Border")->PageRect().Centre());
    fingers::Lift();
    EXPECT_TRUE(spot->TakeTap());
    EXPECT_EQ(sounds, 1);
}

TEST_F(TutorialTest, EachStepIsFoundAgainAfterARestart) {
    ForgetLesson();
    struct Case {
        Steps stored;
        int progress;
        bool playing;
        Steps found;
    };
    for (const Case& one :
         {Case{Steps::FirstMatch, 0, true, Steps::FirstMatch},
          Case{Steps::TrainingAndEnergy, 4, true, Steps::TrainingAndEnergy}, Case{Steps::Boots, 0, true, Steps::Boots},
          Case{Steps::Boosters, 5, true, Steps::Boosters},
          Case{Steps::PostMatchRelations, 4, false, Steps::ProfileCustomization},
          Case{Steps::Negotiation, 0, false, Steps::Negotiation}, Case{Steps::End, 0, false, Steps::End}}) {
        Tutorial().SetTutorialProgress(one.stored, one.progress, true);
        Restart();
        EXPECT_EQ(Tutorial().CurrentStep, one.found);
        EXPECT_EQ(Tutorial().PlayingTutorial(), one.playing);
        if (one.playing) EXPECT_EQ(Tutorial().CurrentStepProgress(), one.progress);
    }
}

// A switch for developers: any step at once.
TEST_F(MenuTest, TheGuideCanBeginAtAnyStep) {
    auto& guide = The<TutorialManager>();
    const auto* girl = Menu().Object().GetInChildren<TutorialGuide>(true);
    for (const Steps step : {Steps::PostMatchRelations, Steps::ProfileCustomization, Steps::Negotiation, Steps::End}) {
        guide.DEBUG_JumpToStep = true;
        guide.DEBUG_Step = step;
        guide.HideTutoGirl(true);
        guide.OnStart();
        The<ProfileManager>().OnProfileLoadedCallback(0);
        Wait(3);
        EXPECT_TRUE(girl->IsShown()) << static_cast<int>(step);
    }
}

TEST_F(TutorialTest, WhoSkipsTheGuideBeforeHisCareerHearsOfNoTacticsEither) {
    ForgetLesson();
    Tutorial().DEBUG_SkipTutorialMenu = true;
    Tutorial().OnStart();
    The<ProfileManager>().OnProfileLoadedCallback(0);
    EXPECT_FALSE(Tutorial().TryBeginBoosterTutorialFromMenu());
}

TEST_F(MenuTest, HerWordsWaitUntilHeHasAnsweredAQuestion) {
    auto& guide = The<TutorialManager>();
    guide.ShowTutoGirl(TutorialManager::TUTOGIRL_LEFT, TutorialManager::TUTOTEXT_TOP, "her words", 0);
    guide.HideTutoGirlOnTap({}, true, 0, 5);
    engine::Input::FeedKey(engine::Key::Back);
    Wait(10);
    fingers::Tap(*The<OvPopUpMNG>().CurrentPopUp()->Descendant("Button_Cancel"));
    Wait(1);
    const auto& girl = *Menu().Object().GetInChildren<TutorialGuide>(true);
    EXPECT_TRUE(girl.IsShown());
    fingers::Tap(girl.Object());
    Wait(0.1);
    EXPECT_FALSE(girl.IsShown());
    guide.ShowTutoGirl(TutorialManager::TUTOGIRL_LEFT, TutorialManager::TUTOTEXT_TOP, "more of them", 0);
    guide.HideTutoGirlOnTap({}, true, 0, 5);
    engine::Clock::SetScale(0.2F);
    Wait(4.5);
    EXPECT_TRUE(girl.IsShown());
    Wait(1);
    EXPECT_FALSE(girl.IsShown()) << "he reads no slower while the game is slow";
    engine::Clock::SetScale(1);
}

TEST_F(MenuTest, WhoIsNotPickedMayWinHisCoachOverBeforeAGuidedMatch) {
    auto& guide = The<TutorialManager>();
    auto& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::COACH, -100);
    guide.DEBUG_JumpToStep = true;
    guide.DEBUG_Step = Steps::ThirdMatch;
    guide.OnStart();
    The<ProfileManager>().OnProfileLoadedCallback(0);
    const auto& onlyPlay = *Menu().Child("UI Root/TutorialGUI/Panel_Tutorial/TutoButtonPlay");
    Wait(3);
    EXPECT_FALSE(onlyPlay.IsActive());
    Player().AddEnergyPieces(-PlayerMNG::MaxEnergyPieces);  // it took many cards
    relations.IncrementarRelacion(RelacionesMNG::COACH, 20);
    Wait(3);
    EXPECT_TRUE(onlyPlay.IsActive());
    EXPECT_EQ(Player().EnergyPieces(), PlayerMNG::PiecesOfAMatch) << "no more than he needs";
}

TEST_F(MenuTest, ALessonGivesWayToAnOfferUntilTheMenuIsBack) {
    The<TutorialManager>().SetTutorialProgress(Steps::SecondMatch, 0, false);
    The<TutorialManager>().HideBoosterTutorial();
    Menu().DeactivateMainNavPanel();
    Menu().ShowMainNavPanel(true);
    Wait(3);
    EXPECT_TRUE(Menu().Child("UI Root/TutorialGUI/Panel_Tutorial/TutoButtonPlay")->IsActive());
}

TEST_F(MenuTest, TheLessonAboutHisLooksEndsNoOther) {
    auto& guide = The<TutorialManager>();
    guide.StartCustomizationTutorial();
    guide.StartNegotiationTutorial();  // he hears of his third level first, and his club won't talk yet
    Wait(3);
    fingers::Tap(*Menu().Child("UI Root/TutorialGUI/Panel_Tutorial/TutoButtonProfile/Button_User"));
    Wait(1);
    EXPECT_EQ(engine::Settings::GetInt(PlayerPrefKeys::CUSTOMIZATION_TUTORIAL()), 1);
    EXPECT_EQ(guide.CurrentStep, Steps::Negotiation);
}

TEST_F(MenuTest, ALessonThatHasBegunComesBackUntilHeHasHeardIt) {
    The<TutorialManager>().StartCustomizationTutorial();
    Restart();
    OpenMenu();
    Wait(3);
    EXPECT_TRUE(Menu().Object().GetInChildren<TutorialGuide>(true)->IsShown());
}

TEST_F(TutorialTest, WhoHasLearntTacticsIsThroughWithIt) {
    ForgetLesson();
    Tutorial().SetTutorialProgress(Steps::End, 0, true);
    EXPECT_TRUE(Tutorial().TryBeginBoosterTutorialFromMenu());
    Tutorial().SetTutorialProgress(Steps::Boosters, 5, true);
    Tutorial().MarkBoosterTutorialCompleted();
    EXPECT_EQ(engine::Settings::GetInt(PlayerPrefKeys::DAILY_REWARD_ENABLED()), 1);
    engine::Settings::Delete(PlayerPrefKeys::DAILY_REWARD_ENABLED());  // as on another device
    Restart();
    EXPECT_EQ(Tutorial().CurrentStep, Steps::End);
    EXPECT_FALSE(Tutorial().PlayingTutorial());
    EXPECT_FALSE(Tutorial().TryBeginBoosterTutorialFromMenu());
    EXPECT_EQ(engine::Settings::GetInt(PlayerPrefKeys::DAILY_REWARD_ENABLED()), 1);
}

TEST_F(TutorialTest, ADamagedRecordIsReplacedByItsCopyOrLeavesHimAlone) {
    Tutorial().SetTutorialProgress(Steps::SecondMatch, 0, true);
    {
        const ExpectedLog setAside("Tutorial.txt");
        Damage(PathOf("Tutorial"));
        Restart();
        EXPECT_EQ(Tutorial().CurrentStep, Steps::SecondMatch);
    }
    ForgetLesson();
    EXPECT_EQ(Tutorial().CurrentStep, Steps::ConfigPlayer);
    EXPECT_FALSE(Tutorial().PlayingTutorial());
    while (Player().Level() < 2) Player().AddExperience(10, "test");
    ForgetLesson();
    EXPECT_EQ(Tutorial().CurrentStep, Steps::End);
    EXPECT_FALSE(Tutorial().PlayingTutorial());
}

TEST_F(MenuTest, SheWelcomesHimToTheClubsAlsoWhenNothingIsLoading) {
    TutorialManager::Required().StartTutorialSelectTeam();
    Wait(1);
    EXPECT_TRUE(Menu().Object().Descendant("Balloon_Tuto_Bottom")->IsActive());
}
