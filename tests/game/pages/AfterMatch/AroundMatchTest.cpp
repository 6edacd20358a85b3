#include <algorithm>

#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/CompetitionIds.h"
#include "game/pages/AfterMatch/PostMatchGUI.h"
#include "game/pages/AfterMatch/PostMatchLevelUpGUI.h"
#include "game/pages/Competitions/PreMatchClasificationGUI.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Navigation/PreMatchOpportunityReminder.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"
#include "tests/game/pages/Menu/MenuTest.h"
#include "tests/support/Videos.h"
#include "tools/career/QuickMatch.h"

namespace kickvane {
namespace {

using engine::SceneObject;

// The real screens before and after a match, over a new career.
class AroundMatchTest : public MenuTest {
protected:
    static SceneObject& Page(const std::string& name) {
        return *PostMatchGUI::Required().Child("Panel_PostMatch/Container_Post_" + name);
    }
    static void Continue(const std::string& page) { fingers::Tap(*Page(page).Child("Button_Continue")); }
    static void PlayAndShowLevelPage() {
        ASSERT_TRUE(QuickMatch::Play());
        QuickMatch::Leave();
        Menu().ShowPostMatch(true);
        Wait(0.5);
        Continue("Clasification");
        Wait(0.2);
    }
    static int Left() {
        int left = 0;
        for (int reward = 0; reward < static_cast<int>(MatchReward::Count); ++reward)
            left += std::abs(The<PendingRewardsMNG>().Left(static_cast<MatchReward>(reward)));
        return left;
    }
};

TEST_F(AroundMatchTest, TheRingIsFullAtTheHighestLevel) {
    Player().SetLevel(OvValues::MAX_PLAYER_LEVEL);
    PlayAndShowLevelPage();
    Wait(10);
    const auto* ring = PostMatchGUI::Required().Object().GetInChildren<LevelCircleProgressBarUpdater>(true);
    EXPECT_EQ(ring->Find<engine::Sprite>("Circle/Ring")->Fill(), 1);
}

TEST_F(AroundMatchTest, NobodyIsRemindedOfWhatCantGetBetter) {
    using Reminder = PreMatchOpportunityReminder;
    The<TutorialManager>().SkipTutorial();
    EXPECT_TRUE(Reminder::HasUnusedTrainingOpportunity() && Reminder::HasUnusedSocialOpportunity());
    The<HabilidadesMNG>().IncrementAll();
    for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS})
        The<RelacionesMNG>().IncrementarRelacion(one, 100);
    EXPECT_FALSE(Reminder::HasUnusedTrainingOpportunity() || Reminder::HasUnusedSocialOpportunity());
}

TEST_F(AroundMatchTest, APlayerWhomTheCoachLeavesOutSeesTheTableAndGoesOn) {
    The<RelacionesMNG>().IncrementarRelacion(RelacionesMNG::COACH, -100);
    const int coins = Player().Coins();
    auto& before = PreMatchClasificationGUI::Required();
    Menu().DeactivateMainNavPanel();
    before.PanelPreMatch()->SetActive(true);
    Wait(0.1);
    before.OnButtonContinue();
    Wait(0.5);
    ASSERT_TRUE(OvPopUpMNG::Required().CurrentPopUp()) << "the coach tells him why";
    fingers::Tap(*OvPopUpMNG::Required().CurrentPopUp()->Descendant("Button_Accept_Centered"));
    Wait(1);
    EXPECT_EQ(The<CompetitionManager>().TemporadaActual()->PartidosAcumulados(), 1);
    EXPECT_FALSE(before.PanelPreMatch()->IsActive());
    ASSERT_TRUE(Page("Clasification").IsActive());
    Continue("Clasification");
    Wait(0.5);
    EXPECT_TRUE(Menu().GetMainNavigationGUI()->Object().IsActive());
    EXPECT_EQ(Player().Coins(), coins);
}

TEST_F(AroundMatchTest, OnTheWayToAGuidedMatchTheSlotsStayShut) {
    auto& slot = *Menu().Object().Descendant("Container_Tactics_01")->Find<engine::Button>("Slot_Tactic_Booster");
    const SceneObject& panel = *Menu().Object().Descendant("Panel_Tactics");
    Menu().DeactivateMainNavPanel();
    The<TutorialManager>().CurrentStep = TutorialManager::TutorialSteps::SecondMatch;
    slot.Tapped();
    EXPECT_FALSE(panel.IsActive());
    The<TutorialManager>().CurrentStep = TutorialManager::TutorialSteps::End;
    slot.Tapped();
    EXPECT_TRUE(panel.IsActive());
}

