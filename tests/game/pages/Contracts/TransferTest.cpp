#include "engine/core/Text.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Contracts/TransferOffers.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/World/Liga.h"
#include "game/career/World/Nacion.h"
#include "game/pages/Competitions/CompetitionsDataGUI.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Competitions/PlayerAwardsGUI.h"
#include "game/pages/Contracts/CareerGUI.h"
#include "game/pages/Contracts/HandShakeMinigame.h"
#include "game/pages/Contracts/NewContractPopUp.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/system/Saving/PlayerPrefKeys.h"
#include "game/system/Saving/SeasonKeys.h"
#include "tests/game/pages/Menu/MenuTest.h"

namespace kickvane {
namespace {

using engine::SceneObject;

// The real menu over a career, with the offers of other clubs open.
class TransferTest : public MenuTest {
protected:
    TransferTest() : MenuTest(10) {}  // known well enough for his own nation's clubs
    static SceneObject* Screen(const char* name = "Container_Transfer") {
        return Menu_Production_LS::Required().ChildOptional(
            std::string("UI Root/EndCompeSeasonGUI/Panel_EndCompeSeason/") + name);
    }
    // The first club of the list, and its contract.
    static SceneObject& OpenContract(bool midSeason) {
        EXPECT_FALSE(Open(midSeason).Find<engine::Button>("Button_Accept")->IsInteractive()) << "no club chosen";
        return ChooseFirstClub();
    }
    static SceneObject& ChooseFirstClub() {
        SceneObject& screen = *Screen();
        Tap(screen, "Container_Transfer/Data_ChooseClub/ScrollView_Club/Grid/TransferClub/Club");
        Tap(screen, "Button_Accept");
        return *Screen("Container_NewContract");
    }
    static SceneObject& Open(bool midSeason) {
        The<ProgressionMNG>().SetLastMatchMidSeason(midSeason);
        if (!midSeason) The<ProgressionMNG>().OnSeasonFinished();
        Menu_Production_LS::Required().ShowTransferGUI(midSeason);
        CareerGame::Frames(30);
        return *Screen();
    }
    static void Tap(SceneObject& screen, const char* path) {
        fingers::Tap(*screen.Child(path));
        CareerGame::Frames(150);
    }
    static HandShakeMinigame& Talks() { return *Menu().Find<HandShakeMinigame>("UI Root/MiniGames/HandShakeMiniGame"); }
    static void Lift(float share) {
        Talks().SetInitialY(0);
        Talks().MoveArm(HandShakeTalks::MIN_Y + share * HandShakeTalks::Range);
        CareerGame::Frames(10);
    }
    static void Answer(const char* button) {
        Wait(1);
        ASSERT_TRUE(OvPopUpMNG::Required().CurrentPopUp());
        fingers::Tap(*OvPopUpMNG::Required().CurrentPopUp()->Descendant(button));
        Wait(1);
    }
    static void HasLearntToNegotiate() { engine::Settings::SetInt(PlayerPrefKeys::NEGOTIATION_TUTORIAL(), 1); }
    static int Year() { return The<CompetitionManager>().TemporadaActual()->AñoActual(); }
    static bool IsUndecided() {
        return The<ProgressionMNG>().LastMatchMidSeason() || The<ProgressionMNG>().IsEndSeason();
    }
};

TEST_F(TransferTest, HeStaysOrGoes) {
    const int year = Year();
    for (const bool midSeason : {true, false}) {
        SCOPED_TRACE(midSeason ? "in the middle of a season" : "at its end");
        const int before = Year(), club = Player().EquipoID();
        Tap(Open(midSeason), "Button_Cancel");
        EXPECT_EQ(Player().EquipoID(), club);
        EXPECT_FALSE(Screen());
        EXPECT_FALSE(IsUndecided());
        EXPECT_EQ(Year(), before + (midSeason ? 0 : 1));

        Tap(OpenContract(midSeason), "Button_Prev_Screen");
        EXPECT_TRUE(Screen()->IsActive()) << "back at the offers";
        EXPECT_EQ(Player().EquipoID(), club);
        Tap(ChooseFirstClub(), "Button_Continue");
        CareerGame::Frames(150);
        const int next = Player().EquipoID();
        EXPECT_NE(next, club);
        EXPECT_FALSE(Screen());
        EXPECT_FALSE(IsUndecided());
        EXPECT_TRUE(The<ProgressionMNG>().NewTeam());
        EXPECT_EQ(The<ProgressionMNG>().GetContract()->CurrentSalary, Contract::GetBaseSalaryFromTeamId(next));
        EXPECT_TRUE(Menu()
                        .Find<CompetitionsDataGUI>("UI Root/PreMatchGUI/Panel_PreMatch/Container_Pre_Clasification/"
                                                   "Data_Competitions")
                        ->ChildOptional("ScrollView/Data_Format_League/Grid/" + std::to_string(next)))
            << "the table before the next match is that of his new league";
    }
    EXPECT_EQ(Year(), year + 2);
    const int club = Player().EquipoID();
    Restart();
    EXPECT_EQ(Player().EquipoID(), club);
    EXPECT_EQ(Year(), year + 2);
}

TEST_F(TransferTest, OffersAreGoodForAsLongAsSomebodyHoldsThem) {
    const auto list = [](TransferOffers& offers) {
        std::string all;
        for (int continent = 1; continent < 8; ++continent)
            for (const Nacion* nation : offers.NationsOf(continent))
                for (const auto& [league, club] : offers.Of(nation->ID()))
                    all += engine::format("{} {} {}\n", league->ID(), club->Nombre(), club->Fuerza());
        return all;
    };
    TransferOffers older(false), newer(false);
    const std::string offered = list(older);
    EXPECT_FALSE(offered.empty());
    EXPECT_EQ(list(newer), offered);
    TransferOffers newest(false);
    EXPECT_EQ(list(older), offered);
}

TEST_F(TransferTest, WhoSignsElsewhereHearsThatHisCountryHasDroppedHim) {
    engine::Settings::SetInt(PlayerPrefKeys::NATIONAL_TEAM_SUMMONED(), 1);
    Tap(OpenContract(false), "Button_Continue");
    CareerGame::Frames(150);
    EXPECT_FALSE(OvPopUpMNG::Required().CurrentPopUp()) << "first the newspaper";
    Menu_Production_LS::Required().ShowMainNavPanel(true);
    Wait(1);
    ASSERT_TRUE(OvPopUpMNG::Required().CurrentPopUp());
    EXPECT_EQ(OvPopUpMNG::Required().CurrentPopUp()->Find<engine::Label>("Container_Base/Label_Txt")->Text(),
              engine::Localized("K_NotSummonedNationalTeam"));
}

TEST_F(TransferTest, TheMiddleOfTheSeasonAsksHimOnce) {
    const auto comeHome = [] {
        The<OvGameManager>().OnMenuLoadCallback();
        Menu().ShowMainNavPanel(true);
    };
    auto& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::TEAM, 62 - relations.Equipo());
    The<CompetitionManager>().TemporadaActual()->OnMidSeason();
    comeHome();
    Answer("Button_Cancel");
    EXPECT_FALSE(IsUndecided());
    Answer("Button_Accept_Centered");
    EXPECT_EQ(relations.Equipo(), 72) << "they like him for staying";
    comeHome();
    Wait(1);
    EXPECT_FALSE(OvPopUpMNG::Required().CurrentPopUp());

