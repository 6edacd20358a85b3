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
    {"jugadaarea_0", {{{{{60, 0}, {42, 0}, {15, 0}}}, {{{54, 0}, {26, 0}, {6, 0}}}}}},
    {"jugadaarea_1", {{{{{77, 0}, {38, 0}, {15, 0}}}, {{{41, 0}, {21, 0}, {8, 0}}}}}},
    {"jugadaarea_2", {{{{{36, 0}, {18, 0}, {3, 0}}}, {{{21, 0}, {8, 0}, {1, 0}}}}}},
    {"jugadaarea_3", {{{{{37, 0}, {15, 0}, {2, 0}}}, {{{20, 0}, {8, 0}, {1, 0}}}}}},
    {"jugadacorner_1", {{{{{51, 84}, {30, 59}, {22, 42}}}, {{{40, 85}, {23, 59}, {17, 42}}}}}},
    {"jugadacorner_2", {{{{{29, 71}, {19, 57}, {13, 37}}}, {{{18, 71}, {14, 57}, {9, 37}}}}}},
    {"jugadapase_0", {{{{{82, 93}, {59, 75}, {23, 38}}}, {{{47, 90}, {30, 73}, {5, 38}}}}}},
    {"jugadapase_1", {{{{{84, 96}, {70, 88}, {34, 50}}}, {{{49, 96}, {36, 85}, {9, 48}}}}}},
    {"jugadapase_2", {{{{{59, 72}, {54, 70}, {19, 59}}}, {{{29, 72}, {29, 70}, {7, 59}}}}}},
    {"jugadapase_3", {{{{{64, 81}, {56, 75}, {25, 56}}}, {{{32, 81}, {22, 75}, {5, 55}}}}}},
    {"jugadapenalti", {{{{{90, 0}, {57, 0}, {22, 0}}}, {{{77, 0}, {41, 0}, {16, 0}}}}}},
    {"jugadatl_1", {{{{{85, 0}, {41, 0}, {11, 0}}}, {{{62, 0}, {24, 0}, {11, 0}}}}}},
    {"jugadatl_2", {{{{{42, 0}, {18, 0}, {2, 0}}}, {{{31, 0}, {9, 0}, {2, 0}}}}}},
    {"jugadatl_3", {{{{{18, 0}, {14, 0}, {5, 0}}}, {{{18, 0}, {14, 0}, {5, 0}}}}}},
    {"rondapenalti", {{{{{91, 0}, {50, 0}, {12, 0}}}, {{{67, 0}, {32, 0}, {7, 0}}}}}},
};

inline PlayOdds OddsAt(int level, const std::string& family, std::size_t skill) {
    const auto& [easy, hard] = OddsOfSwipes.at(family);
    const int way = std::clamp(level, LevelsOfOdds[0], LevelsOfOdds[1]) - LevelsOfOdds[0];
    const auto between = [way](int from, int to) {
        return from + (to - from) * way / (LevelsOfOdds[1] - LevelsOfOdds[0]);
    };
    return {between(easy[skill].goals, hard[skill].goals), between(easy[skill].arrive, hard[skill].arrive)};
}
