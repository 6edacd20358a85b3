#include "game/career/Match/MatchRating.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"
#include "game/career/World/OvValues.h"
#include "game/system/Basics/RMath.h"

namespace kickvane {

namespace {

float CostOf(MiniGameType play) {
    if (play == MiniGameType::matchPenalti) return 2;
    if (play == MiniGameType::matchTiroLibre) return 1;
    if (play == MiniGameType::matchPorteria) return 0.75F;
    return play == MiniGameType::matchPase ? 0.5F : 0;
}

}  // namespace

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
    for (const MiniGameType play : did.failures) points += CostOf(play);
    return points;
}

float MatchPerformance::Rate() const {
    float rating = std::clamp(Merit() - Wasted(), 1.0F, 10.0F);
    // A perfect match has no wasted chance.
    if (rating == 10 && did.chances - did.goals - did.assists - did.passes >= 1)
        rating -= engine::Random::Real(0.1F, 0.4F);
    return std::nearbyint(rating * 10) / 10;
}

float MatchPerformance::FansChange(float rating) const {
    if (outcome == Outcome::Won) return std::max(rating - 6, 0.0F);
    if (outcome == Outcome::Lost) return std::min(rating - 6, 0.0F);
    constexpr int MuchStronger = 10;
    return strengthAhead > MuchStronger ? -1 : strengthAhead < -MuchStronger ? 1 : 0;
}

float MatchPerformance::Adjust(float change, float rating) const {
    if (level <= 2)
        ++change;
    else if (rating < 3)
        change -= 3;
    else if (rating < 5)
        change -= 1.5F;
    else if (rating < 7)
        change -= 0.75F;
    change = std::clamp(change, level <= 2 ? -5.0F : -10.0F, 4.0F);
    if (did.goals + did.assists >= 3) return change + 1;
    // As many goals as one side in all: nobody blames him for the rest.
    const bool like = did.goals >= 1 && (did.goals >= homeGoals || did.goals >= awayGoals);
    return like ? std::clamp(change, 1.0F, 4.0F) : change;
}

std::array<float, 3> MatchPerformance::RelationChanges(float rating, const std::array<Relation, 3>& relations) const {
    const float teamwork =
        static_cast<float>(did.passes - 2 + 2 * did.assists) - 0.5F * static_cast<float>(did.failures.size());
    std::array changes{rating - 6, teamwork, FansChange(rating)};
    for (std::size_t i = 0; i < changes.size(); ++i) {
        const auto& [value, full] = relations[i];
        float change = Adjust(changes[i], rating);
        if (change <= 0) change = std::nearbyint(change * (value < 50 ? 0.5F : 1.5F));
        // The better they think of him, the more they expect.
        const float weight = std::clamp(value / 50, 0.5F, 2.0F);
        if (change > 0)
            change = std::nearbyint(change / weight);
        else if (change < 0)
            change = std::nearbyint(change * weight);
        changes[i] = change > 0 && full ? 0 : change + 0.0F;  // never -0
    }
    return changes;
}

int MatchPerformance::Experience(float rating) const {
    const float least = outcome == Outcome::Lost ? 1 : 5;
    const float most = outcome == Outcome::Won ? 25 : outcome == Outcome::Drawn ? 15 : 5;
    return std::max(0, static_cast<int>(RMath::Remap(rating, 0, 10, least, most)));
}

}  // namespace kickvane
