#include <functional>
#include <regex>
#include <set>

#include "engine/core/EnumNames.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/TransferOffers.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/Liga.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/system/Basics/Wordings.h"
#include "game/system/Saving/MessageKeys.h"
#include "tests/game/CareerTest.h"

namespace kickvane {

static void PrintTo(MSG_NewsTypes type, std::ostream* out) { *out << engine::EnumName(type); }

namespace {

using enum MSG_NewsTypes;

// The front page after matches whose result and goals are given.
class NewspaperStoriesTest : public CareerTest {
protected:
    NewspaperStoriesTest() {
        for (int matchday = 0; matchday < 2; ++matchday) The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    }

    struct Match {
        int own = 0, rival = 0;
        int level = 2, goals = 0;  // of the player; 0 to 3 goals rate him 1, 4.2, 7.4 and 10
    };
    static void Play(Match played) {
        auto& match = The<PartidoMNG>();
        The<ProgressionMNG>().SetLastMatchCompetitionEnd(-1);  // he has heard of the last one
        Temporada& season = *The<CompetitionManager>().TemporadaActual();
        const auto fixture = season.GetSiguienteEncuentroJugador();
        match.SetCompeticionYEncuentro(season.GetSiguienteCompeticionJugador(), fixture);
        match.InitTeams();
        fixture->SetGolesLocal(fixture->PlayerIsLocal() ? played.own : played.rival);
        fixture->SetGolesVisitante(fixture->PlayerIsLocal() ? played.rival : played.own);
        match.AddPlayerGl(played.goals - match.getPlayerGoles());
        Player().SetLevel(played.level);
        match.StatsTemporales();
        match.MatchStats();
        The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    }
    static const MessageNewspaper& Print() {
        const MessageNewspaper& story = The<MessagesMNG>().NewsPaper_GenerateMessages();
        EXPECT_FALSE(story.Title.contains('$') || story.Text.contains('$')) << story.Title << "\n" << story.Text;
        EXPECT_EQ(story.Title.empty() || story.Text.empty(), story.Type == NEWS_EMPTY);
        return story;
    }
    static MSG_NewsTypes After(Match played) {
        Play(played);
        return Print().Type;
    }
    static constexpr Match Good{2, 1, 2, 2}, Perfect{3, 1, 2, 3}, Poor{0, 1, 2, 0};
};

}  // namespace

TEST_F(NewspaperStoriesTest, TheMatchDecidesWhatIsPrinted) {
    EXPECT_EQ(After(Good), NEWS_MATCHEFFECTIVITY);
    EXPECT_EQ(MessagesMNG::LastMessage().Img, "Item_GoodRel");
    EXPECT_EQ(After(Good), NEWS_RESULT) << "not the same twice in a row";
    EXPECT_NE(MessagesMNG::LastMessage().Team, -1) << "other clubs fill the page";
    EXPECT_NE(MessagesMNG::LastMessage().Team, Player().EquipoID());
    EXPECT_EQ(After(Good), NEWS_MATCHEFFECTIVITY);
    The<PartidoMNG>().Figures.golDecisivo = true;
    EXPECT_EQ(After(Good), NEWS_MATCHEFFECTIVITY) << "everybody talks of a late winner";
    The<PartidoMNG>().Figures.golDecisivo = false;
    The<PartidoMNG>().Figures.assists = 1;
    EXPECT_EQ(After(Good), NEWS_MATCHEFFECTIVITY) << "he had a part in three goals";
    The<PartidoMNG>().Figures.assists = 0;
    for (int time = 0; time < 2; ++time) EXPECT_EQ(After(Perfect), NEWS_STARMAN) << "always worth it";
    Play({.own = 4, .rival = 1, .goals = 2});
    const int cup = The<PartidoMNG>().getCurrentCompetition()->ID();
    The<CompetitionManager>().AddCompetitionHistory(
        {.CompetitionID = cup, .CompetitionType = static_cast<int>(TipoCompeticion::FaseEliminatoriaNacional)});
    The<ProgressionMNG>().SetLastMatchCompetitionEnd(cup);
    EXPECT_EQ(Print().Type, NEWS_MATCHEFFECTIVITY);
    EXPECT_EQ(MessagesMNG::LastMessage().Img, "Item_NormRel") << "he won the second leg, and is out";
    Play({.own = 2, .rival = 2, .goals = 2});
    The<PartidoMNG>().getCurrentEncuentro()->AddShootOut(5, 1);
    EXPECT_EQ(Print().Type, NEWS_RESULT) << "a shoot-out makes no rout";
    EXPECT_EQ(After({.own = 5, .rival = 1, .goals = 2}), NEWS_SHOCKINGRESULT);
    EXPECT_EQ(After(Poor), NEWS_EFFECTIVITY);
    EXPECT_FALSE(Player().GetForzarSustituto());
    EXPECT_EQ(After(Poor), NEWS_MATCHEFFECTIVITY);
    EXPECT_TRUE(Player().GetForzarSustituto()) << "the next match begins on the bench";
}

TEST_F(NewspaperStoriesTest, WhatHappenedOffThePitchWaitsForItsDay) {
    auto& luxury = The<LujoMNG>();
    const std::string house = luxury.ItemHouse = luxury.getLuxuryItems().begin()->first;
    EXPECT_EQ(After(Perfect), NEWS_STARMAN);
    EXPECT_EQ(After(Good), QUORE_HOUSES);
    EXPECT_EQ(MessagesMNG::LastMessage().ItemName, house);
    EXPECT_EQ(After(Good), NEWS_MATCHEFFECTIVITY);

    auto& progression = The<ProgressionMNG>();
    progression.SetNewInNationalTeam(true);
    EXPECT_EQ(After(Good), NEWS_RESULT) << "a match of his club is no first one for his country";
    EXPECT_TRUE(progression.NewInNationalTeam());
    progression.SetNewTeam(true);
    EXPECT_EQ(After(Good), NEWS_TRANSFERRED);
    EXPECT_FALSE(progression.NewTeam());

    auto& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::TEAM, -40);
    EXPECT_EQ(After(Good), NEWS_BADRELATIONSHIP);
    EXPECT_EQ(MessagesMNG::LastMessage().Img, "Icon_Social_Team");
}

