#include "game/career/Match/MatchSides.h"

#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/CompeticionBase.h"

namespace kickvane {

void MatchSides::InitTeams() {
    if (!m_fixture) return;
    m_isLocal = m_fixture->PlayerIsLocal();
    MiEquipo = m_fixture->GetPlayerTeam();
    Oponente = m_fixture->GetOtherTeam();
}

bool MatchSides::IsForNation() const { return m_competition && m_competition->IsCompeticionSelecciones(); }

std::array<int, 2> MatchSides::FillTeamSkill(SkillTypes skill) const {
    if (!m_fixture || skill == SkillTypes::None) return {};
    const int own = HabilidadesMNG::Shown(HabilidadesMNG::Required().GetSkill(skill));
    const int rival = HabilidadesMNG::Shown(DifficultyMNG::Required().RivalSkill(skill) * 100);
    return m_fixture->PlayerIsLocal() ? std::array{own, rival} : std::array{rival, own};
}

std::array<float, 2> MatchSides::AverageSkills() const {
    std::array<float, 2> averages{};
    for (const auto& [skill, name] : FourSkills)
        for (const std::size_t side : {0, 1}) averages[side] += static_cast<float>(FillTeamSkill(skill)[side]) / 8;
    return averages;
}

}  // namespace kickvane
