#include "engine/ui/LocalizedNumber.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/World/Liga.h"
#include "game/system/Saving/SeasonKeys.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

namespace {

class ProgressionTest : public CareerTest {
protected:
    static ProgressionMNG& Progression() { return The<ProgressionMNG>(); }
    static std::vector<PlayerAward> Awards() {
        const auto* awards = The<DataManager>().PlayerAwards().Find(Year());
        return awards ? *awards : std::vector<PlayerAward>();
    }
    static int Year() { return The<CompetitionManager>().TemporadaActual()->AñoActual(); }
    static void Finish(TipoCompeticion type, int result, bool won, float rating, int goals) {
        CompetitionHistory entry{
            .CompetitionType = static_cast<int>(type), .CompetitionResult = result, .CompetitionWon = won};
        entry.CompetitionStats.Matches = 10;
        entry.CompetitionStats.CumulativeScore = 10 * rating;
        entry.CompetitionStats.Goals = goals;
        The<DataManager>().SeasonsHistory()[Year()].push_back(entry);
    }
};

}  // namespace

TEST_F(ProgressionTest, ClubsAskForPlayersOfTheirStrength) {
    const auto* own = dynamic_cast<const Equipo*>(The<DataManager>().FindEquipo(Player().EquipoID()));
    for (const bool midSeason : {true, false}) {
        const int least = midSeason ? 50 : 45, most = midSeason ? 65 : 70;
        const auto clubs = Progression().FindTeams(60, midSeason);
        EXPECT_FALSE(clubs.empty());
        int strongest = 0;
        for (const auto& club : clubs) {
            EXPECT_TRUE(club->Fuerza() >= least && club->Fuerza() <= most) << club->Nombre();
            if (midSeason) EXPECT_EQ(club->NacionID(), own->NacionID());
            strongest = std::max(strongest, club->Fuerza());
        }
        EXPECT_GT(strongest, most - 5);
    }
}

TEST_F(ProgressionTest, TheScoreStaysWithinWhatTheLevelAllows) {
    const int strong = ClubOfStrength(90), weak = Player().EquipoID();
    EXPECT_EQ(Progression().GetScore(strong), 35);
    EXPECT_GE(Progression().GetScore(weak), 30);
    EXPECT_EQ(Progression().TitularityScore(), -5);
    EXPECT_EQ(Progression().EffectivityScore(), -5);
    Player().SetLevel(10);
    EXPECT_EQ(Progression().GetScore(weak), 50);
}

TEST_F(ProgressionTest, TheScoreFollowsWhatHeDidInTheSeason) {
    Temporada& season = *The<CompetitionManager>().TemporadaActual();
    const auto groupOf = [&](CompetitionsGroup::GroupType type) -> CompetitionsGroup& {
        for (const auto& [id, group] : season.CompetitionGroups())
            if (group->CompetitionGroupType() == type && group->PlayerParticipates()) return *group;
        throw std::runtime_error("he plays in no such competition");
    };
    const struct {
        int starts, fromBench, goals, assists;
        float titularity, effectivity;
    } seasons[] = {{3, 1, 3, 0, 2.5F, 1}, {4, 0, 12, 0, 5, 5}, {0, 4, 0, 0, -5, -5}, {2, 2, 6, 3, 0, 3}};
    for (const auto& one : seasons) {
        CompetitionStatistics& league = groupOf(CompetitionsGroup::GroupType::League).Statistics();
        league.Matches = one.starts + one.fromBench;
        league.StartingMatches = one.starts;
        league.SubstituteMatches = one.fromBench;
        league.Goals = one.goals;
        league.Assists = one.assists;
        EXPECT_FLOAT_EQ(Progression().TitularityScore(), one.titularity);
        EXPECT_FLOAT_EQ(Progression().EffectivityScore(), one.effectivity);
    }

    for (int matchday = 0; matchday < 8; ++matchday) {
        The<PartidoMNG>().QA_SkipMatch(true);
        The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    }
    CompetitionsGroup& cup = groupOf(CompetitionsGroup::GroupType::NationalCup);
    cup.Statistics().Matches = 0;
    EXPECT_FLOAT_EQ(Progression().ClassificationScore(Player().EquipoID()), 20) << "top of the league";

    cup.Statistics().Matches = 2;
    const int quotient = cup.CalculateMatchesToFinish(Player().EquipoID()) / 2;
    EXPECT_FLOAT_EQ(Progression().ClassificationScore(Player().EquipoID()), static_cast<float>(20 + quotient) / 2);
}

// When the league has ended, its lists already name his club in the one above.
TEST_F(ProgressionTest, APromotionLeavesTheScoreAsItWas) {
    for (const auto& [id, team] : The<DataManager>().Equipos())
        if (const Liga* league = team->IsNation() ? nullptr : team->GetLeague(); league && league->Division() == 2) {
            Start(id);
            break;
        }
    const int club = Player().EquipoID();
    const Temporada& season = *The<CompetitionManager>().TemporadaActual();
    The<CompetitionManager>().WinMatch = true;
    while (!season.TemporadaJugadorFinalizada()) The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    Liga& played = *season.LigaDe(club);
    Liga& next = *The<DataManager>().GetEquipo(club).GetLeague();
    ASSERT_NE(&played, &next);
    const float score = Progression().ClassificationScore(Player().EquipoID());
    next.RemoveEquipo(club);
    played.AddEquipo(club);
    EXPECT_FLOAT_EQ(Progression().ClassificationScore(Player().EquipoID()), score);
}

