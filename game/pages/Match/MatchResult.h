#pragma once

#include <algorithm>

namespace kickvane {

// A score, or a difference of two.
struct MatchResult {
    int HomeGoals = 0, AwayGoals = 0;

    int ToInt() const { return HomeGoals + AwayGoals; }
    bool IsDraw() const { return HomeGoals == AwayGoals; }
    bool IsHomeWin() const { return HomeGoals > AwayGoals; }
    bool IsAwayWin() const { return AwayGoals > HomeGoals; }
    // Never below 0.
    static MatchResult Rest(MatchResult a, MatchResult b) {
        return {std::max(0, a.HomeGoals - b.HomeGoals), std::max(0, a.AwayGoals - b.AwayGoals)};
    }

    bool operator==(const MatchResult&) const = default;
    MatchResult operator+(MatchResult b) const { return {HomeGoals + b.HomeGoals, AwayGoals + b.AwayGoals}; }
    // Lifted until neither is below 0: the goal difference stays.
    MatchResult operator-(MatchResult b) const {
        const int home = HomeGoals - b.HomeGoals, away = AwayGoals - b.AwayGoals;
        const int lift = std::max({0, -home, -away});
        return {home + lift, away + lift};
    }
    MatchResult operator/(int parts) const { return {HomeGoals / parts, AwayGoals / parts}; }
};

}  // namespace kickvane