TEST_F(AroundMatchTest, OneTapCompletesAPageAndTheNextLeavesIt) {
    ASSERT_TRUE(QuickMatch::Play());
    QuickMatch::Leave();
    const int coins = Player().Coins(), earned = The<PendingRewardsMNG>().Amount(MatchReward::Coins);
    EXPECT_GT(earned, 0);
    Menu().ShowPostMatch(true);
    Wait(0.5);
    Continue("Clasification");
    Wait(0.2);
    Continue("Level");
    EXPECT_TRUE(Page("Level").IsActive());
    EXPECT_EQ(Left(), earned + The<PendingRewardsMNG>().Left(MatchReward::Energy)) << "the next page pays the rest";
    Wait(0.2);
    Continue("Level");
    ASSERT_TRUE(Page("Earnings").IsActive());
    EXPECT_EQ(Player().Coins(), coins + earned) << "paid as the page opens";
    Continue("Earnings");
    EXPECT_TRUE(Page("Earnings").IsActive());
    EXPECT_EQ(Left(), 0);
    Wait(0.2);
    Continue("Earnings");
    Wait(1);
    Continue("Newspaper");
    Wait(0.5);
    EXPECT_TRUE(Menu().GetMainNavigationGUI()->Object().IsActive());
    EXPECT_EQ(Player().Coins(), coins + earned);
}

TEST_F(AroundMatchTest, ATapBesideTheButtonEndsOneCountOnly) {
    PlayAndShowLevelPage();
    fingers::Tap(engine::Vector2{0, 300});
    Wait(0.1);
    const auto numbers = Page("Level").Child("Data_Performace/Grid")->GetAllInChildren<LabelLerper>();
    EXPECT_EQ(std::ranges::count_if(numbers,
                                    [](auto* number) { return number->template Get<engine::Label>()->Text() != ""; }),
              2)
        << "the first is told, and the second counts";
    EXPECT_GT(The<PendingRewardsMNG>().Left(MatchReward::Experience), 0);
}

TEST_F(AroundMatchTest, ARatingReadsTheSameHoweverItsCountEnds) {
    PlayAndShowLevelPage();
    The<PartidoMNG>().AddPlayerGl(10);
    The<PartidoMNG>().MatchStats();
    ASSERT_TRUE(The<PartidoMNG>().getStarMan());
    const auto& rating =
        *Page("Level").Find<engine::Label>("Data_Performace/Base_Row_MatchRating/Label_MatchRating_Num");
    Wait(3.2);
    EXPECT_EQ(rating.Text(), "10");
    Continue("Level");
    EXPECT_EQ(rating.Text(), "10");
}

TEST_F(AroundMatchTest, WhatSpoiltAPerfectRatingIsNamed) {
    PlayAndShowLevelPage();
    Player().SetLevel(14);
    The<PartidoMNG>().Figures = {{.goals = 1, .passes = 5, .assists = 1}, 12};  // worth 9.99
    The<PartidoMNG>().MatchStats();
    ASSERT_FALSE(The<PartidoMNG>().getStarMan());
    Continue("Level");
    EXPECT_EQ(Page("Level").Find<engine::Label>("Data_Performace/Base_Row_MatchRating/Label_Wasted")->Text(),
              engine::Localized("K_PostMatch_NotPerfect"));
}

TEST_F(AroundMatchTest, ThePartsOfARatingAddUpToIt) {
    PlayAndShowLevelPage();
    PartidoMNG& match = The<PartidoMNG>();
    match.Figures = {};
    match.Figures.goals = 1;
    match.Figures.passes = 1;
    match.Figures.failures = {MiniGameType::matchPorteria};
    match.MatchStats();
    Continue("Level");
    float told = 0;
    for (const char* part : {"Base_Row_MatchRating/Label_ForPlaying", "Base_Row_MatchRating/Label_Wasted",
                             "Grid/Base_Row_Goals/Label_Earned", "Grid/Base_Row_Passes/Label_Earned"}) {
        const std::string text = Page("Level").Child("Data_Performace")->Find<engine::Label>(part)->Text();
        told += std::stof(text.substr(text.find_first_of("+-")));
    }
    EXPECT_NEAR(told, match.getCalificacion(), 0.01);
}