TEST_F(ProgressionTest, AGoodSeasonIsRewarded) {
    Finish(TipoCompeticion::Liga, 1, true, 8.2F, 20);
    Finish(TipoCompeticion::FaseEliminatoriaInternacionalClubs, 6, true, 8, 5);
    The<DataManager>().CurrentSeasonStats() = {.Matches = 20, .CumulativeScore = 164};
    Progression().CalculatePlayerAwards();  // the fans don't love him yet
    EXPECT_EQ(Awards(), (std::vector{PlayerAward::POTY_Young, PlayerAward::POTY_World}));
    The<RelacionesMNG>().IncrementarRelacion(RelacionesMNG::FANS, 25);
    Progression().CalculatePlayerAwards();
    EXPECT_EQ(Awards().size(), 4U);

    // His nation calls him up once his club is good enough, and drops him a season later.
    EXPECT_FALSE(Progression().CheckNationalTeam());
    Player().UpdateEquipo(ClubOfStrength(90));
    EXPECT_TRUE(Progression().CheckNationalTeam());
    EXPECT_TRUE(Player().ConvocadoSeleccion());
    EXPECT_EQ(The<RelacionesMNG>().EntrenadorSeleccion(), 75);
    m_game->LoadCareer();
    EXPECT_TRUE(Progression().NewInNationalTeam()) << "his first match for it is months away";
    Player().UpdateEquipo(ClubOfStrength(90));
    EXPECT_FALSE(Progression().CheckNationalTeam());
}

TEST_F(ProgressionTest, EachAwardTellsTheRatingThatItNeeds) {
    const std::string language = engine::Localization::Language();
    for (const std::string& one : engine::Localization::Languages()) {
        engine::Localization::SetLanguage(one);
        for (std::size_t award = 0; award < engine::EnumNames<PlayerAward>.size(); ++award) {
            const AwardFacts& facts = FactsOfAwards[static_cast<PlayerAward>(award)];
            const std::string& text = engine::Localized(std::string("K_Award_Needs_") + facts.name);
            const std::string rating = engine::LocalizedDecimal(engine::ShortestText(facts.leastRating));
            EXPECT_TRUE(text.contains(rating)) << one << ": " << text;
        }
    }
    engine::Localization::SetLanguage(language);
}

TEST_F(ProgressionTest, ASeasonEndsOnce) {
    const int age = Player().getAge();
    auto& competitions = The<CompetitionManager>();
    while (!competitions.TemporadaActual()->TemporadaJugadorFinalizada())
        competitions.SimularSiguienteJornadaWithoutSave();
    EXPECT_TRUE(Progression().IsEndSeason());
    EXPECT_EQ(Player().getAge(), age + 1);
    EXPECT_EQ(engine::Settings::GetInt("IS_END_SEASON_FLOW_0"), 1);
    m_game->LoadCareer();  // once more in the same run: nothing happens twice
    The<CompetitionManager>().TemporadaActual()->OnSeasonFinished();
    EXPECT_EQ(Player().getAge(), age + 2);
}

TEST_F(ProgressionTest, TheClubThatHeLeftHasANameAlsoWhenTheSeasonNoLongerHoldsIt) {
    const auto& world = The<DataManager>();
    const auto& names = world.AllEquiposNames();
    const auto left = std::ranges::find_if(names, [&](const auto& club) { return !world.FindEquipo(club.first); });
    ASSERT_NE(left, names.end());
    engine::Settings::SetInt(PlayerPrefKeys::BACKEND_OLDTEAM(), left->first);
    EXPECT_EQ(Progression().OldTeamName(), left->second);
}

TEST_F(ProgressionTest, TheLeagueThatHeLeavesInWinterStaysInHisRecords) {
    const Temporada& season = *The<CompetitionManager>().TemporadaActual();
    const Liga* own = season.LigaDe(Player().EquipoID());
    const Liga* first = season.GetFirstDivision();
    ASSERT_NE(own, first);
    const auto figuresIn = [&season](const Liga* league) -> CompetitionStatistics& {
        return (*season.CompetitionGroups().Find(league->NameID()))->Statistics();
    };
    for (const Liga* league : {own, first}) figuresIn(league).UpdateStatistics({{.goals = 2}, 2, 1, 9});
    The<CompetitionManager>().MidSeasonTransfer(first->EquiposCompeticion().front());
    EXPECT_EQ(figuresIn(first).Goals, 0) << "where his old club was out they had been recorded";
    const auto* records = The<DataManager>().SeasonsHistory().Find(Year());
    ASSERT_TRUE(records);
    EXPECT_EQ(records->front().CompetitionID, own->ID());
    EXPECT_EQ(records->front().CompetitionStats.Goals, 2);
}

TEST_F(ProgressionTest, ATalkIsRememberedByClub) {
    Progression().SaveNegotiationConditions(7, {.CoachRelationShip = 40, .Retries = 1});
    Progression().SaveNegotiationConditions(7, {.CoachRelationShip = 55, .Retries = 9});
    EXPECT_EQ(Progression().GetNegotiationConditions(7)->CoachRelationShip, 55);
    EXPECT_EQ(Progression().GetNegotiationConditions(7)->Retries, 1);
    EXPECT_FALSE(Progression().GetNegotiationConditions(8));
    Progression().OnTransferAnswered(false);
    EXPECT_FALSE(Progression().GetNegotiationConditions(7));
}
