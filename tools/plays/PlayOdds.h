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
    {"jugadaarea_0", {{{{{70, 0}, {45, 0}, {13, 0}}}, {{{50, 0}, {29, 0}, {10, 0}}}, {{{52, 0}, {18, 0}, {4, 0}}}}}},
    {"jugadaarea_1", {{{{{78, 0}, {31, 0}, {12, 0}}}, {{{71, 0}, {27, 0}, {11, 0}}}, {{{34, 0}, {16, 0}, {5, 0}}}}}},
    {"jugadaarea_2", {{{{{49, 0}, {19, 0}, {4, 0}}}, {{{42, 0}, {11, 0}, {3, 0}}}, {{{17, 0}, {6, 0}, {2, 0}}}}}},
    {"jugadaarea_3", {{{{{53, 0}, {14, 0}, {3, 0}}}, {{{36, 0}, {15, 0}, {2, 0}}}, {{{15, 0}, {3, 0}, {1, 0}}}}}},
    {"jugadacorner_1",
     {{{{{50, 93}, {26, 73}, {15, 60}}}, {{{50, 82}, {26, 66}, {12, 53}}}, {{{47, 87}, {19, 45}, {10, 26}}}}}},
    {"jugadacorner_2",
     {{{{{20, 35}, {12, 38}, {9, 35}}}, {{{22, 38}, {10, 33}, {6, 31}}}, {{{28, 76}, {13, 37}, {6, 16}}}}}},
    {"jugadapase_0",
     {{{{{91, 93}, {70, 80}, {41, 61}}}, {{{88, 91}, {54, 67}, {32, 52}}}, {{{51, 90}, {25, 64}, {5, 35}}}}}},
    {"jugadapase_1",
     {{{{{96, 97}, {80, 94}, {43, 60}}}, {{{87, 91}, {69, 87}, {32, 51}}}, {{{52, 91}, {32, 82}, {9, 42}}}}}},
    {"jugadapase_2",
     {{{{{62, 68}, {60, 78}, {27, 65}}}, {{{56, 64}, {53, 71}, {24, 57}}}, {{{35, 64}, {24, 71}, {6, 52}}}}}},
    {"jugadapase_3",
     {{{{{70, 86}, {60, 76}, {36, 66}}}, {{{66, 85}, {56, 75}, {29, 65}}}, {{{38, 84}, {17, 72}, {4, 53}}}}}},
    {"jugadapenalti", {{{{{100, 0}, {56, 0}, {24, 0}}}, {{{98, 0}, {48, 0}, {23, 0}}}, {{{83, 0}, {33, 0}, {17, 0}}}}}},
    {"jugadatl_1", {{{{{95, 0}, {39, 0}, {10, 0}}}, {{{86, 0}, {34, 0}, {11, 0}}}, {{{64, 0}, {18, 0}, {8, 0}}}}}},
    {"jugadatl_2", {{{{{50, 0}, {24, 0}, {1, 0}}}, {{{34, 0}, {15, 0}, {2, 0}}}, {{{25, 0}, {3, 0}, {0, 0}}}}}},
    {"jugadatl_3", {{{{{15, 0}, {12, 0}, {7, 0}}}, {{{12, 0}, {12, 0}, {5, 0}}}, {{{15, 0}, {14, 0}, {6, 0}}}}}},
    {"rondapenalti", {{{{{100, 0}, {48, 0}, {11, 0}}}, {{{96, 0}, {40, 0}, {10, 0}}}, {{{74, 0}, {33, 0}, {7, 0}}}}}},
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
