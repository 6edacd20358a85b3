#include "game/career/Competitions/Temporada.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"

// What the others ask about the season. Its set-up, its weeks and its promotions have files of their own.
namespace kickvane {

void Temporada::Install(std::shared_ptr<EquipoMap> equipos, std::shared_ptr<CompeticionMap> competiciones) {
    m_equipos = std::move(equipos);
    m_competiciones = std::move(competiciones);
    FootballWorld::Current().SetEquipos(m_equipos);
    FootballWorld::Current().SetCompeticiones(m_competiciones);
}

int Temporada::SemanaVisible() const {
    const WeekCalendar& weeks = m_data.calendarioJugador;
    return weeks.empty() ? m_data.semanaActualJugador : std::min(m_data.semanaActualJugador, weeks.rbegin()->first);
}

std::shared_ptr<CompeticionBase> Temporada::GetSiguienteCompeticionJugador() const {
    const auto week = m_data.calendarioJugador.find(m_data.semanaActualJugador);
    const auto place = static_cast<std::size_t>(m_data.indiceSiguienteCompeticionJugador);
    if (week == m_data.calendarioJugador.end() || place >= week->second.size()) return nullptr;
    const auto* competicion = m_competiciones->Find(week->second[place]);
    return competicion ? *competicion : nullptr;
}

std::shared_ptr<Encuentro> Temporada::GetSiguienteEncuentroJugador() const {
    const auto competicion = GetSiguienteCompeticionJugador();
    return competicion ? competicion->GetSiguienteEncuentroJugador() : nullptr;
}

std::string Temporada::FindCalendarFault() const {
    if (m_data.temporadaJugadorFinalizada || HasSiguienteCompeticionJugador()) return "";
    const auto week = m_data.calendarioJugador.find(m_data.semanaActualJugador);
    std::string id = "Nulo", name = "Nulo";
    const auto place = static_cast<std::size_t>(m_data.indiceSiguienteCompeticionJugador);
    if (week != m_data.calendarioJugador.end() && place < week->second.size()) {
        id = std::to_string(week->second[place]);
        if (const auto* competicion = m_competiciones->Find(week->second[place])) name = (*competicion)->TLA();
    }
    return engine::format(
        "Indice siguiente competicion Jugador = {}, Semana actual jugador = {}, Calendariojugador[{}][{}] = {}, "
        "Nombre competicion = {}",
        m_data.indiceSiguienteCompeticionJugador, m_data.semanaActualJugador, m_data.semanaActualJugador,
        m_data.indiceSiguienteCompeticionJugador, id, name);
}

int Temporada::GetPositionInCompetition(const CompeticionBase& competicion) const {
    if (competicion.IsLiga()) return competicion.PosicionDe(FootballWorld::Current().Career().Side().equipoID);
    if (competicion.IsFaseEliminatoria()) return static_cast<int>(competicion.EquiposCompeticion().size());
    int teams = 0;
    if (const auto* fase = dynamic_cast<const FaseGrupos*>(&competicion))
        for (const Grupo& grupo : fase->Grupos()) teams += static_cast<int>(grupo.Equipos().size());
    return teams;
}

Liga* Temporada::GetFirstDivision() const {
    for (const auto& [id, competicion] : *m_competiciones)
        if (auto* liga = dynamic_cast<Liga*>(competicion.get()); liga && liga->Division() == 1) return liga;
    return nullptr;
}

Liga* Temporada::LigaDe(int equipoID) const {
    for (const auto& [id, competicion] : *m_competiciones)
        if (competicion->IsLiga() && competicion->Participa(equipoID)) return static_cast<Liga*>(competicion.get());
    return nullptr;
}

void Temporada::GenerateCompetitionHistory(int competicionID, bool competitionWon) {
    const FootballWorld& world = FootballWorld::Current();
    const CompeticionBase& competicion = world.GetCompeticion(competicionID);
    const EquipoBase& equipo = world.GetEquipo(competicion.GetPlayerTeam());

    CompetitionHistory history;
    history.TeamName = equipo.IsNation() ? equipo.TLA() : equipo.Nombre();
    if (equipo.IsNation()) history.TeamNationTLA = equipo.TLA();
    history.CompetitionID = competicion.ID();
    history.CompetitionTLA = competicion.TLA();
    history.CompetitionNameID = competicion.NameID();
    history.CompetitionPhaseInfoID = competicion.PhaseInfo();
    history.CompetitionType = static_cast<int>(competicion.TipoCompeticion());
    history.CompetitionResult = competicion.IsLiga() ? GetPositionInCompetition(competicion) : competicion.PhaseInfo();
    history.CompetitionWon = competitionWon;
    history.CompetitionSpriteName = UtilsGUI::CalculateCompetitionSprite(competicion);
    if (const auto* group = m_data.competitionGroups.Find(competicion.NameID())) {
        const CompetitionStatistics& statistics = (*group)->Statistics();
        history.CompetitionStats = statistics;
        history.CompetitionStats.Matches = statistics.StartingMatches + statistics.SubstituteMatches;
        history.CompetitionStats.MatchesWon = history.CompetitionStats.MatchesDraw =
            history.CompetitionStats.MatchesLost = 0;
    }
    world.Career().AddCompetitionHistory(history);
}

}  // namespace kickvane
