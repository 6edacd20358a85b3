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
    {"jugadaarea_0", {{{{{90, 0}, {43, 0}, {12, 0}}}, {{{65, 0}, {33, 0}, {8, 0}}}, {{{45, 0}, {14, 0}, {3, 0}}}}}},
    {"jugadaarea_1", {{{{{89, 0}, {39, 0}, {11, 0}}}, {{{74, 0}, {30, 0}, {8, 0}}}, {{{44, 0}, {19, 0}, {9, 0}}}}}},
    {"jugadaarea_2", {{{{{55, 0}, {21, 0}, {3, 0}}}, {{{54, 0}, {17, 0}, {3, 0}}}, {{{33, 0}, {9, 0}, {3, 0}}}}}},
    {"jugadaarea_3", {{{{{61, 0}, {26, 0}, {2, 0}}}, {{{41, 0}, {16, 0}, {0, 0}}}, {{{15, 0}, {3, 0}, {1, 0}}}}}},
    {"jugadacorner_1",
     {{{{{52, 94}, {28, 75}, {18, 60}}}, {{{46, 82}, {26, 66}, {13, 52}}}, {{{43, 83}, {19, 47}, {8, 27}}}}}},
    {"jugadacorner_2",
     {{{{{26, 41}, {12, 37}, {9, 36}}}, {{{23, 41}, {10, 36}, {7, 31}}}, {{{29, 75}, {13, 40}, {6, 16}}}}}},
    {"jugadapase_0",
     {{{{{90, 90}, {76, 80}, {41, 60}}}, {{{88, 88}, {62, 68}, {32, 51}}}, {{{50, 88}, {21, 65}, {6, 34}}}}}},
    {"jugadapase_1",
     {{{{{96, 97}, {84, 94}, {44, 60}}}, {{{91, 95}, {75, 89}, {34, 49}}}, {{{61, 95}, {35, 87}, {9, 43}}}}}},
    {"jugadapase_2",
     {{{{{80, 81}, {70, 75}, {31, 65}}}, {{{79, 81}, {58, 69}, {27, 58}}}, {{{48, 81}, {26, 67}, {7, 54}}}}}},
    {"jugadapase_3",
     {{{{{82, 88}, {68, 78}, {40, 69}}}, {{{72, 82}, {61, 75}, {23, 60}}}, {{{43, 80}, {20, 70}, {5, 52}}}}}},
    {"jugadapenalti", {{{{{100, 0}, {58, 0}, {25, 0}}}, {{{98, 0}, {50, 0}, {24, 0}}}, {{{83, 0}, {33, 0}, {18, 0}}}}}},
    {"jugadatl_1", {{{{{89, 0}, {32, 0}, {6, 0}}}, {{{83, 0}, {26, 0}, {5, 0}}}, {{{54, 0}, {9, 0}, {4, 0}}}}}},
    {"jugadatl_2", {{{{{48, 0}, {20, 0}, {1, 0}}}, {{{50, 0}, {17, 0}, {1, 0}}}, {{{30, 0}, {4, 0}, {0, 0}}}}}},
    {"jugadatl_3", {{{{{24, 0}, {14, 0}, {7, 0}}}, {{{21, 0}, {13, 0}, {8, 0}}}, {{{19, 0}, {13, 0}, {7, 0}}}}}},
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
