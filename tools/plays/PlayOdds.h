#pragma once

#include <algorithm>
#include <array>
#include <map>
#include <string>

struct PlayOdds {
    int goals;
    int arrive;  // reach a teammate, the goals among them; 0 where he shoots himself
};

// How good, fair and bad swipes end the plays of a family, of 100: first those of a beginner against a weak side, then
// against a strong one, then at level 20 against such a side.
// `tools/plays/run odds` measures them again and tells where they differ.
struct Rivalry {
    int level;
    float rival;  // strength
};
constexpr std::array MeasuredRivalries{Rivalry{1, 40}, Rivalry{1, 90}, Rivalry{20, 90}};
inline const std::map<std::string, std::array<std::array<PlayOdds, 3>, MeasuredRivalries.size()>> OddsOfSwipes{
    {"jugadaarea_0", {{{{{90, 0}, {47, 0}, {22, 0}}}, {{{80, 0}, {41, 0}, {21, 0}}}, {{{39, 0}, {15, 0}, {12, 0}}}}}},
    {"jugadaarea_1", {{{{{90, 0}, {42, 0}, {10, 0}}}, {{{77, 0}, {36, 0}, {10, 0}}}, {{{35, 0}, {16, 0}, {2, 0}}}}}},
    {"jugadaarea_2", {{{{{64, 0}, {24, 0}, {6, 0}}}, {{{53, 0}, {17, 0}, {6, 0}}}, {{{29, 0}, {12, 0}, {4, 0}}}}}},
    {"jugadaarea_3", {{{{{54, 0}, {20, 0}, {6, 0}}}, {{{44, 0}, {15, 0}, {4, 0}}}, {{{15, 0}, {6, 0}, {3, 0}}}}}},
    {"jugadacorner_1",
     {{{{{56, 92}, {32, 80}, {13, 60}}}, {{{52, 87}, {27, 75}, {11, 57}}}, {{{35, 77}, {17, 51}, {6, 22}}}}}},
    {"jugadacorner_2",
     {{{{{29, 49}, {10, 40}, {3, 33}}}, {{{32, 56}, {10, 43}, {3, 36}}}, {{{20, 66}, {13, 39}, {4, 22}}}}}},
    {"jugadapase_0",
     {{{{{91, 91}, {86, 90}, {51, 71}}}, {{{86, 86}, {75, 82}, {41, 64}}}, {{{51, 86}, {35, 78}, {14, 52}}}}}},
    {"jugadapase_1",
     {{{{{92, 92}, {85, 92}, {59, 75}}}, {{{85, 87}, {74, 83}, {46, 64}}}, {{{56, 92}, {36, 82}, {14, 54}}}}}},
    {"jugadapase_2",
     {{{{{77, 80}, {71, 77}, {35, 57}}}, {{{72, 75}, {56, 64}, {31, 51}}}, {{{37, 74}, {23, 58}, {5, 41}}}}}},
    {"jugadapase_3",
     {{{{{80, 86}, {61, 75}, {39, 59}}}, {{{72, 79}, {53, 71}, {30, 54}}}, {{{45, 80}, {25, 71}, {4, 46}}}}}},
    {"jugadapenalti", {{{{{100, 0}, {60, 0}, {19, 0}}}, {{{96, 0}, {44, 0}, {17, 0}}}, {{{70, 0}, {22, 0}, {8, 0}}}}}},
    {"jugadatl_1", {{{{{81, 0}, {36, 0}, {7, 0}}}, {{{72, 0}, {28, 0}, {7, 0}}}, {{{55, 0}, {18, 0}, {3, 0}}}}}},
    {"jugadatl_2", {{{{{48, 0}, {21, 0}, {4, 0}}}, {{{43, 0}, {14, 0}, {4, 0}}}, {{{31, 0}, {8, 0}, {1, 0}}}}}},
    {"jugadatl_3", {{{{{20, 0}, {13, 0}, {5, 0}}}, {{{16, 0}, {12, 0}, {5, 0}}}, {{{20, 0}, {13, 0}, {2, 0}}}}}},
    {"rondapenalti", {{{{{100, 0}, {52, 0}, {11, 0}}}, {{{92, 0}, {40, 0}, {9, 0}}}, {{{60, 0}, {22, 0}, {7, 0}}}}}},
};

// Between what was measured, as if each step of level or strength changed as much.
inline PlayOdds OddsAt(Rivalry now, const std::string& family, std::size_t skill) {
    const auto& [easy, strong, hard] = OddsOfSwipes.at(family);
    const auto wayFrom = [](float value, float from, float to) {
        return (std::clamp(value, from, to) - from) / (to - from);
    };
    constexpr Rivalry Weak = MeasuredRivalries[0], Last = MeasuredRivalries[2];
    const float rival = wayFrom(now.rival, Weak.rival, Last.rival),
                level = wayFrom(static_cast<float>(now.level), Weak.level, Last.level);
    const auto between = [&](int PlayOdds::* part) {
        const int atFirst = easy[skill].*part, then = strong[skill].*part, atLast = hard[skill].*part;
        const float odds = static_cast<float>(atFirst) + rival * static_cast<float>(then - atFirst) +
                           level * static_cast<float>(atLast - then);
        return std::clamp(static_cast<int>(odds), 0, 100);
    };
    return {between(&PlayOdds::goals), between(&PlayOdds::arrive)};
}