TEST_F(NewspaperStoriesTest, MatchesForHisCountryHaveNothingToDoWithHisClub) {
    constexpr int WorldCupFinal = 60, France = 71;
    const int nation = Player().NacionID();
    const auto playForCountry = [&](Match played) {
        Play(played);
        The<PartidoMNG>().SetCompeticionYEncuentro(FootballWorld::Current().Competiciones().At(WorldCupFinal),
                                                   std::make_shared<Encuentro>(nation, France));
    };
    for (const Match& played : {Good, Poor}) {
        After(Perfect);
        playForCountry(played);
        The<ProgressionMNG>().SetNewInNationalTeam(true);
        const MessageNewspaper& story = Print();
        EXPECT_EQ(story.Type, NEWS_DEBUTNATIONAL);
        EXPECT_TRUE(story.Text.contains(CompetitionRows::TeamName(nation))) << story.Text;
        EXPECT_FALSE(story.Text.contains(CompetitionRows::TeamName(Player().EquipoID()))) << story.Text;
        EXPECT_FALSE(The<ProgressionMNG>().NewInNationalTeam());
    }
    for (int match = 0; match < 30; ++match) {
        playForCountry(match % 2 ? Poor : Perfect);
        const std::string text = Print().Text;
        EXPECT_FALSE(text.contains(CompetitionRows::TeamName(Player().EquipoID()))) << text;
    }
    The<ProgressionMNG>().SetNewInNationalTeam(true);
    The<DataManager>().NationCareerStats().Matches = 4;
    playForCountry(Good);
    EXPECT_NE(Print().Type, NEWS_DEBUTNATIONAL) << "called up again the next season";

    The<MessagesMNG>().AgreeToLose(100);
    engine::Settings::SetInt(PlayerPrefKeys::MANIPULATION_COUNT(), 3);  // the fourth one comes out for certain
    playForCountry(Poor);
    EXPECT_TRUE(Print().relationships.Has(RelacionesMNG::NAT_FANS)) << "whose match he sold";
}

