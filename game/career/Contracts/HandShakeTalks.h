#pragma once

#include <algorithm>
#include <functional>

#include "engine/core/Curve.h"
#include "engine/scene/FieldList.h"
#include "game/career/Contracts/Contract.h"

namespace kickvane {

// The handshake about a contract, without its picture. The player's hand rises from the bottom, the club's comes down
// from the top, and the further it comes the more it offers. It follows a hand that is near, may snap back from it or
// lunge at it; where the hands meet, the offer of that moment is struck.
class HandShakeTalks {
public:
    static constexpr float MIN_Y = -550, MAX_Y = 550;
    static constexpr float Range = MAX_Y - MIN_Y;
    enum class Move { Waits, Follows, PullsBack, Lunges };

    // How the club plays, as the game's template sets it.
    struct Tuning {
        engine::Curve normalMovementRange, followMovementRange;                      // over a random number
        engine::Curve followDifficultyRange, cobraProbability, salaryIncreaseCurve;  // over how far the club comes
        engine::Curve aggressivenessOverTime;                                        // over the share of the time
        engine::Curve playingTime;                                                   // seconds over strength / 100
        float handShakeMinDistance = 60, followDistance = 450, baseMovement = 0.02F, baseCobraMovement = 0.06F;
        float lerpTimeMultiplier = 3, reactionTime = 0.4F;
        int maxCobraMultiplier = 4;
        void DescribeFields(engine::FieldList& fields);
    };

    explicit HandShakeTalks(const Tuning& tuning) : m_tuning(tuning) {}

    void SetConditions(const ContractTerms& base, const ContractTerms& current, const ContractTerms& most,
                       int strength);
    void SetDifficulty(float strength);  // 0 to 100; the time stays
    // Both hands go back to their edges.
    void Restart();

    // --- the player's hand
    float ArmY() const { return m_armY; }
    void SetArmY(float y);                         // and how far it has come counts for the club
    void SinkArm(float way);                       // it doesn't
    float ArmShare() const { return m_armShare; }  // 0 at the bottom, 1 at the top

    // --- the club's hand
    float ClubY() const { return MAX_Y - Range * m_clubShare; }
    float ClubTarget() const { return m_clubTarget; }  // 0 at the top, 1 at the bottom
    void Advance(float seconds);
    Move Decide();

    float Distance() const;
    // The club has come down further than he has reached up. Hands that touch are a little apart.
    bool HasPassedMiddle() const { return std::min(m_armY, ClubY()) < (MIN_Y + MAX_Y) / 2; }
    bool HandsMeet() const { return m_armY >= ClubY(); }
    bool HandsTouch() const { return Distance() < m_tuning.handShakeMinDistance || HandsMeet(); }

    // --- time and money
    float MaxTime() const { return m_maxTime; }
    int SecondsLeft() const;
    bool IsTimeOver() const { return m_elapsed > m_maxTime; }
    const ContractTerms& Offer() const { return m_offer; }
    const ContractTerms& Base() const { return m_base; }
    const ContractTerms& Current() const { return m_current; }
    float OfferShare() const { return m_offerShare; }  // of the way from the lowest to the highest offer

    std::function<float()> Draw;  // random numbers from 0 to 1

private:
    void UpdateOffer();

    const Tuning& m_tuning;
    ContractTerms m_base, m_current, m_most, m_offer;
    float m_difficulty = 1, m_movementDifficulty = 1, m_followDifficulty = 1;
    float m_armY = MIN_Y, m_armShare = 0, m_clubShare = 0, m_clubTarget = 0;
    float m_maxTime = 1, m_elapsed = 0, m_aggressiveness = 0, m_offerShare = 0;
    int m_cobraMultiplier = 0;
};

}  // namespace kickvane
