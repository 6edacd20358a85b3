#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/OrderedMap.h"
#include "game/career/Competitions/CompetitionsGroup.h"
#include "game/career/World/CompeticionBase.h"
#include "game/career/World/EquipoBase.h"

namespace kickvane {

class FaseGrupos;
class Liga;

// For each week, the competitions that play a matchday in it, in the order in which they were entered.
using WeekCalendar = std::map<int, std::vector<int>>;
using CompetitionGroupMap = engine::OrderedMap<int, std::shared_ptr<CompetitionsGroup>>;

struct TemporadaData {
    int añoActual = 1;
    int semanasTotales = 0;             // player weeks with fixtures completed this season
    int partidosAcumuladosCarrera = 0;  // goes on over the seasons
    int semanaActualTemporada = 1;      // next week of the competitions without the user
    int semanaActualJugador = 1;        // week that he plays next; the season ends at 65
    int indiceSiguienteCompeticionTemporada = 0, indiceSiguienteCompeticionJugador = 0;  // within these weeks' lists
    bool temporadaJugadorFinalizada = false;
    std::vector<int> competicionesVisibles;
    WeekCalendar calendarioTemporada, calendarioJugador;
    std::vector<PromocionPendiente> promocionesPendientes;
    CompetitionGroupMap competitionGroups;
};

// A season of the career: the competitions around the user's club and nation, played week by week. It works on the
// world that is current (FootballWorld) and shares its teams and competitions.
class Temporada {
public:
    static constexpr int UltimaSemana = CompeticionBase::WeeksOfASeason;

    Temporada();  // a career's first season
    // Its teams and competitions are installed afterwards.
    explicit Temporada(TemporadaData loaded) : m_data(std::move(loaded)) {}

    int AñoActual() const { return m_data.añoActual; }
    int SemanasTotales() const { return m_data.semanasTotales; }
    int PartidosAcumulados() const { return m_data.partidosAcumuladosCarrera; }
    int SemanaActualTemporada() const { return m_data.semanaActualTemporada; }
    int SemanaActualJugador() const { return m_data.semanaActualJugador; }
    // As he reads it: after his last match it stays that match's week.
    int SemanaVisible() const;
    int IndiceSiguienteCompeticionTemporada() const { return m_data.indiceSiguienteCompeticionTemporada; }
    int IndiceSiguienteCompeticionJugador() const { return m_data.indiceSiguienteCompeticionJugador; }
    bool TemporadaJugadorFinalizada() const { return m_data.temporadaJugadorFinalizada; }
    const std::vector<int>& CompeticionesVisibles() const { return m_data.competicionesVisibles; }
    const WeekCalendar& CalendarioTemporada() const { return m_data.calendarioTemporada; }
    const WeekCalendar& CalendarioJugador() const { return m_data.calendarioJugador; }
    const std::vector<PromocionPendiente>& PromocionesPendientes() const { return m_data.promocionesPendientes; }
    const CompetitionGroupMap& CompetitionGroups() const { return m_data.competitionGroups; }
    const TemporadaData& Data() const { return m_data; }
    const EquipoMap& EquiposTemporada() const { return *m_equipos; }
    const CompeticionMap& CompeticionesTemporada() const { return *m_competiciones; }
    const std::shared_ptr<EquipoMap>& SharedEquipos() const { return m_equipos; }
    const std::shared_ptr<CompeticionMap>& SharedCompeticiones() const { return m_competiciones; }
    // Back to an earlier state; those who listen to it stay.
    void Restore(const Temporada& saved) { m_data = saved.m_data; }
    // Makes them the season's and the world's.
    void Install(std::shared_ptr<EquipoMap> equipos, std::shared_ptr<CompeticionMap> competiciones);

    // --- the user's next match
    // None when his competition has no fixture for him.
    std::shared_ptr<Encuentro> GetSiguienteEncuentroJugador() const;
    std::shared_ptr<CompeticionBase> GetSiguienteCompeticionJugador() const;
    bool HasSiguienteCompeticionJugador() const { return GetSiguienteCompeticionJugador() != nullptr; }
    // While the season runs he always has a next competition. What a calendar without one says instead.
    std::string FindCalendarFault() const;
    // In a league the club's position; in a cup the number of teams.
    int GetPositionInCompetition(const CompeticionBase& competicion) const;

    // --- playing it
    void SimularSiguienteJornada();   // one step: the user's matchday, then everybody else up to his week
    void UpdateCalendarSimulation();  // steps until he has a match to play or the season is over
    void LeaveFor(int equipoID);      // before he changes his club: records what the new one doesn't play on in
    void MidSeasonTransfer();         // after that
    void PrepararSiguienteTemporada();
    // The whole world, in which the clubs and competitions of this season stand where it has taken them.
    void LoadWorld() const;
    void GenerateCompetitionHistory(int competicionID, bool competitionWon);

    // --- its rules
    void CheckInicioCompeticiones();  // draws all that have become ready
    // Fills the competition with those who have qualified so far; true when all are known.
    bool CheckPromocionesParaComenzar(CompeticionBase& competicion);
    void DoPromocionesAlFinalizar(CompeticionBase& competicion);
    Liga* GetFirstDivision() const;  // of the nation that his club plays in
    // The league in which the club plays this season, whatever its record says since; none outside of this season.
    Liga* LigaDe(int equipoID) const;

    engine::Event<> OnNewSeasonStart, OnSeasonFinished, OnMidSeason, OnMatchSimulated, OnWeekFinished,
        OnNationalTeamMatchSimulated, OnTeamAscension;
    // With the id of the competition.
    engine::Event<int> OnLeagueFinished, OnPhaseCompleted, OnCompetitionLost, OnCompetitionWon;

private:
    // set-up
    void FiltrarCompeticiones();
    void ListCompeticion(const CompeticionBase& competicion);
    void InitCompeticionesInternacionales();
    void PlayFeeders(const std::vector<std::shared_ptr<CompeticionBase>>& internacionales);
    void FiltrarEquipos();
    void GenerarCalendarioInicial();
    void Start(CompeticionBase& competicion);
    void UpdateCalendario(const CompeticionBase& competicion);

    // week by week
    void SimularJornadaJugador();
    void SimularJornadasTemporada();
    void AdvanceJugador();
    void Finish(CompeticionBase& competicion);
    void RecordOutcome(const CompeticionBase& competicion);
    bool IsLastPhase(const CompeticionBase& competicion) const;
    void FinishWeekWithoutJugador();

    // promotion
    bool Pull(CompeticionBase& competicion, Promocion& regla) const;
    void PushFromLeague(const Liga& liga, Promocion& regla, CompeticionBase& destino);
    void PushFromGroups(const FaseGrupos& fase, Promocion& regla, CompeticionBase& destino);
    void PushAll(const CompeticionBase& competicion, Promocion& regla, CompeticionBase& destino);
    void PushStrongestRunnersUp();
    void LeavePendingLeague(int equipoID);
    void ReportAscension(int equipoID, const CompeticionBase& destino);

    TemporadaData m_data;
    std::shared_ptr<EquipoMap> m_equipos = std::make_shared<EquipoMap>();
    std::shared_ptr<CompeticionMap> m_competiciones = std::make_shared<CompeticionMap>();
};

}  // namespace kickvane
