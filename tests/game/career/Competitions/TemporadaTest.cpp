#include "game/career/Competitions/Temporada.h"

#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/SeasonCheck.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/JsonSerializer.h"
#include "game/career/World/Liga.h"
#include "tests/game/career/Competitions/SmallWorld.h"

using namespace kickvane;

namespace {

// A footballer whose own matches are decided by their strength too, as a user's are in the end.
struct Footballer : SeasonCareer {
    std::vector<CompetitionHistory> history;
    void AddCompetitionHistory(const CompetitionHistory& entry) override { history.push_back(entry); }
};

struct Careers : testing::Test {
    Results results;
    FootballWorld world;
    Footballer footballer;
    int matches = 0;

    Careers() {
        engine::Random::Seed(5);
        world.SetTables(ShippedTables());
        world.LoadAllCSVData();
        world.SetCareer(&footballer);
    }

    void JoinStrongestClub(int continent) {
        const EquipoBase* club = nullptr;
        for (const auto& [id, team] : world.Equipos())
            if (!team->IsNation() && team->ContinenteID() == continent && (!club || team->Fuerza() > club->Fuerza()))
                club = team.get();
        Join(club->ID());
    }
    void Join(int club) {
        footballer.side.equipoID = club;
        footballer.side.nacionID = dynamic_cast<const Equipo&>(world.GetEquipo(club)).NacionID();
    }

    void PlayOwnMatch(Temporada& season) {
        if (const auto match = season.GetSiguienteEncuentroJugador(); match && !match->EncuentroJugado()) {
            match->SetResultado(engine::Random::Int(0, 4), engine::Random::Int(0, 3));
            const int competition = season.GetSiguienteCompeticionJugador()->NameID();
            (*season.CompetitionGroups().Find(competition))->Statistics().UpdateStatistics({.statusConvocado = 2});
            ++matches;
        }
        season.SimularSiguienteJornada();
        season.UpdateCalendarSimulation();
    }

    // What is written and read back; the season goes on with it.
    std::unique_ptr<Temporada> SaveAndLoad(const Temporada& season) {
        auto teams = std::make_shared<EquipoMap>();
        for (const auto& [id, team] : season.EquiposTemporada())
            (*teams)[id] = JsonSerializer::DeserializeEquipo(
                engine::Json::ParseOrThrow(JsonSerializer::SerializeEquipo(*team).WriteTexts()));
        auto competitions = std::make_shared<CompeticionMap>();
        for (const auto& [id, competition] : season.CompeticionesTemporada()) {
            const std::string text = JsonSerializer::SerializeCompeticion(*competition).WriteTexts();
            (*competitions)[id] = JsonSerializer::DeserializeCompeticion(engine::Json::ParseOrThrow(text));
            EXPECT_EQ(JsonSerializer::SerializeCompeticion(*(*competitions)[id]).WriteTexts(), text);
        }
        const std::string text = JsonSerializer::SerializeTemporada(season).WriteTexts();
        auto loaded = JsonSerializer::DeserializeTemporada(engine::Json::ParseOrThrow(text));
        EXPECT_EQ(JsonSerializer::SerializeTemporada(*loaded).WriteTexts(), text);
        EXPECT_EQ(FindSeasonFault(loaded->Data(), *teams, *competitions, footballer.side), "");
        loaded->Install(std::move(teams), std::move(competitions));
        return loaded;
    }

    void CheckEnd(const Temporada& season, std::map<int, std::size_t>& leagueSizes) {
        int recorded = 0;
        for (const CompetitionHistory& entry : footballer.history) recorded += entry.CompetitionStats.Matches;
        EXPECT_EQ(recorded, matches) << "his records hold each match once";
        std::map<int, int> leaguesOfClub;
        for (const auto& [id, competition] : season.CompeticionesTemporada()) {
            const bool played = competition->FormatoPartidos() != FormatoPartidos::NoSeJuega &&
                                competition->SeJuegaEn(season.AñoActual());
            EXPECT_TRUE(!played || competition->CompeticionFinalizada()) << "competition " << id << " has not ended";
            if (const auto* round = dynamic_cast<const FaseEliminatoria*>(competition.get());
                round && competition->TipoCompeticion() == TipoCompeticion::FaseEliminatoriaNacional)
                EXPECT_EQ(round->EquiposClasificados().size(), round->EquiposEliminados().size())
                    << "somebody rests in round " << id << " of the cup";
            if (!competition->IsLiga()) continue;
            EXPECT_EQ(leagueSizes.try_emplace(id, competition->EquiposCompeticion().size()).first->second,
                      competition->EquiposCompeticion().size());
            for (int club : competition->EquiposCompeticion()) EXPECT_EQ(++leaguesOfClub[club], 1) << "club " << club;
        }
        for (const auto& [nameID, group] : season.CompetitionGroups()) {
            if (group->CompetitionGroupType() == CompetitionsGroup::GroupType::League) continue;
            const auto* final = dynamic_cast<const FaseEliminatoria*>(
                season.CompeticionesTemporada().Find(group->GetLastPhaseID())->get());
            EXPECT_TRUE(final && final->EquiposClasificados().size() == 1) << "cup " << nameID << " has no winner";
        }
    }
};

}  // namespace

