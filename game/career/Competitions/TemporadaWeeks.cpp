#include <algorithm>

#include "game/career/Competitions/Temporada.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FootballWorld.h"
#include "game/system/Basics/Contains.h"

// The season's weeks. One step plays the user's matchday, brings everybody else up to his week and moves him on.
namespace kickvane {

void Temporada::UpdateCalendarSimulation() {
    while (!m_data.temporadaJugadorFinalizada && !GetSiguienteEncuentroJugador()) {
        if (m_data.semanaActualJugador <= UltimaSemana) SimularSiguienteJornada();
        if (m_data.semanaActualJugador > UltimaSemana) {
            m_data.temporadaJugadorFinalizada = true;
            OnSeasonFinished();
        }
    }
}

void Temporada::SimularSiguienteJornada() {
    SimularJornadaJugador();
    SimularJornadasTemporada();
    AdvanceJugador();
}

void Temporada::SimularJornadaJugador() {
    const auto competicion = GetSiguienteCompeticionJugador();
    if (!competicion) return;
    competicion->SimularSiguienteJornada();
    const bool playsNextMatchday = competicion->GetSiguienteEncuentroJugador() != nullptr;
    if (playsNextMatchday) ++m_data.partidosAcumuladosCarrera;
    OnMatchSimulated();

    constexpr int MidSeason = 22, WeeksOfLongSeason = 30;
    const auto& week = m_data.calendarioJugador[m_data.semanaActualJugador];
    if (m_data.semanaActualJugador == MidSeason && m_data.calendarioJugador.size() >= WeeksOfLongSeason &&
        m_data.indiceSiguienteCompeticionJugador == static_cast<int>(week.size()) - 1)
        OnMidSeason();

    if (!competicion->CompeticionFinalizada()) return;
    Finish(*competicion);
    RecordOutcome(*competicion);
}

void Temporada::SimularJornadasTemporada() {
    while (m_data.semanaActualTemporada <= m_data.semanaActualJugador) {
        // Asked anew after every matchday: what ends may start others in the same week.
        const auto week = m_data.calendarioTemporada.find(m_data.semanaActualTemporada);
        const auto place = static_cast<std::size_t>(m_data.indiceSiguienteCompeticionTemporada);
        if (week == m_data.calendarioTemporada.end() || place >= week->second.size()) {
            m_data.indiceSiguienteCompeticionTemporada = 0;
            ++m_data.semanaActualTemporada;
            continue;
        }
        ++m_data.indiceSiguienteCompeticionTemporada;
        const auto* found = m_competiciones->Find(week->second[place]);
        if (!found) continue;
        const std::shared_ptr<CompeticionBase> competicion = *found;
        if (competicion->CompeticionFinalizada()) continue;
        competicion->SimularSiguienteJornada();
        if (competicion->IsCompeticionSelecciones() && !FootballWorld::Current().Career().Side().convocadoSeleccion)
            OnNationalTeamMatchSimulated();
        if (competicion->CompeticionFinalizada()) Finish(*competicion);
    }
}

void Temporada::AdvanceJugador() {
    const auto week = m_data.calendarioJugador.find(m_data.semanaActualJugador);
    const bool played = week != m_data.calendarioJugador.end();
    if (played && ++m_data.indiceSiguienteCompeticionJugador < static_cast<int>(week->second.size())) return;
    m_data.indiceSiguienteCompeticionJugador = 0;
    ++m_data.semanaActualJugador;
    if (!played) return;
    ++m_data.semanasTotales;
    OnWeekFinished();
}

// A competition that has played its last matchday sends its teams on, which may let others start.
void Temporada::Finish(CompeticionBase& competicion) {
    if (competicion.ID() == CompetitionId::WorldFinal)
        if (const auto* groups = m_competiciones->Find(CompetitionId::WorldGroups)) (*groups)->ClearEquipos();
    DoPromocionesAlFinalizar(competicion);
    CheckInicioCompeticiones();
}

bool Temporada::IsLastPhase(const CompeticionBase& competicion) const {
    const auto* group = m_data.competitionGroups.Find(competicion.NameID());
    return group && !(*group)->CompetitionPhases().empty() && (*group)->GetLastPhaseID() == competicion.ID();
}

// What the end of a competition of his means for the footballer.
void Temporada::RecordOutcome(const CompeticionBase& competicion) {
    const int own = competicion.GetPlayerTeam();
    const int id = competicion.ID();
    const auto won = [&] {
        GenerateCompetitionHistory(id, true);
        OnCompetitionWon(id);
    };
    const auto lost = [&] {
        GenerateCompetitionHistory(id, false);
        OnCompetitionLost(id);
    };

    if (competicion.IsLiga()) {
        GenerateCompetitionHistory(id, competicion.PosicionDe(own) == 1);
        OnLeagueFinished(id);
        return;
    }
    bool through = false;
    if (const auto* fase = dynamic_cast<const FaseEliminatoria*>(&competicion)) {
        through = Contains(fase->EquiposClasificados(), own);
        if (!through && !Contains(fase->EquiposEliminados(), own)) return;
    } else {
        constexpr int LastMatchday = 5;
        if (id == CompetitionId::DecidedByItsGroup && competicion.JornadaActual() == LastMatchday)
            return competicion.PosicionDe(own) == 1 ? won() : lost();
        through = competicion.DestinoDe(own) != nullptr;
    }
    if (!through)
        lost();
    else if (IsLastPhase(competicion))
        won();
    else
        OnPhaseCompleted(id);
}

// --- a new club during the season

void Temporada::LeaveFor(int equipoID) {
    const auto runsFor = [&](int club) {
        return [this, club](int id) {
            const CompeticionBase& phase = *m_competiciones->At(id);
            return !phase.CompeticionFinalizada() && phase.Participa(club);
        };
    };
    const int own = FootballWorld::Current().Career().Side().equipoID;
    for (const auto& [nameID, group] : m_data.competitionGroups) {
        if (group->IsCompetitionOfNations()) continue;
        const std::vector<int>& phases = group->CompetitionPhases();
        const auto left = std::ranges::find_if(phases, runsFor(own));
        const bool isOut = left == phases.end();
        if (!isOut && std::ranges::any_of(phases, runsFor(equipoID))) continue;  // he plays on in it
        if (!isOut && group->Statistics().Matches > 0) GenerateCompetitionHistory(*left, false);
        group->Statistics() = {};  // what he did is in his records: the new club may still play in it
    }
}

void Temporada::MidSeasonTransfer() {
    FinishWeekWithoutJugador();
    m_data.calendarioTemporada.clear();
    m_data.calendarioJugador.clear();
    for (const auto& [id, competicion] : *m_competiciones)
        if (competicion->CompeticionComenzada() && competicion->SeJuegaEn(m_data.añoActual))
            UpdateCalendario(*competicion);
}

// In the middle of a week with several matches, the new club's list of that week is another one. So the old one is
// played to its end first, and he starts at his new club with the next week.
void Temporada::FinishWeekWithoutJugador() {
    if (m_data.indiceSiguienteCompeticionJugador == 0) return;
    const std::vector<int> week = m_data.calendarioJugador[m_data.semanaActualJugador];
    for (auto place = static_cast<std::size_t>(m_data.indiceSiguienteCompeticionJugador); place < week.size(); ++place)
        if (const auto* found = m_competiciones->Find(week[place]); found && !(*found)->CompeticionFinalizada()) {
            const std::shared_ptr<CompeticionBase> competicion = *found;
            competicion->SimularSiguienteJornada();
            if (competicion->CompeticionFinalizada()) Finish(*competicion);
        }
    m_data.indiceSiguienteCompeticionJugador = 0;
    ++m_data.semanaActualJugador;
}

}  // namespace kickvane