TEST_F(NewspaperStoriesTest, ScandalsCostRelations) {
    auto& messages = The<MessagesMNG>();
    messages.AgreeToLose(100);
    engine::Settings::SetInt(PlayerPrefKeys::MANIPULATION_COUNT(), 3);  // the fourth one comes out for certain
    EXPECT_EQ(After(Poor), NEWS_MANIPULATION);
    EXPECT_TRUE(messages.NewsPaperModifyRelations);
    const auto& changes = MessagesMNG::LastMessage().relationships;
    ASSERT_EQ(changes.Size(), 3);
    const auto& relations = The<RelacionesMNG>();
    EXPECT_EQ(changes.At(relations.getFansName()), -engine::RoundToEven(relations.getFansValue() / 2));
    EXPECT_EQ(After(Poor), NEWS_EFFECTIVITY) << "printed and punished once, also while he wasn't told the result";
    EXPECT_TRUE(messages.Manipulation());
    messages.ResetManipulationNews();

    for (const MSG_NewsTypes expected : {NEWS_MATCHEFFECTIVITY, QUORE_GAMBLING}) {
        messages.CoinsEnterCasino = 100;
        messages.TotalGambled = 75;
        EXPECT_EQ(After(Good), expected) << "every second time";
    }
    EXPECT_EQ(MessagesMNG::LastMessage().relationships.At(relations.getEntrenadorName()), -40);
}

TEST_F(NewspaperStoriesTest, AScandalCostsRelationsAlsoWhenHeClosesTheGameOnIt) {
    const auto fans = [] { return The<RelacionesMNG>().Fans(); };
    const float before = fans();
    The<MessagesMNG>().AgreeToLose(100);
    engine::Settings::SetInt(PlayerPrefKeys::MANIPULATION_COUNT(), 3);
    Play(Poor);
    The<PendingRewardsMNG>().Keep({}, false);
    EXPECT_EQ(Print().Type, NEWS_MANIPULATION);
    EXPECT_EQ(fans(), before) << "he is still reading";
    Restart();
    const float after = fans();
    EXPECT_LT(after, before - 10);
    Restart();
    EXPECT_EQ(fans(), after) << "once";
}

TEST_F(NewspaperStoriesTest, ASoldMatchIsSettledAlsoWhenAnotherStoryTakesThePage) {
    auto& messages = The<MessagesMNG>();
    messages.AgreeToLose(100);
    engine::Settings::SetInt(PlayerPrefKeys::MANIPULATION_COUNT(), 3);
    The<ProgressionMNG>().SetNewTeam(true);
    EXPECT_EQ(After(Poor), NEWS_TRANSFERRED);
    After(Good);
    EXPECT_TRUE(messages.CheckIfManipulationSuccess()) << "nobody has read of it";
}

TEST_F(NewspaperStoriesTest, TheSeasonEndsWithARumourAndHisAwards) {
    Temporada& season = *The<CompetitionManager>().TemporadaActual();
    const int lastWeek = season.CalendarioJugador().rbegin()->first;
    while (season.SemanaActualJugador() < lastWeek - 1) The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    while (season.SemanaActualJugador() < lastWeek) Play(Perfect);
    EXPECT_EQ(Print().Type, NEWS_TRANSFER_RUMOUR) << "one match is left";

    while (!season.TemporadaJugadorFinalizada()) Play(Perfect);
    EXPECT_EQ(Print().Type, NEWS_STARMAN) << "he has won none";
    The<CompetitionManager>().AddPlayerAward(PlayerAward::POTY_Young);
    The<CompetitionManager>().AddPlayerAward(PlayerAward::POTY_Club);
    EXPECT_EQ(Print().Type, NEWS_PLAYER_AWARDS);
    EXPECT_TRUE(MessagesMNG::LastMessage().Text.contains(" 2 "));
}

