/*
 * Examines a loaded season before it is played on. FindSeasonFault looks for IDs that lead
 * nowhere, numbers out of range and missing fixtures or tables; its Checker throws at the first
 * fault, and the text is caught and returned. FindSeasonMismatch compares the matchdays that the
 * competitions have played with the weeks that the season has reached. Both return an empty text
 * when they find nothing.
 */
#include "game/CompetitionSystem/SeasonCheck.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Text.h"
#include "game/CompetitionSystem/Equipo.h"
#include "game/CompetitionSystem/FaseEliminatoria.h"
#include "game/CompetitionSystem/FaseGrupos.h"
#include "game/CompetitionSystem/Liga.h"
#include "game/CompetitionSystem/SeasonCareer.h"

namespace kickvane {
namespace {

// Holds references to both maps, so it must not outlive them. Its checks change nothing and report
// through Need.
class Checker {
public:
    Checker(const EquipoMap& equipos, const CompeticionMap& competiciones)
        : m_equipos(equipos), m_competiciones(competiciones) {}

    // The arguments are evaluated even when the condition holds, so they must not dereference a
    // pointer that the condition has yet to prove. That is why messages use the ID looked for, not
    // the object found.
    template <typename... Args>
    void Need(bool holds, fmt::format_string<Args...> fault, Args&&... args) const {
        if (!holds) throw std::runtime_error(engine::format(fault, std::forward<Args>(args)...));
    }

