#include "game/career/World/Scores.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"

namespace kickvane {

using engine::Random;

float Scores::GetRatio(float a, float b) {
    if (a == 0) a = 0.001F;
    if (b == 0) b = 0.001F;
    return std::clamp(a >= b ? 1 - b / a : a / b - 1, -1.0F, 1.0F);
}

int Scores::Rounded(float value) { return static_cast<int>(std::nearbyint(static_cast<double>(value))); }

std::pair<int, int> Scores::DecisiveScore(int winner, float difference) {
    const int loser = Rounded(static_cast<float>(winner) - difference);
    if (winner == loser) return {winner + 1, loser};
    return winner > loser ? std::pair{winner, loser} : std::pair{loser, loser - 1};
}

std::array<int, 2> Scores::CalculateResult(float team1Power, float team2Power) {
    const float ratio = GetRatio(team1Power, team2Power);
    const float difference = Required().curveGoalsDiff.At(std::abs(ratio));

    const int expected = Random::Int(1, Rounded(difference * 1.25F));
    const auto [most, least] = DecisiveScore(expected + Random::Int(0, 2), difference);

    const auto draw = [&] {
        const int goals = Random::Int(1, Rounded(difference));
        return std::array{goals, goals};
    };
    // Luck helps the weaker side: {weaker, stronger}.
    const auto surprise = [&]() -> std::array<int, 2> {
        const float luck = Random::Real(0, 100);
        if (luck < 50) return draw();
        if (luck <= 65) return {0, Random::Int(1, 3)};
        return {Random::Int(2, most), 1};
    };
    const auto decide = [&]() -> std::array<int, 2> {
        const float chance = ratio * 50 + 50;  // of team 1
        if (chance > 43 && chance < 55 && Random::Real(0, 100) > 75) return draw();
        const bool lucky = Random::Real(0, 100) < chance;
        if (lucky && chance >= 50) return {most, least};
        if (!lucky && chance <= 50) return {least, most};
        const auto [weaker, stronger] = surprise();
        return lucky ? std::array{weaker, stronger} : std::array{stronger, weaker};
    };
    std::array<int, 2> goals = decide();
    for (int& side : goals) side = std::clamp(side, 0, 6);
    return goals;
}

}  // namespace kickvane
