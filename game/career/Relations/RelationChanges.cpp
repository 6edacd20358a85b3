#include "game/career/Relations/RelationChanges.h"

#include <algorithm>
#include <cmath>

#include "game/career/Match/MatchRating.h"

namespace kickvane {

namespace {

float FansChange(const MatchPerformance& match, float rating) {
    if (match.result > 0) return std::max(rating - 6, 0.0F);
    if (match.result < 0) return std::min(rating - 6, 0.0F);
    constexpr int MuchStronger = 10;
    return match.strengthAhead > MuchStronger ? -1 : match.strengthAhead < -MuchStronger ? 1 : 0;
}

float Adjust(const MatchPerformance& match, float change, float rating) {
    if (match.level <= 2)
        ++change;
    else if (rating < 3)
        change -= 3;
    else if (rating < 5)
        change -= 1.5F;
    else if (rating < 7)
        change -= 0.75F;
    change = std::clamp(change, match.level <= 2 ? -5.0F : -10.0F, 4.0F);
    if (match.did.goals + match.did.assists >= 3) return change + 1;
    // As many goals as one side in all: nobody blames him for the rest.
    const bool like =
        match.did.goals >= 1 && (match.did.goals >= match.homeGoals || match.did.goals >= match.awayGoals);
    return like ? std::clamp(change, 1.0F, 4.0F) : change;
}

}  // namespace

std::array<float, 3> RelationChanges(const MatchPerformance& match, float rating,
                                     const std::array<RelationNow, 3>& relations) {
    const float teamwork = static_cast<float>(match.did.passes - 2 + 2 * match.did.assists) -
                           0.5F * static_cast<float>(match.did.failures.size());
    std::array changes{rating - 6, teamwork, FansChange(match, rating)};
    for (std::size_t i = 0; i < changes.size(); ++i) {
        const auto& [value, full] = relations[i];
        float change = Adjust(match, changes[i], rating);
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

}  // namespace kickvane
