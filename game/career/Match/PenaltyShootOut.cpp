#include "game/career/Match/PenaltyShootOut.h"

#include <cstdlib>

#include "engine/core/Random.h"
#include "game/career/Tunables/MatchValues.h"

namespace kickvane {

bool PenaltyShootOut::IsDecided() const {
    return PenaltyCount % 2 == 0 && std::abs(PenaltyGoalsHome - PenaltyGoalsVisitor) > (Kicks - PenaltyCount) / 2;
}

std::optional<bool> PenaltyShootOut::LaunchPenalty(bool isOwn, bool isHome, bool isOnPitch) {
    const auto scores = [](float chance) { return engine::Random::Real(0, 1) < chance; };
    bool goal = scores(OvValues::PENALTY_GOAL_CHANCE);
    // His own kick lifts his side or lets it down.
    if (m_hasShot && m_hasScored != isOwn) goal = scores(OvValues::PENALTY_GOAL_CHANCE / 2);
    const int behind = isHome ? PenaltyGoalsVisitor - PenaltyGoalsHome : PenaltyGoalsHome - PenaltyGoalsVisitor;
    if (PenaltyCount == Kicks - 1 && (behind == 0 || behind == 1)) goal = behind == 0;
    if (m_hasShot || !isOwn || !isOnPitch || engine::Random::Int(PenaltyCount, Kicks) < 4) return goal;
    m_hasShot = true;
    return {};
}

}  // namespace kickvane