TEST_F(Careers, ThirtySeasonsOnEveryContinent) {
    for (int continent = 1; continent <= 6; ++continent) {
        SCOPED_TRACE(testing::Message() << "continent " << continent);
        world.LoadAllCSVData();
        JoinStrongestClub(continent);
        auto season = std::make_unique<Temporada>();
        std::map<int, std::size_t> leagueSizes;
        for (int year = 1; year <= 30; ++year) {
            footballer.side.convocadoSeleccion = year % 3 != 0;
            if (year > 1) season->PrepararSiguienteTemporada();
            ASSERT_EQ(season->AñoActual(), year);
            for (int match = 1; !season->TemporadaJugadorFinalizada(); ++match) {
                if (match == year && year % 4 == 0) season = SaveAndLoad(*season);
                PlayOwnMatch(*season);
            }
            CheckEnd(*season, leagueSizes);
            if (year == 15) season = SaveAndLoad(*season);
            if (HasFailure()) return;
        }
        EXPECT_GE(footballer.history.size(), 60U);  // a league and a cup each year
        footballer.history.clear();
        matches = 0;
    }
}

TEST_F(Careers, MovesFromClubToClub) {
    std::vector<int> clubs;
    for (const auto& [id, team] : world.Equipos())
        if (!team->IsNation()) clubs.push_back(id);
    Join(engine::Random::Pick(clubs));
    Temporada season;
    for (int year = 1; year <= 30; ++year) {
        if (year > 1) {
            footballer.side.equipoID = engine::Random::Pick(clubs);  // anywhere in the world
            season.PrepararSiguienteTemporada();
        }
        for (int match = 1; !season.TemporadaJugadorFinalizada(); ++match) {
            if (match == 10 + year) {  // to any other club of the season's leagues, in the middle of a week too
                std::vector<int> near;
                for (const auto& [id, competition] : season.CompeticionesTemporada())
                    if (competition->IsLiga())
                        near.insert(near.end(), competition->EquiposCompeticion().begin(),
                                    competition->EquiposCompeticion().end());
                const int club = engine::Random::Pick(near);
                season.LeaveFor(club);
                footballer.side.equipoID = club;
                season.MidSeasonTransfer();
                season.UpdateCalendarSimulation();
            }
            PlayOwnMatch(season);
        }
        std::map<int, std::size_t> leagueSizes;
        CheckEnd(season, leagueSizes);
        if (HasFailure()) return;
    }
}

TEST_F(Careers, TellsTheFootballerWhatHappens) {
    JoinStrongestClub(6);
    Temporada season;
    int leagues = 0, weeks = 0, midSeasons = 0, ends = 0, decided = 0;
    season.OnLeagueFinished.Add([&](int id) { leagues += season.CompeticionesTemporada().Find(id)->get()->IsLiga(); });
    season.OnWeekFinished.Add([&] { ++weeks; });
    season.OnMidSeason.Add([&] { ++midSeasons; });
    season.OnSeasonFinished.Add([&] { ++ends; });
    season.OnCompetitionWon.Add([&](int) { ++decided; });
    season.OnCompetitionLost.Add([&](int) { ++decided; });
    while (!season.TemporadaJugadorFinalizada()) PlayOwnMatch(season);
    EXPECT_EQ(leagues, 1);
    EXPECT_EQ(midSeasons, 1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(weeks, season.SemanasTotales());
    EXPECT_EQ(decided, 2);  // the national and a continental cup
    EXPECT_EQ(footballer.history.size(), 3U);
    EXPECT_FALSE(season.HasSiguienteCompeticionJugador());
    EXPECT_LE(season.SemanaVisible(), Temporada::UltimaSemana) << "he reads of no week that the season hasn't";
    EXPECT_EQ(season.FindCalendarFault(), "");
}

TEST_F(Careers, AClubGoesUpAndDown) {
    JoinStrongestClub(6);
    Temporada season;
    const Liga* first = season.GetFirstDivision();
    const std::vector<int> before = first->EquiposCompeticion();
    while (!season.TemporadaJugadorFinalizada()) PlayOwnMatch(season);
    const int last = first->Clasificacion()->DatosClasificacion().back().EquipoID;
    EXPECT_FALSE(first->HasEquipo(last));
    const Liga* second = world.GetEquipo(last).GetLeague();
    ASSERT_TRUE(second);
    EXPECT_EQ(second->Division(), 2);
    EXPECT_TRUE(second->HasEquipo(last));
    // He still played this season where he did.
    footballer.side.equipoID = last;
    EXPECT_TRUE(first->JugadorParticipa());
    EXPECT_FALSE(second->JugadorParticipa());
    EXPECT_EQ(season.LigaDe(last), first);

    const int risen = second->Clasificacion()->EquipoEnPosicion(1);
    footballer.side.equipoID = risen;
    season.PrepararSiguienteTemporada();
    EXPECT_TRUE(season.GetFirstDivision()->Clasificacion()->GetClasificationPosition(risen) > 0);
}

TEST_F(Careers, KeepTheCupThatTheyBeganWith) {
    // All of England's second division once began a round earlier.
    constexpr int Club = 16201, FirstRound = 20624, Final = 20629;
    WorldTables older = ShippedTables();
    std::string places = "20622,100,20624\n";
    for (const std::string& row : engine::Split(older.promotionPlaces, '\n')) {
        const std::vector<std::string> fields = engine::Split(row, ',');
        if (fields[0] != "20622" || engine::ToInt(fields[1]) < Promocion::ByStrength) places += row + "\n";
    }
    older.promotionPlaces = places;
    world.SetTables(older);
    world.LoadAllCSVData();
    Join(Club);
    auto season = std::make_unique<Temporada>();
    while (!season->TemporadaJugadorFinalizada()) PlayOwnMatch(*season);
    season = SaveAndLoad(*season);

    world.SetTables(ShippedTables());
    season->PrepararSiguienteTemporada();
    while (!season->TemporadaJugadorFinalizada()) PlayOwnMatch(*season);
    const auto winners = [&](int round) {
        return dynamic_cast<const FaseEliminatoria&>(world.GetCompeticion(round)).EquiposClasificados().size();
    };
    EXPECT_EQ(winners(FirstRound), 10U);
    EXPECT_EQ(winners(Final), 1U);
}
