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
    {"jugadaarea_0", {{{{{62, 0}, {42, 0}, {15, 0}}}, {{{65, 0}, {26, 0}, {6, 0}}}}}},
    {"jugadaarea_1", {{{{{84, 0}, {38, 0}, {15, 0}}}, {{{42, 0}, {21, 0}, {8, 0}}}}}},
    {"jugadaarea_2", {{{{{44, 0}, {18, 0}, {3, 0}}}, {{{29, 0}, {8, 0}, {1, 0}}}}}},
    {"jugadaarea_3", {{{{{40, 0}, {15, 0}, {2, 0}}}, {{{21, 0}, {8, 0}, {1, 0}}}}}},
    {"jugadacorner_1", {{{{{58, 90}, {35, 61}, {22, 42}}}, {{{46, 90}, {29, 61}, {17, 42}}}}}},
    {"jugadacorner_2", {{{{{40, 81}, {23, 54}, {16, 35}}}, {{{23, 81}, {15, 54}, {9, 35}}}}}},
    {"jugadapase_0", {{{{{87, 93}, {61, 73}, {25, 38}}}, {{{52, 93}, {28, 71}, {6, 38}}}}}},
    {"jugadapase_1", {{{{{90, 97}, {70, 88}, {34, 50}}}, {{{55, 97}, {37, 85}, {9, 48}}}}}},
    {"jugadapase_2", {{{{{59, 68}, {54, 70}, {19, 59}}}, {{{38, 68}, {29, 70}, {7, 59}}}}}},
    {"jugadapase_3", {{{{{67, 85}, {56, 73}, {25, 56}}}, {{{41, 85}, {20, 73}, {5, 55}}}}}},
    {"jugadapenalti", {{{{{100, 0}, {57, 0}, {22, 0}}}, {{{92, 0}, {41, 0}, {16, 0}}}}}},
    {"jugadatl_1", {{{{{91, 0}, {41, 0}, {11, 0}}}, {{{69, 0}, {24, 0}, {11, 0}}}}}},
    {"jugadatl_2", {{{{{43, 0}, {18, 0}, {2, 0}}}, {{{33, 0}, {9, 0}, {2, 0}}}}}},
    {"jugadatl_3", {{{{{12, 0}, {14, 0}, {5, 0}}}, {{{14, 0}, {14, 0}, {5, 0}}}}}},
    {"rondapenalti", {{{{{100, 0}, {50, 0}, {12, 0}}}, {{{84, 0}, {32, 0}, {7, 0}}}}}},
};

inline PlayOdds OddsAt(int level, const std::string& family, std::size_t skill) {
    const auto& [easy, hard] = OddsOfSwipes.at(family);
    const int way = std::clamp(level, LevelsOfOdds[0], LevelsOfOdds[1]) - LevelsOfOdds[0];
    const auto between = [way](int from, int to) {
        return from + (to - from) * way / (LevelsOfOdds[1] - LevelsOfOdds[0]);
    };
    return {between(easy[skill].goals, hard[skill].goals), between(easy[skill].arrive, hard[skill].arrive)};
}