    The<CompetitionManager>().TemporadaActual()->OnMidSeason();
    Player().SaveData();
    Restart();
    OpenMenu();
    Answer("Button_Accept");
    EXPECT_TRUE(Screen() && Screen()->IsActive());
}

TEST_F(TransferTest, OnlyTheFirstTalkIsFreeAndHeSignsWhatWasAgreed) {
    HasLearntToNegotiate();
    SceneObject& paper = OpenContract(true);
    const auto talk = [&] {
        Tap(paper, "Base_Negotiate/Button_Negotiate");
        Lift(0.3F);
        Wait(2);
        Lift(1);
        const ContractTerms struck = Talks().Talks().Offer();
        Wait(3);
        return struck;
    };
    talk();
    const ContractTerms second = talk();
    Tap(paper, "Button_Prev_Screen");
    Tap(*Screen(), "Button_Accept");
    EXPECT_EQ(paper.Find<engine::Label>("Data_Earnings/Base_Row_Salary/Label_Salary_Num")->Text(),
              std::to_string(second.salary))
        << "he has only looked at the other offers";
    const ContractTerms agreed = talk();  // the club remembers the others
    Player().SaveData();
    Restart();
    OpenMenu();
    Answer("Button_Accept");
    Tap(ChooseFirstClub(), "Button_Continue");
    Wait(3);
    const Contract& contract = *The<ProgressionMNG>().GetContract();
    EXPECT_GT(agreed.salary, contract.BaseSalary);
    EXPECT_EQ((ContractTerms{contract.CurrentSalary, contract.CurrentGoalsBonus, contract.CurrentAssistsBonus}),
              agreed);
    EXPECT_EQ(The<RelacionesMNG>().Entrenador(), 30);
}

TEST_F(TransferTest, TalksThatRunOutOfTimeRaiseNothingAndAnotherTryCostsTrust) {
    HasLearntToNegotiate();
    The<ProgressionMNG>().UpdateContract();
    Player().SetNegotiationRetriesRemaining();
    const Contract& contract = *The<ProgressionMNG>().GetContract();
    const int wage = contract.CurrentSalary;
    The<CareerGUI>().ShowPanelCareer();
    The<CareerGUI>().OnRenewContract();
    Wait(Talks().Talks().MaxTime() + 3);
    ASSERT_TRUE(Talks().Talks().IsTimeOver());
    EXPECT_EQ(contract.CurrentSalary, wage);
    EXPECT_FALSE(Talks().Child("NewContractPopUp/Container_Base/Button_Cancel")->IsActive()) << "nothing is on offer";
    Tap(Talks().Object(), "NewContractPopUp/Container_Base/Button_Renew");
    EXPECT_EQ(The<RelacionesMNG>().Entrenador(), 30);
    EXPECT_FALSE(Talks().Talks().IsTimeOver());
    Wait(Talks().Talks().MaxTime() + 3);
    EXPECT_TRUE(RenewalRules::FindRefusal());
    EXPECT_FALSE(Talks().Find<engine::Button>("NewContractPopUp/Container_Base/Button_Renew")->IsInteractive());
    Tap(Talks().Object(), "NewContractPopUp/Container_Base/Button_Accept");
    EXPECT_EQ(The<ProgressionMNG>().GetContract()->CurrentSalary, wage);

    The<CareerGUI>().OnRenewContract();
    Restart();
    EXPECT_EQ(The<RelacionesMNG>().Entrenador(), 20) << "nor does he ask again at once for nothing";
}

TEST_F(TransferTest, TalksThatTheGameEndsInAreGivenBack) {
    HasLearntToNegotiate();
    The<ProgressionMNG>().UpdateContract();
    Player().SetNegotiationRetriesRemaining();
    const int tries = Player().NegotiationRetriesRemaining(), wage = The<ProgressionMNG>().GetContract()->CurrentSalary;
    const auto talk = [] {
        OpenMenu();
        The<CareerGUI>().ShowPanelCareer();
        The<CareerGUI>().OnRenewContract();
        Wait(2);
    };
    talk();
    EXPECT_TRUE(RenewalRules::FindRefusal());
    Restart();
    EXPECT_FALSE(RenewalRules::FindRefusal()) << "the game was closed in their midst";
    EXPECT_EQ(Player().NegotiationRetriesRemaining(), tries);
    for (const bool agrees : {false, true}) {
        Player().SetFixturesRemainingToRenegotiate(0);
        const int left = Player().NegotiationRetriesRemaining();
        engine::Settings::SetInt(PlayerPrefKeys::MSG_RENEW_READY(), 1);
        talk();
        if (agrees) {
            Lift(0.3F);
            Wait(3);
            Lift(1);
        }
        Wait(agrees ? 3 : Talks().Talks().MaxTime() + 3);
        const int before = The<ProgressionMNG>().GetContract()->CurrentSalary;
        ASSERT_EQ(before > wage, agrees);
        EXPECT_EQ(engine::Settings::GetInt(PlayerPrefKeys::MSG_RENEW_READY()), 0) << "his agent tells him of the next";
        Tap(Talks().Object(), "NewContractPopUp/Container_Base/Button_Renew");
        EXPECT_EQ(The<RelacionesMNG>().Entrenador(), 30);
        Restart();
        EXPECT_EQ(The<RelacionesMNG>().Entrenador(), 50) << "he had paid for another try";
        EXPECT_EQ(The<ProgressionMNG>().GetContract()->CurrentSalary, before) << "which hadn't failed yet";
        EXPECT_TRUE(RenewalRules::FindRefusal());
        EXPECT_EQ(Player().NegotiationRetriesRemaining(), left - 1);
    }
}

TEST_F(TransferTest, TheBackKeyTurnsTheClubsOfferDown) {
    HasLearntToNegotiate();
    The<ProgressionMNG>().UpdateContract();
    Player().SetNegotiationRetriesRemaining();
    const int wage = The<ProgressionMNG>().GetContract()->CurrentSalary;
    The<CareerGUI>().ShowPanelCareer();
    The<CareerGUI>().OnRenewContract();
    Lift(0.3F);
    Wait(3);
    Lift(1);
    Wait(3);
    ASSERT_TRUE(Talks().Child("NewContractPopUp/Container_Base/Button_Cancel")->IsActive());
    engine::Input::FeedKey(engine::Key::Back);
    Wait(1);
    EXPECT_FALSE(Menu().ChildOptional("UI Root/MiniGames/HandShakeMiniGame")) << "the talks are over";
    EXPECT_EQ(The<ProgressionMNG>().GetContract()->CurrentSalary, wage);
}

TEST_F(TransferTest, WhatHeHasAgreedOnElsewhereStaysHis) {
    HasLearntToNegotiate();
    SceneObject* paper = &OpenContract(true);
    const auto wage = [&] {
        return std::stoi(paper->Find<engine::Label>("Data_Earnings/Base_Row_Salary/Label_Salary_Num")->Text());
    };
    const int offered = wage();
    Tap(*paper, "Base_Negotiate/Button_Negotiate");
    Lift(0.3F);
    Wait(3);
    Lift(1);
    Wait(3);
    const int agreed = wage();
    ASSERT_GT(agreed, offered);
    Tap(*paper, "Base_Negotiate/Button_Negotiate");
    Wait(Talks().Talks().MaxTime() + 0.5);
    EXPECT_TRUE(OvPopUpMNG::Required().CurrentPopUp()) << "he is told that time is up";
    Wait(3);
    EXPECT_EQ(wage(), agreed);

    Tap(*paper, "Base_Negotiate/Button_Negotiate");
    Player().SaveData();
    Restart();  // in the middle of talks, which cost him nothing
    OpenMenu();
    Answer("Button_Accept");
    paper = &ChooseFirstClub();
    EXPECT_EQ(wage(), agreed);
    Tap(*paper, "Button_Continue");
    EXPECT_EQ(The<RelacionesMNG>().Entrenador(), 40);
}

TEST_F(TransferTest, NobodyPaysForTalksThatCanBringNothingMore) {
    HasLearntToNegotiate();
    const auto& own = dynamic_cast<const Equipo&>(The<DataManager>().GetEquipo(Player().EquipoID()));
    for (const auto& [league, club] : TransferOffers(true).Of(own.NacionID()))
        The<ProgressionMNG>().SaveNegotiationConditions(club->ID(), {.Retries = 1, .Agreed = {99999, 99999, 99999}});
    const SceneObject& paper = OpenContract(true);
    EXPECT_FALSE(paper.Find<engine::Button>("Base_Negotiate/Button_Negotiate")->IsInteractive());
}

TEST_F(TransferTest, TheLessonIsLearntByWhoeverWaitsUntilTheClubFindsHisHand) {
    for (const bool letsGo : {false, true}) {
        SCOPED_TRACE(letsGo ? "after a flick" : "a hand that stays low");
        The<CareerGUI>().ShowPanelCareer();
        The<CareerGUI>().OnRenewContractTutorial();
        Lift(letsGo ? 0.6F : 0.245F);
        if (letsGo) Talks().ResetArmPosition();
        for (int second = 0; second < 300 && !Talks().Child("Animation_HandShakeGame")->IsActive(); ++second) Wait(1);
        Wait(2);
        Answer("Button_Accept_Centered");
        EXPECT_NE(Talks().Find<engine::Label>("Container_Timer/Label_Time")->Text(), "-") << "now the clock runs";
        Talks().Object().Destroy();
        Wait(1);
    }
}

TEST_F(TransferTest, TheFirstTalkOfAllIsExplainedBeforeItsClockRuns) {
    const auto clock = [] { return Talks().Find<engine::Label>("Container_Timer/Label_Time")->Text(); };
    Tap(OpenContract(true), "Base_Negotiate/Button_Negotiate");
    EXPECT_EQ(clock(), "-");
    for (int early = 0; early < 4; ++early) {
        Wait(2);
        Lift(1);
        Wait(3);
        EXPECT_FALSE(engine::Settings::Has(PlayerPrefKeys::TRANSFER_TALKS())) << "that was practice";
        Answer("Button_Accept_Centered");
    }
    EXPECT_NE(clock(), "-");
    Lift(1);
    EXPECT_TRUE(engine::Settings::Has(PlayerPrefKeys::TRANSFER_TALKS()));
    The<TutorialManager>().StartNegotiationTutorial();
    EXPECT_NE(The<TutorialManager>().CurrentStep, TutorialManager::TutorialSteps::Negotiation) << "once is enough";
}

// A season that ends with a title, and the game is closed on each of its last pages.
TEST_F(TransferTest, EachPageOfASeasonsEndComesOnceHoweverOftenTheGameStarts) {
    const auto isBoxOpen = [] { return Menu().ChildOptional("UI Root/GetRewardsGUI") != nullptr; };
    const auto comeBack = [this] {
        Restart();
        OpenMenu();
    };
    auto& competitions = The<CompetitionManager>();
    competitions.WinMatch = true;
    while (!competitions.TemporadaActual()->TemporadaJugadorFinalizada())
        competitions.SimularSiguienteJornadaWithoutSave();
    The<DataManager>().CurrentSeasonStats() = {.Matches = 20, .CumulativeScore = 164};
    The<DataManager>().SavePlayerCareerStats();
    competitions.SaveDataDirect();
    engine::Settings::SetInt(PlayerPrefKeys::COMPETITION_BOXES_OWED(), 1);  // he has opened those of other titles
    engine::Settings::Save();
    const int year = Year();
    const auto awards = [year] {
        const auto* won = The<DataManager>().PlayerAwards().Find(year);
        return won ? won->size() : 0;
    };
    for (const char* page :
         {"Container_EndCompetition", "Container_ReviewCompetition", "Container_PlayerAwardSeason"}) {
        SCOPED_TRACE(page);
        comeBack();
        ASSERT_TRUE(Screen(page) && Screen(page)->IsActive());
        EXPECT_FALSE(isBoxOpen());
        CareerGame::Frames(300);
        Tap(*Screen(page), "Button_Continue");
        EXPECT_EQ(isBoxOpen(), Screen(page) == Screen("Container_EndCompetition")) << "with the title";
    }
    const std::size_t won = awards();
    EXPECT_GT(won, 0U);
    comeBack();
    ASSERT_TRUE(Screen("Container_PlayerAwardSeason")->IsActive()) << "he hasn't said whether he wants to see offers";
    CareerGame::Frames(300);
    Tap(*Screen("Container_PlayerAwardSeason"), "Button_Continue");
    Answer("Button_Accept");
    comeBack();
    ASSERT_TRUE(Screen() && Screen()->IsActive());
    EXPECT_EQ(awards(), won);
    Tap(*Screen(), "Button_Cancel");
    comeBack();
    EXPECT_EQ(Year(), year + 1);
    EXPECT_FALSE(Screen());
    EXPECT_FALSE(isBoxOpen());
}

TEST_F(TransferTest, TheTouchThatEndsTheLastAwardStaysOnThePage) {
    Menu().DeactivateMainNavPanel();
    The<EndCompeSeasonGUIHelper>().Require<PlayerAwardsGUI>().Show();
    Wait(2.6);  // it is just coming in
    const auto* next = Screen("Container_PlayerAwardSeason")->Find<engine::Widget>("Button_Continue");
    for (const bool leadsOn : {false, true}) {
        fingers::Press(next->PageRect().Centre());
        Wait(0.1);
        fingers::Lift();
        Wait(0.6);
        EXPECT_EQ(OvPopUpMNG::Required().CurrentPopUp() != nullptr, leadsOn);
    }
}

// The lesson about contracts: lift the hand, be patient, and then it is for real.
TEST_F(TransferTest, TheLessonTeachesToWaitForTheClubsHand) {
    Menu_Production_LS::Required().ShowMainNavPanel(true);
    The<CareerGUI>().ShowPanelCareer();
    The<CareerGUI>().OnRenewContractTutorial();
    SceneObject& talks = *Menu_Production_LS::Required().Child("UI Root/MiniGames/HandShakeMiniGame");
    auto& game = *talks.Get<HandShakeMinigame>();
    const auto isShown = [&](const char* part) { return talks.Child(part)->IsActive(); };
    const auto answer = [] {
        CareerGame::Frames(150);
        fingers::Tap(*engine::Scenes::Find("PopUpRoot/PopUp/Container_Base/Button_Accept_Centered"));
        CareerGame::Frames(60);
    };
    CareerGame::Frames(5);
    EXPECT_TRUE(isShown("Balloon_HandShakeGame_01"));
    Lift(0.3F);
    EXPECT_TRUE(isShown("Balloon_HandShakeGame_01/Icon_Tick"));
    Lift(0);
    CareerGame::Frames(90);
    EXPECT_TRUE(isShown("Balloon_HandShakeGame_02"));
    for (int early = 0; early < 3; ++early) {
        Lift(1);
        EXPECT_TRUE(isShown("Animation_HandShakeGame"));
        EXPECT_FALSE(isShown("Animation_HandShakeGame/Deal")) << "he has to try again";
        answer();
        EXPECT_TRUE(isShown("Balloon_HandShakeGame_02")) << "again";
        EXPECT_FALSE(isShown("Animation_HandShakeGame"));
    }
    Lift(1);  // he will never learn
    CareerGame::Frames(60);
    answer();
    EXPECT_GT(game.Talks().SecondsLeft(), 0);
    EXPECT_NE(talks.Find<engine::Label>("Container_Timer/Label_Time")->Text(), "-") << "now the clock runs";
}

}  // namespace
}  // namespace kickvane
