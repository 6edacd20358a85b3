#pragma once

#include <algorithm>
#include <array>
#include <map>
#include <string>

struct PlayOdds {
    int goals;
    int arrive;  // reach a teammate, the goals among them; 0 where he shoots himself
};

// How good, fair and bad swipes end the plays of a family, of 100: first at level 5, then at level 20.
// `tools/plays/run odds` measures them again and tells where they differ.
constexpr std::array LevelsOfOdds{5, 20};
inline const std::map<std::string, std::array<std::array<PlayOdds, 3>, LevelsOfOdds.size()>> OddsOfSwipes{
    {"jugadaarea_0", {{{{{64, 0}, {50, 0}, {16, 0}}}, {{{58, 0}, {28, 0}, {8, 0}}}}}},
    {"jugadaarea_1", {{{{{75, 0}, {38, 0}, {13, 0}}}, {{{41, 0}, {22, 0}, {8, 0}}}}}},
    {"jugadaarea_2", {{{{{36, 0}, {18, 0}, {3, 0}}}, {{{18, 0}, {8, 0}, {4, 0}}}}}},
    {"jugadaarea_3", {{{{{36, 0}, {17, 0}, {5, 0}}}, {{{23, 0}, {11, 0}, {2, 0}}}}}},
    {"jugadacorner_1", {{{{{13, 37}, {11, 26}, {9, 16}}}, {{{10, 61}, {8, 46}, {7, 28}}}}}},
    {"jugadacorner_2", {{{{{14, 33}, {7, 18}, {8, 13}}}, {{{10, 32}, {8, 28}, {7, 19}}}}}},
    {"jugadapase_0", {{{{{80, 92}, {57, 75}, {23, 37}}}, {{{40, 91}, {29, 72}, {5, 36}}}}}},
    {"jugadapase_1", {{{{{85, 96}, {70, 88}, {36, 49}}}, {{{49, 96}, {35, 87}, {12, 47}}}}}},
    {"jugadapase_2", {{{{{58, 71}, {57, 71}, {20, 61}}}, {{{40, 71}, {38, 71}, {6, 61}}}}}},
    {"jugadapase_3", {{{{{65, 84}, {51, 71}, {25, 55}}}, {{{46, 84}, {30, 70}, {7, 54}}}}}},
    {"jugadapenalti", {{{{{97, 0}, {82, 0}, {37, 0}}}, {{{83, 0}, {64, 0}, {27, 0}}}}}},
    {"jugadatl_1", {{{{{84, 0}, {45, 0}, {10, 0}}}, {{{61, 0}, {26, 0}, {9, 0}}}}}},
    {"jugadatl_2", {{{{{42, 0}, {18, 0}, {2, 0}}}, {{{32, 0}, {10, 0}, {0, 0}}}}}},
    {"jugadatl_3", {{{{{21, 0}, {14, 0}, {6, 0}}}, {{{20, 0}, {14, 0}, {6, 0}}}}}},
    {"rondapenalti", {{{{{91, 0}, {50, 0}, {12, 0}}}, {{{69, 0}, {33, 0}, {7, 0}}}}}},
};

inline PlayOdds OddsAt(int level, const std::string& family, std::size_t skill) {
    const auto& [easy, hard] = OddsOfSwipes.at(family);
    const int way = std::clamp(level, LevelsOfOdds[0], LevelsOfOdds[1]) - LevelsOfOdds[0];
    const auto between = [way](int from, int to) {
        return from + (to - from) * way / (LevelsOfOdds[1] - LevelsOfOdds[0]);
    };
    return {between(easy[skill].goals, hard[skill].goals), between(easy[skill].arrive, hard[skill].arrive)};
}