class LevelUpTest : public AroundMatchTest, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(InAHurry, LevelUpTest, testing::Bool());

TEST_P(LevelUpTest, ANewLevelBringsOnePopupAndOneBox) {
    Player().AddExperience(Player().getMaxExperience() - Player().Experience() - 1, "");
    PlayAndShowLevelPage();
    const int gained = The<PendingRewardsMNG>().Amount(MatchReward::Experience), coins = Player().Coins();
    if (GetParam()) Continue("Level");
    Wait(9);
    const auto popups = [] {
        return PostMatchGUI::Required().Object().GetAllInChildren<PostMatchLevelUpGUI>(true).size();
    };
    ASSERT_EQ(popups(), 1U);
    for (int tap = 0; tap < 14; ++tap) {
        fingers::Tap(engine::Vector2{0, 300});
        Wait(1);
    }
    EXPECT_EQ(popups(), 0U);
    EXPECT_GT(Player().Coins(), coins) << "from the box";
    EXPECT_EQ(Player().Level(), 2);
    EXPECT_EQ(Player().Experience(), gained - 1);
    EXPECT_EQ(Left(), The<PendingRewardsMNG>().Left(MatchReward::Coins)) << "the relations followed";
    EXPECT_EQ(Page("Level").Find<engine::Sprite>("Container_Level/Container_Target/Radial_Fill_Target")->Fill(), 0);
    Continue("Level");
    EXPECT_TRUE(Page("Earnings").IsActive());
}

TEST_F(AroundMatchTest, ANewLevelBeginsAllWhite) {
    engine::Host host({.width = 90, .height = 160, .window = false});
    Player().SetLevel(4);  // with new boots and accessories
    PostMatchLevelUpGUI::ShowInMenu();
    Wait(0.02);
    ASSERT_TRUE(Menu().Object().Descendant("Accesories_Side")->IsActive());
    engine::Screen::Draw();
    EXPECT_GT(std::ranges::min(host.TakePicture().pixels), 230);
}

TEST_F(AroundMatchTest, TheEarningsOfferOneVideoAndHelpersForNextTime) {
    Player().AddCoins(5000);
    Videos videos;
    PlayAndShowLevelPage();
    for (int tap = 0; tap < 2; ++tap) {
        Continue("Level");
        Wait(0.3);
    }
    SceneObject& page = Page("Earnings");
    EXPECT_EQ(page.Find<engine::Label>("Button_VideoReward/Button_On/Label_Energy")->Text(), "+2");
    const int energy = Player().EnergyPieces();
    for (int tap = 0; tap < 2; ++tap) {
        fingers::Tap(*page.Child("Button_VideoReward"));
        videos.WatchToTheEnd();
        Wait(1);
    }
    EXPECT_EQ(Player().EnergyPieces(), energy + 2);
    for (const auto& [button, shop] : {std::pair("Data_Earnings/Button_Agent", "Panel_MiniTienda_Agent"),
                                       std::pair("Data_Energy/Button_Trainer", "Panel_MiniTienda_Trainer")}) {
        fingers::Tap(*page.Child(button));
        Wait(1);
        fingers::Tap(*page.Child(shop)->Child("Container_Item_01")->Descendant("Button_Buy"));
        Wait(2);
        fingers::Tap(*page.Child(shop)->Child("Button_Close"));
        Wait(0.5);
    }
    EXPECT_TRUE(The<AgentePersonalMNG>().hasAgente());
    EXPECT_TRUE(The<EntrenadorPersonalMNG>().hasTrainer());
    EXPECT_TRUE(page.Child("Data_Energy/Base_Row_TrainerEnergy/Icon_Recovery")->ChildAt(0)->IsActive());
    EXPECT_EQ(Player().EnergyPieces(), energy + 2) << "he counts from the next match";
}