    void Check(const TemporadaData& season) const {
        // With the strict comparison below, weeks from 1 to one past UltimaSemana are accepted.
        constexpr int Most = Temporada::UltimaSemana + 2;
        Need(season.añoActual > 0 && season.añoActual < 100'000, "the season year is {}", season.añoActual);
        Need(season.semanaActualJugador > 0 && season.semanaActualJugador < Most && season.semanaActualTemporada > 0 &&
                 season.semanaActualTemporada < Most,
             "the weeks are {} and {}", season.semanaActualJugador, season.semanaActualTemporada);
        Need(season.indiceSiguienteCompeticionJugador >= 0 && season.indiceSiguienteCompeticionTemporada >= 0,
             "a place in the calendar is below 0");
        for (const WeekCalendar* calendario : {&season.calendarioJugador, &season.calendarioTemporada})
            for (const auto& [week, ids] : *calendario) CheckCompetitions(ids);
        CheckCompetitions(season.competicionesVisibles);
        for (const auto& [nameID, group] : season.competitionGroups) {
            // SeasonCards reads the first phase of a group without asking whether there is one.
            Need(!group->CompetitionPhases().empty(), "the competition {} has no phases", nameID);
            CheckCompetitions(group->CompetitionPhases());
        }
    }

    void CheckSide(const PlayerSide& side) const {
        if (side.equipoID == 0) return;  // nobody has been selected yet
        const auto* club = m_equipos.Find(side.equipoID);
        // The test for null comes first and guards the dereference. A nation under the club's ID
        // is a fault as well.
        Need(club && !(*club)->IsNation(), "the footballer's club {} is not among the teams", side.equipoID);
        CheckNation(side.nacionID);
    }

    void CheckTeams() const {
        // Clubs without competitions are passed over, so their nation may be unknown.
        for (const auto& [id, equipo] : m_equipos)
            if (const auto* club = dynamic_cast<const Equipo*>(equipo.get()); club && !club->CompeticionesID().empty())
                CheckNation(club->NacionID());
    }

    // Matches grow with the square of the teams, and a team may be listed as often as a damaged file likes.
    void CheckSizes() const {
        constexpr std::size_t Most = 1'000'000;  // real seasons have a twentieth
        std::size_t pairs = 0;
        for (const auto& [id, competicion] : m_competiciones) {
            const std::size_t teams = competicion->EquiposCompeticion().size();
            // The sum runs over all competitions and is tested after each addition. Four of 500
            // teams add 250,000 each, and the fourth reaches the limit and fails.
            Need((pairs += teams * teams) < Most, "competition {} comes to too many matches", id);
        }
    }

    // Checks what each kind of competition holds. One that hasn't begun may still lack fixtures,
    // groups and tables, but whatever it already has must be sound.
    void Check(const CompeticionBase& competicion) const {
        const int id = competicion.ID(), format = static_cast<int>(competicion.FormatoPartidos());
        CheckTeams(competicion.EquiposCompeticion());
        // An enum can carry a number that none of its names has, so the range is tested on the
        // plain int.
        Need(format >= 0 && format <= static_cast<int>(FormatoPartidos::CuatroRondas), "competition {} has format {}",
             id, format);
        constexpr int Most = 10'000;
        Need(std::abs(competicion.SemanaInicio()) < Most && std::abs(competicion.AñoInicio()) < 1'000'000,
             "competition {} starts in week {} of year {}", id, competicion.SemanaInicio(), competicion.AñoInicio());
        // The matchday counts from 1. Taking at least 1 as the total lets a competition with no
        // matchdays stand at matchday 1.
        if (competicion.CompeticionComenzada())
            Need(competicion.JornadaActual() >= 1 &&
                     competicion.JornadaActual() <= std::max(competicion.JornadasTotales(), 1) &&
                     competicion.JornadasTotales() <= Most,
                 "competition {} is at matchday {} of {}", id, competicion.JornadaActual(),
                 competicion.JornadasTotales());
        if (const auto* liga = dynamic_cast<const Liga*>(&competicion)) {
            CheckState(id, *liga, competicion.CompeticionComenzada());
        } else if (const auto* fase = dynamic_cast<const FaseEliminatoria*>(&competicion)) {
            Need(!competicion.CompeticionComenzada() || fase->Calendario(), "competition {} has no fixtures", id);
            if (fase->Calendario()) CheckFixtures(*fase->Calendario());
            CheckTeams(fase->EquiposClasificados());
            CheckTeams(fase->EquiposEliminados());
        } else if (const auto* grupos = dynamic_cast<const FaseGrupos*>(&competicion)) {
            Need(!competicion.CompeticionComenzada() || grupos->NumeroGrupos() > 0, "competition {} has no groups", id);
            for (const Grupo& grupo : grupos->Grupos()) {
                CheckTeams(grupo.Equipos());
                // An empty group needs neither fixtures nor table, even after the start.
                CheckState(id, grupo, competicion.CompeticionComenzada() && !grupo.Equipos().empty());
            }
        }
    }

private:
    template <typename Competition>
    void CheckState(int id, const Competition& competicion, bool started) const {
        // Liga and Grupo offer the same two accessors, so one template serves both.
        Need(!started || (competicion.Calendario() && competicion.Clasificacion()),
             "competition {} has no fixtures or no table", id);
        if (competicion.Calendario()) CheckFixtures(*competicion.Calendario());
        // Reached without a table only before the start, or for an empty group.
        if (!competicion.Clasificacion()) return;
        for (const DatosClasificacion& row : competicion.Clasificacion()->DatosClasificacion()) CheckTeam(row.EquipoID);
    }
    void CheckFixtures(const Calendario& calendario) const {
        for (const Jornada& jornada : calendario.Encuentros())
            for (const auto& encuentro : jornada) {
                CheckTeam(encuentro->EquipoLocalID());
                CheckTeam(encuentro->EquipoVisitanteID());
            }
    }
    void CheckTeam(int id) const { Need(m_equipos.Has(id), "the team {} is not among the teams", id); }
    void CheckTeams(const std::vector<int>& ids) const {
        for (int id : ids) CheckTeam(id);
    }
    void CheckNation(int id) const {
        const auto* nation = m_equipos.Find(id);
        Need(nation && (*nation)->IsNation(), "the nation {} is not among the teams", id);
    }
    void CheckCompetitions(const std::vector<int>& ids) const {
        // Bounds the length before the IDs are looked up. Repeats are accepted as long as the list
        // is no longer than the number of competitions.
        Need(static_cast<int>(ids.size()) <= m_competiciones.Size(), "{} competitions are listed together", ids.size());
        for (int id : ids) Need(m_competiciones.Has(id), "the competition {} is not among the competitions", id);
    }

    const EquipoMap& m_equipos;
    const CompeticionMap& m_competiciones;
};

}  // namespace

// The first fault ends the search. CheckSizes comes before the walk through the fixtures of each
// competition, so oversized lists are reported first.
std::string FindSeasonFault(const TemporadaData& temporada, const EquipoMap& equipos,
                            const CompeticionMap& competiciones, const PlayerSide& side) {
    const Checker checker(equipos, competiciones);
    try {
        checker.Check(temporada);
        checker.CheckSide(side);
        checker.CheckTeams();
        checker.CheckSizes();
        for (const auto& [id, competicion] : competiciones) checker.Check(*competicion);
    } catch (const std::runtime_error& fault) {
        // Only a runtime_error is turned into text; other exceptions, such as a failed allocation,
        // go on to the caller.
        return fault.what();
    }
    return {};
}

std::string FindSeasonMismatch(const TemporadaData& temporada, const CompeticionMap& competiciones) {
    // How many matchdays of each competition lie before the weeks that the season has reached.
    engine::OrderedMap<int, int> played;
    // In week 10 with place 1, a list {5, 7} adds 1 to competition 5 and 0 to 7, while each entry
    // of week 9 adds 1. Adding 0 still creates the entry, so competitions that lie wholly ahead
    // are compared too. Both calendars add to the same counts.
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
        // An unknown ID is a matter for FindSeasonFault.
        if (!competicion) continue;
        // JornadaActual is the matchday still to be played, so at 5 four are done. A finished
        // competition stays on its last one, so 38 gives 37 plus 1.
        const int stands = (*competicion)->JornadaActual() - 1 + (*competicion)->CompeticionFinalizada();
        if (stands != matchdays)
            return engine::format("competition {} has played {} matchdays, but the season's week says {}", id, stands,
                                  matchdays);
    }
    return {};
}

}  // namespace kickvane
