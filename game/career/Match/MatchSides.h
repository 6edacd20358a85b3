#pragma once

#include <array>
#include <memory>

#include "game/career/World/Encuentro.h"

namespace kickvane {

class CompeticionBase;
enum class SkillTypes;

// Who plays whom in which competition, who attacks, and the score.
class MatchSides {
public:
    void SetCompeticionYEncuentro(std::shared_ptr<CompeticionBase> competicion, std::shared_ptr<Encuentro> encuentro) {
        m_competition = std::move(competicion);
        m_fixture = std::move(encuentro);
    }
    void InitTeams();
    const std::shared_ptr<CompeticionBase>& getCurrentCompetition() const { return m_competition; }
    const std::shared_ptr<Encuentro>& getCurrentEncuentro() const { return m_fixture; }
    bool IsForNation() const;

    // His side may also be his country, or that of an event.
    int MiEquipo = 0, Oponente = 0;
    bool MiEquipoLocal() const { return m_isLocal; }  // it is named first
    // One skill of both sides, in the numbers that are shown: {home, away}.
    std::array<int, 2> FillTeamSkill(SkillTypes skill) const;
    std::array<float, 2> AverageSkills() const;  // of the four, in percent

    int EquipoOfensivo = 0;  // in the chance that runs
    int EquipoDefensivo() const { return EquipoOfensivo == MiEquipo ? Oponente : MiEquipo; }
    bool HomeAttacks() const { return EquipoOfensivo == m_fixture->EquipoLocalID(); }
    void SwitchTeams() { EquipoOfensivo = EquipoDefensivo(); }
    void SetPlayerAsAttackTeam() { EquipoOfensivo = MiEquipo; }

    int getHomeScore() const { return m_fixture ? m_fixture->GolesLocal() : 0; }
    int getAwayScore() const { return m_fixture ? m_fixture->GolesVisitante() : 0; }
    int GetPlayerTeamGoals() const { return m_isLocal ? getHomeScore() : getAwayScore(); }
    int GetRivalTeamGoals() const { return m_isLocal ? getAwayScore() : getHomeScore(); }
    // For his side, also by a shoot-out.
    int GetGoalsDifference() const { return m_fixture ? m_fixture->Lead() * (m_isLocal ? 1 : -1) : 0; }
    int MatchResult() const { return (GetGoalsDifference() > 0) - (GetGoalsDifference() < 0); }  // 1, 0 or -1
    int iMiEquipoMarcador() const { return 1 - MatchResult(); }  // 0 ahead, 1 level, 2 behind
    void SetScore(int own, int rival) {
        m_fixture->SetGolesLocal(m_isLocal ? own : rival);
        m_fixture->SetGolesVisitante(m_isLocal ? rival : own);
    }
    void AddGoal() {  // of who attacks
        const bool isOwn = EquipoOfensivo == MiEquipo;
        SetScore(GetPlayerTeamGoals() + isOwn, GetRivalTeamGoals() + !isOwn);
    }

private:
    std::shared_ptr<CompeticionBase> m_competition;
    std::shared_ptr<Encuentro> m_fixture;
    bool m_isLocal = true;
};

}  // namespace kickvane
