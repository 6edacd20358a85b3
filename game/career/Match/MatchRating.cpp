#include "game/career/Match/MatchRating.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Random.h"
#include "game/career/Match/PlayKind.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/system/Basics/RMath.h"

namespace kickvane {

static float InTenths(float rating) { return std::nearbyint(rating * 10) / 10; }

std::array<float, 3> MatchPerformance::Earned() const {
    const float ofPass = RMath::Remap(static_cast<float>(level), 1, OvValues::MAX_PLAYER_LEVEL, 1, 0.5F);
    return {3.2F * static_cast<float>(did.goals), 2.5F * static_cast<float>(did.assists),
            std::min(ofPass * static_cast<float>(did.passes), 5.0F)};
}

float MatchPerformance::Start() const { return (minuteOn < 1 ? 1 : 4.5F) + (IsNewcomers() ? 3.0F : 0.0F); }

float MatchPerformance::Merit() const {
    float rating = Start();
    for (const float points : Earned()) rating += points;
    return rating;
}

float MatchPerformance::Wasted() const {
    float points = 0;
    for (const MiniGameType play : did.failures) points += PlayKind::Of(play).cost;
    return points;
}

bool MatchPerformance::IsSpoilt() const {
    return InTenths(Merit() - Wasted()) >= 10 && did.chances > did.goals + did.assists + did.passes;
}

float MatchPerformance::Rate() const {
    return InTenths(IsSpoilt() ? 10 - engine::Random::Real(0.1F, 0.4F) : std::clamp(Merit() - Wasted(), 1.0F, 10.0F));
}

int MatchPerformance::Experience(float rating) const {
    const float least = result < 0 ? 1 : 5, most = result > 0 ? 25 : result == 0 ? 15 : 5;
    return std::max(0, static_cast<int>(RMath::Remap(rating, 0, 10, least, most)));
}

MatchReport::MatchReport(MatchPerformance match, const std::array<RelationNow, 3>& before)
    : MatchPerformance(std::move(match)),
      m_rating(Rate()),
      m_changes(RelationChanges(*this, m_rating, before)),
      m_experience(Experience(m_rating)) {}

int MatchReport::getExperiencia() const {
    return static_cast<int>(static_cast<float>(m_experience) * PlayerMNG::Required().MultiplyBoosterEquiped);
}

// In the guided matches everybody likes him a little more.
float MatchReport::Change(std::size_t relation) const {
    const bool isGuided = m_changes[relation] == 0 && GuideProgress::Required().PlayingTutorial();
    return isGuided ? static_cast<float>(engine::Random::Int(1, 3)) : m_changes[relation];
}

}  // namespace kickvane
