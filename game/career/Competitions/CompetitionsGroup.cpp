#include "game/career/Competitions/CompetitionsGroup.h"

#include <algorithm>
#include <set>

#include "game/career/World/CompetitionIds.h"
#include "game/career/World/FootballWorld.h"

namespace kickvane {

CompetitionsGroup::CompetitionsGroup(int nameID, std::vector<int> competitionPhases, CompetitionStatistics statistics)
    : m_nameID(nameID),
      m_groupType(CalculateGroupType(nameID)),
      m_competitionPhases(std::move(competitionPhases)),
      m_statistics(statistics) {}

CompetitionsGroup::GroupType CompetitionsGroup::CalculateGroupType(int nameID) {
    using namespace CompetitionName;
    if (nameID == WorldCup) return GroupType::MundialCup;
    if (nameID == ContinentalCup || (nameID >= NationsTrophy && nameID <= TwoAmericasCup))
        return GroupType::ContinentalCup;
    if ((nameID >= EuropeanCrown && nameID <= BaobabCup) || nameID == SilkRoadCup || nameID == CoralCup ||
        nameID == PampasShield)
        return GroupType::InternationalCup;
    if (nameID >= FirstLeague && nameID <= 17) return GroupType::League;
    if (nameID == NationalCup || nameID == 28 || nameID == 29) return GroupType::NationalCup;
    return GroupType::None;
}

static const CompeticionBase& Phase(int id) { return FootballWorld::Current().GetCompeticion(id); }

void CompetitionsGroup::AddPhase(int competicionID) {
    m_competitionPhases.push_back(competicionID);
    std::ranges::stable_sort(m_competitionPhases, {}, [](int id) { return Phase(id).SemanaInicio(); });
}

bool CompetitionsGroup::PlayerParticipates() const {
    return std::ranges::any_of(m_competitionPhases, [](int id) { return Phase(id).JugadorParticipa(); });
}

bool CompetitionsGroup::IsCompetitionOfNations() const {
    return !m_competitionPhases.empty() && Phase(m_competitionPhases.front()).IsCompeticionSelecciones();
}

int CompetitionsGroup::CalculateStartingPhase(int equipoID) const {
    const auto phase = std::ranges::find_if(m_competitionPhases, [&](int id) { return Phase(id).Participa(equipoID); });
    return phase == m_competitionPhases.end() ? -1 : *phase;
}

int CompetitionsGroup::CalculateStagesCount() const {
    std::set<int> stages;
    for (int id : m_competitionPhases) stages.insert(Phase(id).PhaseID());
    return static_cast<int>(stages.size());
}

int CompetitionsGroup::CalculateMatchesToFinish(int equipoID) const {
    int matchdays = 0;
    if (m_groupType == GroupType::League) {
        for (int id : m_competitionPhases)
            if (Phase(id).JugadorParticipa()) matchdays += Phase(id).JornadasTotales();
        return matchdays;
    }
    // From the phase in which the team starts; of phases side by side only the first counts.
    const auto start = std::ranges::find(m_competitionPhases, CalculateStartingPhase(equipoID));
    if (start == m_competitionPhases.end()) return 0;
    int lastWeek = Phase(*start).SemanaInicio();
    for (auto phase = start; phase != m_competitionPhases.end(); ++phase)
        if (Phase(*phase).SemanaInicio() > lastWeek) {
            lastWeek = Phase(*phase).SemanaInicio();
            matchdays += Phase(*phase).JornadasTotales();
        }
    return matchdays;
}

}  // namespace kickvane
