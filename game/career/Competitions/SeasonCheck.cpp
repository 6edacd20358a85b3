#include "game/career/Competitions/SeasonCheck.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Text.h"
#include "game/career/World/Equipo.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/Liga.h"
#include "game/career/World/SeasonCareer.h"

namespace kickvane {
namespace {

class Checker {
public:
    Checker(const EquipoMap& equipos, const CompeticionMap& competiciones)
        : m_equipos(equipos), m_competiciones(competiciones) {}

    template <typename... Args>
    void Need(bool holds, fmt::format_string<Args...> fault, Args&&... args) const {
        if (!holds) throw std::runtime_error(engine::format(fault, std::forward<Args>(args)...));
    }

    void Check(const TemporadaData& season) const {
        constexpr int Most = Temporada::UltimaSemana + 2;
        Need(season.añoActual > 0 && season.añoActual < 100'000, "the season year is {}", season.añoActual);
        Need(season.semanaActualJugador > 0 && season.semanaActualJugador < Most && season.semanaActualTemporada > 0 &&
                 season.semanaActualTemporada < Most,
             "the weeks are {} and {}", season.semanaActualJugador, season.semanaActualTemporada);
        Need(season.indiceSiguienteCompeticionJugador >= 0 && season.indiceSiguienteCompeticionTemporada >= 0,
             "a place in the calendar is below 0");
        for (const WeekCalendar* calendario : {&season.calendarioJugador, &season.calendarioTemporada})
            for (const auto& [week, ids] : *calendario) CheckList(ids, m_competiciones);
        CheckList(season.competicionesVisibles, m_competiciones);
        for (const auto& [nameID, group] : season.competitionGroups) {
            Need(!group->CompetitionPhases().empty(), "the competition {} has no phases", nameID);
            CheckList(group->CompetitionPhases(), m_competiciones);
        }
    }

    void CheckSide(const PlayerSide& side) const {
        Need(side.equipoID == 0 || HasSides(m_equipos, side.equipoID, side.nacionID),  // 0: nobody is selected yet
             "the footballer's club {} or nation {} is not among the teams", side.equipoID, side.nacionID);
    }

    void CheckTeams() const {
        for (const auto& [id, equipo] : m_equipos)
            if (const auto* club = dynamic_cast<const Equipo*>(equipo.get()); club && !club->CompeticionesID().empty())
                Need(HasSides(m_equipos, id, club->NacionID()), "the nation {} is not among the teams",
                     club->NacionID());
    }

    // What may yet be drawn has to fit into the season's file.
    void CheckSizes() const {
        constexpr int MostCompetitions = 200, MostMatches = 10'000;  // a real season has 74 and 2,000
        int matches = 0;
        for (const auto& [id, competicion] : m_competiciones) {
            const int teams = static_cast<int>(competicion->EquiposCompeticion().size());
            const int rounds = static_cast<int>(competicion->FormatoPartidos());
            matches += competicion->IsFaseEliminatoria()
                           ? teams
                           : teams * teams * rounds / 2 / std::max(1, competicion->NumeroGrupos());
        }
        Need(m_competiciones.Size() <= MostCompetitions && matches <= MostMatches, "{} competitions come to {} matches",
             m_competiciones.Size(), matches);
    }

    // Also one that hasn't begun must be one that the game would draw.
    void Check(const CompeticionBase& competicion) const {
        const int id = competicion.ID(), format = static_cast<int>(competicion.FormatoPartidos());
        const bool isDrawn = competicion.CompeticionComenzada();
        Need(format >= 0 && format <= static_cast<int>(FormatoPartidos::CuatroRondas), "competition {} has format {}",
             id, format);
        constexpr int Most = 10'000;
        Need(std::abs(competicion.SemanaInicio()) < Most && std::abs(competicion.AñoInicio()) < 1'000'000,
             "competition {} starts in week {} of year {}", id, competicion.SemanaInicio(), competicion.AñoInicio());
        const int last = competicion.JornadasTotales();
        Need(last <= Temporada::UltimaSemana &&
                 (!isDrawn || (competicion.JornadaActual() >= 1 && competicion.JornadaActual() <= std::max(last, 1))),
             "competition {} is at matchday {} of {}", id, competicion.JornadaActual(), last);
        if (const auto* liga = dynamic_cast<const Liga*>(&competicion)) {
            CheckLeague(competicion, liga->EquiposCompeticion());
            CheckState(competicion, *liga, isDrawn);
        } else if (const auto* fase = dynamic_cast<const FaseEliminatoria*>(&competicion)) {
            Need(isDrawn == (fase->Calendario() != nullptr), "competition {} has no fixtures", id);
            if (isDrawn) CheckFixtures(*fase->Calendario());
            for (const auto* teams :
                 {&fase->EquiposCompeticion(), &fase->EquiposClasificados(), &fase->EquiposEliminados()})
                CheckList(*teams, m_equipos);
        } else if (const auto* grupos = dynamic_cast<const FaseGrupos*>(&competicion)) {
            CheckLeague(competicion, grupos->EquiposCompeticion(), grupos->NumeroGrupos());
            Need(!isDrawn || grupos->NumeroGrupos() > 0, "competition {} has no groups", id);
            for (const Grupo& grupo : grupos->Grupos()) {
                Need(isDrawn || grupo.Equipos().empty(), "competition {} has groups before it begins", id);
                CheckLeague(competicion, grupo.Equipos());
                CheckState(competicion, grupo, !grupo.Equipos().empty());
            }
        }
    }

private:
    // Known ones, and each once.
    template <typename Map>
    void CheckList(std::vector<int> ids, const Map& known) const {
        std::ranges::sort(ids);
        Need(std::ranges::adjacent_find(ids) == ids.end(), "a list of {} names one twice", ids.size());
        for (int id : ids) Need(known.Has(id), "{} is not among the season's teams or competitions", id);
    }
    // Everybody meets everybody, once a week.
    void CheckLeague(const CompeticionBase& competicion, const std::vector<int>& teams, int groups = 1) const {
        CheckList(teams, m_equipos);
        Need(static_cast<int>(teams.size()) <= competicion.MostEquiposPorGrupo() * groups,
             "competition {} has {} teams, who can't all meet within a season", competicion.ID(), teams.size());
    }
    template <typename Competition>
    void CheckState(const CompeticionBase& whole, const Competition& competicion, bool isDrawn) const {
        Need(isDrawn == (competicion.Calendario() && competicion.Clasificacion()),
             "competition {} has no fixtures or no table", whole.ID());
        if (!isDrawn) return;
        CheckFixtures(*competicion.Calendario());
        std::vector<int> teams;
        for (const DatosClasificacion& row : competicion.Clasificacion()->DatosClasificacion())
            teams.push_back(row.EquipoID);
        CheckLeague(whole, teams);
    }
    void CheckFixtures(const Calendario& calendario) const {
        for (const Jornada& jornada : calendario.Encuentros()) {
            std::vector<int> teams;
            for (const auto& encuentro : jornada)
                teams.insert(teams.end(), {encuentro->EquipoLocalID(), encuentro->EquipoVisitanteID()});
            CheckList(std::move(teams), m_equipos);
        }
    }

    const EquipoMap& m_equipos;
    const CompeticionMap& m_competiciones;
};

}  // namespace

bool HasSides(const EquipoMap& equipos, int equipoID, int nacionID) {
    const auto *club = equipos.Find(equipoID), *nation = equipos.Find(nacionID);
    return club && !(*club)->IsNation() && nation && (*nation)->IsNation();
}

std::string FindSeasonFault(const TemporadaData& temporada, const EquipoMap& equipos,
                            const CompeticionMap& competiciones, const PlayerSide& side) {
    const Checker checker(equipos, competiciones);
    try {
        checker.Check(temporada);
        checker.CheckSide(side);
        checker.CheckTeams();
        for (const auto& [id, competicion] : competiciones) checker.Check(*competicion);
        checker.CheckSizes();
    } catch (const std::runtime_error& fault) {
        return fault.what();
    }
    return {};
}

std::string FindSeasonMismatch(const TemporadaData& temporada, const CompeticionMap& competiciones) {
    // How many matchdays of each competition lie before the weeks that the season has reached.
    engine::OrderedMap<int, int> played;
    const auto count = [&](const WeekCalendar& calendario, int currentWeek, int place) {
        for (const auto& [week, ids] : calendario)
            for (int i = 0; i < static_cast<int>(ids.size()); ++i)
                played[ids[static_cast<std::size_t>(i)]] += week < currentWeek || (week == currentWeek && i < place);
    };
    count(temporada.calendarioJugador, temporada.semanaActualJugador, temporada.indiceSiguienteCompeticionJugador);
    count(temporada.calendarioTemporada, temporada.semanaActualTemporada,
          temporada.indiceSiguienteCompeticionTemporada);
    for (const auto& [id, matchdays] : played) {
        const auto* competicion = competiciones.Find(id);
        if (!competicion) continue;
        const int stands = (*competicion)->JornadaActual() - 1 + (*competicion)->CompeticionFinalizada();
        if (stands != matchdays)
            return engine::format("competition {} has played {} matchdays, but the season's week says {}", id, stands,
                                  matchdays);
    }
    return {};
}

}  // namespace kickvane