// Once the next match is played, he hears who wants him.
TEST_F(NewspaperStoriesTest, ClubsAskForWhomItSeesLeavingInWinter) {
    auto& competitions = The<CompetitionManager>();
    auto& progression = The<ProgressionMNG>();
    for (const auto& [level, isWanted] : {std::pair{3, false}, {7, true}}) {
        while (!competitions.TemporadaActual()->TemporadaJugadorFinalizada())
            competitions.SimularSiguienteJornadaWithoutSave();
        competitions.StartNextSeason();
        bool isRumoured = false;
        while (!progression.LastMatchMidSeason()) {
            Play({.own = 3, .rival = 1, .level = level, .goals = 3});
            progression.SetLastMatchCompetitionEnd(-1);  // a cup would be the greater news
            isRumoured |= Print().Type == NEWS_TRANSFER_RUMOUR;
        }
        EXPECT_EQ(isRumoured, isWanted) << "level " << level;
        EXPECT_EQ(TransferOffers::AnyInMidSeason(), isWanted) << "level " << level;
    }
}

TEST_F(NewspaperStoriesTest, OnlyWhoOwnsNoVehicleTakesTheBus) {
    for (int match = 0; match < 17; ++match) After(Good);
    const auto takesBus = [] {
        for (int page = 0; page < 100; ++page)
            if (Print().Type == QUORE_STYLELOW) return true;
        return false;
    };
    EXPECT_TRUE(takesBus());
    The<LujoMNG>().RegalarItem("Chopper");
    EXPECT_FALSE(takesBus());
}

TEST_F(NewspaperStoriesTest, ItNamesTheWageThatTheClubOffers) {
    auto& progression = The<ProgressionMNG>();
    Contract& contract = *progression.GetContract();
    contract.SetCurrentSalary(contract.MaxSalary);
    ASSERT_NE(contract.CurrentSalary, contract.BaseSalary);
    std::string text;
    for (int time = 0; time < 200 && !text.contains("coins a match"); ++time) {
        progression.SetNewTeam(true);
        text = Print().Text;
    }
    EXPECT_TRUE(text.contains("an offer of " + std::to_string(contract.BaseSalary) + " coins")) << text;
}

// Words that are true at times only. Whatever story uses them, new ones too, must come at such a time.
TEST_F(NewspaperStoriesTest, ItTellsOnlyWhatIsSo) {
    auto& competitions = The<CompetitionManager>();
    auto& progression = The<ProgressionMNG>();
    const auto& match = The<PartidoMNG>();
    const auto isFirst = [&] {
        if (match.IsForNation()) return The<DataManager>().NationCareerStats().Matches == 1;
        const int year = CurrentSeason()->AñoActual();
        return The<DataManager>().TeamStats(year, The<DataManager>().GetEquipo(match.MiEquipo).Nombre()).Matches == 1;
    };
    struct Claim {
        std::regex words;
        std::function<bool()> isSo;
        int read = 0;
    };
    Claim claims[] = {
        {std::regex("debut|first match|star has arrived|solid start", std::regex::icase), isFirst},
        {std::regex("\\bbench\\b"), [] { return Player().GetForzarSustituto(); }},
        {std::regex("\\bwin\\b|team won"), [&] { return match.HasWon(); }},
        {std::regex("defeat|was lost"), [&] { return match.HasLost(); }},
        {std::regex("trophy|champions"), [&] { return progression.LastMatchCompetitionWon(); }},
    };
    for (int year = 1; year <= 3; ++year) {
        for (int week = 0; !competitions.TemporadaActual()->TemporadaJugadorFinalizada(); ++week) {
            const Match results[] = {Good, Perfect, Poor, Poor};
            Play(IsNextForNation() ? Good : results[week % (year == 1 ? 2 : 4)]);
            competitions.UpdatePlayerStats(*match.getCurrentCompetition(), The<DataManager>().GetEquipo(match.MiEquipo),
                                           {match.Figures, 2, 0, match.getCalificacion()});
            progression.SetNewTeam(year == 3 && match.IsForNation());  // he has signed since
            const MessageNewspaper& story = Print();
            if (story.Team >= 0 || story.Type == NEWS_PLAYER_AWARDS) continue;  // not about the match
            for (Claim& claim : claims) {
                if (!std::regex_search(story.Title + "\n" + story.Text, claim.words)) continue;
                ++claim.read;
                EXPECT_TRUE(claim.isSo()) << story.Title << "\n" << story.Text;
            }
        }
        progression.GiveSeasonHonours();
        Player().SetConvocadoSeleccion(true);
        progression.SetNewInNationalTeam(true);
        competitions.StartNextSeason();
    }
    for (const Claim& claim : claims) EXPECT_GT(claim.read, 0) << &claim - claims;
}

