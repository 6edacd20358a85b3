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
    {"jugadaarea_0", {{{{{62, 0}, {42, 0}, {15, 0}}}, {{{61, 0}, {26, 0}, {6, 0}}}}}},
    {"jugadaarea_1", {{{{{81, 0}, {38, 0}, {15, 0}}}, {{{40, 0}, {21, 0}, {8, 0}}}}}},
    {"jugadaarea_2", {{{{{40, 0}, {18, 0}, {3, 0}}}, {{{26, 0}, {8, 0}, {1, 0}}}}}},
    {"jugadaarea_3", {{{{{42, 0}, {15, 0}, {2, 0}}}, {{{21, 0}, {8, 0}, {1, 0}}}}}},
    {"jugadacorner_1", {{{{{48, 89}, {32, 64}, {22, 43}}}, {{{42, 89}, {25, 64}, {17, 43}}}}}},
    {"jugadacorner_2", {{{{{34, 78}, {19, 54}, {13, 37}}}, {{{20, 78}, {14, 54}, {7, 37}}}}}},
    {"jugadapase_0", {{{{{85, 93}, {61, 73}, {25, 38}}}, {{{50, 93}, {28, 71}, {6, 38}}}}}},
    {"jugadapase_1", {{{{{84, 97}, {70, 88}, {34, 50}}}, {{{56, 97}, {37, 85}, {9, 48}}}}}},
    {"jugadapase_2", {{{{{59, 69}, {54, 70}, {19, 59}}}, {{{38, 69}, {29, 70}, {7, 59}}}}}},
    {"jugadapase_3", {{{{{65, 85}, {56, 73}, {25, 56}}}, {{{39, 85}, {20, 73}, {5, 55}}}}}},
    {"jugadapenalti", {{{{{98, 0}, {57, 0}, {22, 0}}}, {{{86, 0}, {41, 0}, {16, 0}}}}}},
    {"jugadatl_1", {{{{{90, 0}, {41, 0}, {11, 0}}}, {{{65, 0}, {24, 0}, {11, 0}}}}}},
    {"jugadatl_2", {{{{{42, 0}, {18, 0}, {2, 0}}}, {{{33, 0}, {9, 0}, {2, 0}}}}}},
    {"jugadatl_3", {{{{{20, 0}, {14, 0}, {5, 0}}}, {{{20, 0}, {14, 0}, {5, 0}}}}}},
    {"rondapenalti", {{{{{100, 0}, {50, 0}, {12, 0}}}, {{{77, 0}, {32, 0}, {7, 0}}}}}},
};

inline PlayOdds OddsAt(int level, const std::string& family, std::size_t skill) {
    const auto& [easy, hard] = OddsOfSwipes.at(family);
    const int way = std::clamp(level, LevelsOfOdds[0], LevelsOfOdds[1]) - LevelsOfOdds[0];
    const auto between = [way](int from, int to) {
        return from + (to - from) * way / (LevelsOfOdds[1] - LevelsOfOdds[0]);
    };
    return {between(easy[skill].goals, hard[skill].goals), between(easy[skill].arrive, hard[skill].arrive)};
}
