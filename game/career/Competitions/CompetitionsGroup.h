#pragma once

#include <vector>

#include "game/career/Competitions/Statistics.h"

namespace kickvane {

// A competition as the user sees it: all phases of one name in a season, and what he did in it.
class CompetitionsGroup {
public:
    enum class GroupType { League, NationalCup, InternationalCup, ContinentalCup, MundialCup, None };

    explicit CompetitionsGroup(int nameID) : CompetitionsGroup(nameID, {}, {}) {}
    CompetitionsGroup(int nameID, std::vector<int> competitionPhases, CompetitionStatistics statistics);

    int NameID() const { return m_nameID; }
    GroupType CompetitionGroupType() const { return m_groupType; }
    const std::vector<int>& CompetitionPhases() const { return m_competitionPhases; }  // by their first week
    CompetitionStatistics& Statistics() { return m_statistics; }
    const CompetitionStatistics& Statistics() const { return m_statistics; }

    void AddPhase(int competicionID);
    bool PlayerParticipates() const;
    bool IsCompetitionOfNations() const;
    // The first phase that the team is in; -1 when there is none.
    int CalculateStartingPhase(int equipoID) const;
    int CalculateStagesCount() const;
    // Matchdays of the competition that count for the footballer.
    int CalculateMatchesToFinish(int equipoID) const;
    int GetLastPhaseID() const { return m_competitionPhases.back(); }

    static GroupType CalculateGroupType(int nameID);

private:
    int m_nameID;
    GroupType m_groupType;
    std::vector<int> m_competitionPhases;
    CompetitionStatistics m_statistics;
};

}  // namespace kickvane
