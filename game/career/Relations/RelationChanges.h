#pragma once

#include <array>

namespace kickvane {

struct MatchPerformance;

// What somebody thinks of him, and whether that can't grow any more.
struct RelationNow {
    float value = 50;
    bool full = false;
};

// What coach, team mates and fans make of a match, in whole numbers.
std::array<float, 3> RelationChanges(const MatchPerformance& match, float rating,
                                     const std::array<RelationNow, 3>& relations);

}  // namespace kickvane
