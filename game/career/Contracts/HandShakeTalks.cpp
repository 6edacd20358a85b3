#include "game/career/Contracts/HandShakeTalks.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"

namespace kickvane {

void HandShakeTalks::Tuning::DescribeFields(engine::FieldList& fields) {
    fields("normalMovementRange", normalMovementRange);
    fields("followMovementRange", followMovementRange);
    fields("followDifficultyRange", followDifficultyRange);
    fields("cobraProbability", cobraProbability);
    fields("aggressivenessOverTime", aggressivenessOverTime);
    fields("salaryIncreaseCurve", salaryIncreaseCurve);
    fields("playingTime", playingTime);
    fields("handShakeMinDistance", handShakeMinDistance);
    fields("followDistance", followDistance);
    fields("baseMovement", baseMovement);
    fields("baseCobraMovement", baseCobraMovement);
    fields("maxCobraMultiplier", maxCobraMultiplier);
    fields("lerpTimeMultiplier", lerpTimeMultiplier);
    fields("reactionTime", reactionTime);
}

void HandShakeTalks::SetConditions(const ContractTerms& base, const ContractTerms& current, const ContractTerms& most,
                                   int strength) {
    m_base = m_offer = base;
    m_current = current;
    m_most = most;
    const auto power = static_cast<float>(strength);
    m_maxTime = std::nearbyint(m_tuning.playingTime.At(power / 100));
    SetDifficulty(power);
}

void HandShakeTalks::SetDifficulty(float strength) {
    const float share = strength / 100;
    m_difficulty = std::lerp(0.45F, 0.95F, share);
    m_movementDifficulty = std::lerp(1.1F, 0.9F, share);
    m_followDifficulty = std::lerp(1.1F, 1.0F, share);
}

void HandShakeTalks::Restart() {
    m_armY = MIN_Y;
    m_armShare = m_clubShare = m_clubTarget = m_elapsed = m_aggressiveness = m_offerShare = 0;
    m_cobraMultiplier = 0;
    m_offer = m_base;
}

void HandShakeTalks::SetArmY(float y) {
    m_armY = y;
    m_armShare = (y - MIN_Y) / Range;
}

void HandShakeTalks::SinkArm(float way) { m_armY = std::max(MIN_Y, m_armY - way); }

float HandShakeTalks::Distance() const { return std::abs(ClubY() - m_armY); }

int HandShakeTalks::SecondsLeft() const { return std::max(0, static_cast<int>(m_maxTime - std::nearbyint(m_elapsed))); }

void HandShakeTalks::Advance(float seconds) {
    const float speed = m_tuning.lerpTimeMultiplier + 2 * m_aggressiveness;
    m_clubShare += (m_clubTarget - m_clubShare) * std::clamp(seconds * speed, 0.0F, 1.0F);
    m_elapsed += seconds;
}

HandShakeTalks::Move HandShakeTalks::Decide() {
    const auto draw = [this] { return Draw ? Draw() : engine::Random::Real(0, 1); };
    const float distance = Distance();
    const float near = m_tuning.followDistance * m_tuning.followDifficultyRange.At(m_clubTarget) * m_followDifficulty;
    Move move = Move::Waits;
    if (distance >= near) {
        m_clubTarget = std::max(0.0F, m_armShare + m_tuning.normalMovementRange.At(draw()));
    } else if (draw() <= m_tuning.cobraProbability.At(m_clubTarget) * m_difficulty) {
        move = Move::PullsBack;
        m_cobraMultiplier = std::min(m_tuning.maxCobraMultiplier, m_cobraMultiplier + 1);
        m_clubTarget -= m_tuning.baseCobraMovement * static_cast<float>(m_cobraMultiplier);
    } else {
        const float chance = draw();
        m_elapsed = std::min(m_elapsed, m_maxTime);
        const float aggressiveness = m_tuning.aggressivenessOverTime.At(m_elapsed / m_maxTime) * m_difficulty;
        m_aggressiveness = 2 * aggressiveness;
        if (chance <= aggressiveness) {
            move = Move::Lunges;
            m_clubTarget += std::max(distance, 3 * m_aggressiveness * distance) / Range;
        } else {
            move = Move::Follows;
            m_clubTarget += m_tuning.baseMovement + m_tuning.followMovementRange.At(draw()) * m_movementDifficulty;
        }
    }
    UpdateOffer();
    return move;
}

void HandShakeTalks::UpdateOffer() {
    m_offerShare = std::clamp(m_tuning.salaryIncreaseCurve.At(m_clubTarget), 0.0F, 1.0F);
    const auto between = [this](int low, int high) {
        return static_cast<int>(
            std::nearbyint(static_cast<float>(low) + static_cast<float>(high - low) * m_offerShare));
    };
    m_offer = {between(m_base.salary, m_most.salary), between(m_base.goals, m_most.goals),
               between(m_base.assists, m_most.assists)};
}

}  // namespace kickvane