TEST_F(AroundMatchTest, ATrainerWhoseLastMatchItWasStandsBesideHisEnergy) {
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro", 1);
    PlayAndShowLevelPage();
    ASSERT_FALSE(The<EntrenadorPersonalMNG>().hasTrainer());
    Player().AddEnergyPieces(PlayerMNG::MaxEnergyPieces - 1 - Player().EnergyPieces());
    Continue("Level");
    Wait(0.2);
    Continue("Level");
    const SceneObject& row = *Page("Earnings").Child("Data_Energy/Base_Row_TrainerEnergy");
    EXPECT_TRUE(row.Child("Container_On")->IsActive());
    EXPECT_EQ(row.Find<engine::Label>("Container_On/Label_Trainer")->Text(), "Pro trainer");
    EXPECT_TRUE(row.Child("Icon_Recovery")->ChildAt(0)->IsActive());
    EXPECT_FALSE(Page("Earnings").Child("Button_VideoReward")->IsActive()) << "nothing is left for it to fill";
}

// He taps only once, at the moment when the last relation is about to be through: the touch ends the wait, and the same
// finger then lands on the button.
TEST_F(AroundMatchTest, TheTouchThatEndsTheLastWaitDoesNotLeaveThePage) {
    ASSERT_TRUE(QuickMatch::Play());
    QuickMatch::Leave();
    Menu().ShowPostMatch(true);
    Wait(0.5);
    Continue("Clasification");
    const auto fansAreShown = [] { return The<PendingRewardsMNG>().Left(MatchReward::Fans) == 0; };
    for (int frame = 0;
         frame < 3000 && !(fansAreShown() && Left() == The<PendingRewardsMNG>().Left(MatchReward::Coins)); ++frame)
        CareerGame::Frames(1);
    Continue("Level");
    EXPECT_TRUE(Page("Level").IsActive());
    Wait(0.3);
    Continue("Level");
    EXPECT_FALSE(Page("Level").IsActive());
}

TEST_F(AroundMatchTest, OneTapLeavesAPageThatStandsStill) {
    PlayAndShowLevelPage();
    const auto waitUntil = [](auto isSo) {
        for (int frame = 0; frame < 3000 && !isSo(); ++frame) CareerGame::Frames(1);
    };
    waitUntil([] { return The<PendingRewardsMNG>().Left(MatchReward::Fans) == 0; });
    const auto& fans = *Page("Level").Find<engine::ProgressBar>("Progress_Social_Fans/Progress_Bar");
    waitUntil([&] {
        const float before = fans.Value();
        Wait(0.1);
        return fans.Value() == before;
    });
    Continue("Level");
    EXPECT_FALSE(Page("Level").IsActive());

    const auto& last =
        *Page("Earnings").Find<engine::Label>("Data_Earnings/Base_Row_Sponsors/Label_Sponsors_Agent_Num");
    waitUntil([&] { return !last.Text().empty(); });
    Wait(0.6);
    Continue("Earnings");
    EXPECT_FALSE(Page("Earnings").IsActive());
}

TEST_F(AroundMatchTest, NobodyWaitsForNoughts) {
    PlayAndShowLevelPage();
    The<PartidoMNG>().Figures = {};
    The<PartidoMNG>().Earnings.Count({});
    Wait(0.5);
    EXPECT_NE(Page("Level").Find<engine::Label>("Data_Performace/Base_Row_MatchRating/Label_MatchRating_Num")->Text(),
              "");
    Continue("Level");
    Wait(0.2);
    Continue("Level");
    Wait(0.7);  // his salary is all that he gets
    Continue("Earnings");
    EXPECT_FALSE(Page("Earnings").IsActive());
}

static void GambleTooMuch() {
    for (int matchday = 0; matchday < 2; ++matchday)
        CompetitionManager::Required().SimularSiguienteJornadaWithoutSave();
    engine::Settings::SetText(PlayerPrefKeys::LAST_NEWSPAPER(), "K_CNEWS_AverageBad");
    auto& messages = MessagesMNG::Required();
    for (int visit = 0; visit < 2; ++visit) {
        messages.CoinsEnterCasino = messages.TotalGambled = 100;
        if (visit == 0) messages.CheckGamblingTooMuch();
    }
}