TEST_F(NewspaperStoriesTest, AChampionReadsOfHisTitleAlsoAfterALostMatch) {
    auto& competitions = The<CompetitionManager>();
    const int league = competitions.TemporadaActual()->LigaDe(Player().EquipoID())->ID();
    Play(Poor);
    competitions.WinMatch = true;
    while (!competitions.TemporadaActual()->TemporadaJugadorFinalizada())
        competitions.SimularSiguienteJornadaWithoutSave();
    competitions.TemporadaActual()->OnLeagueFinished(league);
    ASSERT_EQ(competitions.TemporadaActual()->CompeticionesTemporada().At(league)->PosicionDe(Player().EquipoID()), 1);
    EXPECT_EQ(Print().Type, NEWS_COMPETITION_WON);
}

TEST_F(NewspaperStoriesTest, EveryWordingOfAHeadlineComesBeforeOneComesAgain) {
    std::set<std::string> read;
    while (read.insert(Wordings::Next("K_CNEWS_MatchNormal1_Title")).second) {
    }
    EXPECT_GT(read.size(), 5U);
    EXPECT_FALSE(engine::Localization::Has("K_CNEWS_MatchNormal1_Title_v" + std::to_string(read.size() + 1)));
    EXPECT_EQ(Wordings::Next("K_Ok"), "K_Ok");
}

TEST_F(NewspaperStoriesTest, NamesBeginASentenceWithACapital) {
    const Wordings::Words words{{"$playername", "zé $team"}, {"$team", "l’équipe"}, {"$goals", "2"}};
    EXPECT_EQ(Wordings::Fill("$team joue. $team gagne, dit $playername ! $playername aime $team… $goals buts", words),
              "L’équipe joue. L’équipe gagne, dit zé $team ! zé $team aime l’équipe… 2 buts");
}

TEST_F(NewspaperStoriesTest, AStoryComesAgainOnlyAfterMostOfTheOthers) {
    for (const auto& [family, count, different] :
         {std::tuple{"K_CNEWS_RandomClub", 30, 23U}, std::tuple{"K_CNEWS_RelationshipBoss", 3, 3U}}) {
        std::vector<int> pages;
        for (int page = 0; page < 100; ++page) pages.push_back(Wordings::Draw(family, count));
        EXPECT_EQ(std::set(pages.begin(), pages.end()).size(), static_cast<std::size_t>(count));
        for (auto from = pages.begin(); pages.end() - from >= different; ++from)
            EXPECT_EQ(std::set(from, from + different).size(), different) << family << " " << from - pages.begin();
    }
    EXPECT_EQ(Wordings::Draw("K_CNEWS_MatchGood_Title", 1), 1);
    EXPECT_EQ(Wordings::Draw("K_CNEWS_MatchGood_Title", 1), 1);
}

TEST_F(NewspaperStoriesTest, WhatHeReadBeforeANewStartDoesNotComeAgain) {
    std::string read;
    for (int story = 1; story <= 5; ++story)
        for (const char* wording : {"", "_v2", "_v3"})
            if (story != 3) read += ";K_CNEWS_StarManJoven" + std::to_string(story) + wording;
    engine::Settings::SetText(PlayerPrefKeys::LAST_STORIES(), read);
    EXPECT_EQ(After(Perfect), NEWS_STARMAN);
    EXPECT_TRUE(MessagesMNG::LastMessage().Wording.starts_with("K_CNEWS_StarManJoven3"))
        << MessagesMNG::LastMessage().Wording;
}

TEST_F(NewspaperStoriesTest, WhereHeHasReadAllOneOfLongAgoComesAgain) {
    std::string read;
    for (int story = 1; story <= 5; ++story)
        for (const char* wording : {"", "_v2", "_v3"})
            read += ";K_CNEWS_StarManJoven" + std::to_string(story) + wording;
    engine::Settings::SetText(PlayerPrefKeys::LAST_STORIES(), read);
    EXPECT_EQ(After(Perfect), NEWS_STARMAN);
    EXPECT_EQ(MessagesMNG::LastMessage().Wording, "K_CNEWS_StarManJoven1");
}

}  // namespace kickvane