// The screen with the newspaper is gone by then.
TEST_F(AroundMatchTest, AScandalInTheNewspaperCostsRelationsOneByOne) {
    GambleTooMuch();
    auto& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::COACH, 37 - relations.Entrenador());
    Player().SetConvocadoSeleccion(true);
    Temporada& season = *The<CompetitionManager>().TemporadaActual();
    TemporadaData forNation = season.Data();
    forNation.calendarioJugador[forNation.semanaActualJugador] = {CompetitionId::WorldGroups};
    season.Restore(Temporada(forNation));
    Menu().ShowNewspaperDirect();
    ASSERT_EQ(MessagesMNG::LastMessage().Type, MSG_NewsTypes::QUORE_GAMBLING);
    Wait(3);
    const float fans = relations.Fans();
    Continue("Newspaper");
    Wait(0.5);
    EXPECT_EQ(Menu().GetMainNavigationGUI()->CurrentSelectedContainer(), MainNavContainer::SOCIAL);
    EXPECT_TRUE(engine::Scenes::Find("Container_Social_Relations/Container_Social_Coach")->IsActive());
    Wait(0.7);
    EXPECT_EQ(relations.Entrenador(), 37 - 14);
    EXPECT_EQ(relations.Fans(), fans);
    Wait(0.5);
    EXPECT_LT(relations.Fans(), fans);
}

TEST_F(AroundMatchTest, AScandalAlsoCostsRelationsOnTheLastDayOfACompetition) {
    GambleTooMuch();
    The<ProgressionMNG>().SetLastMatchCompetitionEnd(
        The<CompetitionManager>().TemporadaActual()->GetSiguienteCompeticionJugador()->ID());
    const float coach = The<RelacionesMNG>().Entrenador();
    Menu().ShowNewspaperDirect();
    ASSERT_EQ(MessagesMNG::LastMessage().Type, MSG_NewsTypes::QUORE_GAMBLING);
    Wait(3);
    Continue("Newspaper");
    Wait(3);
    EXPECT_LT(The<RelacionesMNG>().Entrenador(), coach);
}

TEST_F(AroundMatchTest, TheLastMatchOfACompetitionLeadsToItsEnd) {
    for (int matchday = 0; matchday < 2; ++matchday) The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    Temporada& season = *The<CompetitionManager>().TemporadaActual();
    const int league = season.GetSiguienteCompeticionJugador()->ID();
    season.GenerateCompetitionHistory(league, true);
    season.OnLeagueFinished(league);
    Menu().ShowNewspaperDirect();
    EXPECT_EQ(MessagesMNG::LastMessage().Type, MSG_NewsTypes::NEWS_COMPETITION_WON);
    Wait(1.5);  // it still falls
    Continue("Newspaper");
    Wait(0.2);
    const auto* page = Menu().Child("UI Root/EndCompeSeasonGUI/Panel_EndCompeSeason/Container_EndCompetition");
    EXPECT_TRUE(page->IsActive());
    fingers::Tap(*page->Child("Button_Continue"));
    EXPECT_FALSE(The<ProgressionMNG>().LastMatchCompetitionWon()) << "the next newspaper has other news";
    Menu().ShowNewspaperDirect();
    const SceneObject& paper = *Page("Newspaper").Child("Container_Newspaper/Newspaper");
    const float above = paper.Position().y;
    Wait(1);
    EXPECT_GE(paper.Position().y, above) << "not behind the loading screen";
    Wait(2);
    EXPECT_LT(paper.Position().y, above) << "it drops in like the first one";
}

TEST_F(AroundMatchTest, HeIsToldThatHeGoesOnToTheNextPhase) {
    Temporada& season = *The<CompetitionManager>().TemporadaActual();
    season.OnPhaseCompleted(season.GetSiguienteCompeticionJugador()->ID());
    Menu().ShowNewspaperDirect();
    Wait(3);
    Continue("Newspaper");
    Wait(0.2);
    const auto panel = [] { return Menu().ChildOptional("UI Root/EndCompeSeasonGUI/Panel_EndCompeSeason"); };
    ASSERT_TRUE(panel() && panel()->Child("Container_EndCompetition")->IsActive());
    fingers::Tap(*panel()->Child("Container_EndCompetition/Button_Continue"));
    Wait(0.2);
    EXPECT_FALSE(panel()) << "a review comes when it is over";
    EXPECT_TRUE(Menu().GetMainNavigationGUI()->Object().IsActive());
}

}  // namespace
}  // namespace kickvane
