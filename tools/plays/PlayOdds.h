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
    {"jugadaarea_0", {{{{{93, 0}, {45, 0}, {13, 0}}}, {{{76, 0}, {35, 0}, {10, 0}}}, {{{32, 0}, {15, 0}, {9, 0}}}}}},
    {"jugadaarea_1", {{{{{83, 0}, {39, 0}, {9, 0}}}, {{{69, 0}, {31, 0}, {6, 0}}}, {{{32, 0}, {12, 0}, {6, 0}}}}}},
    {"jugadaarea_2", {{{{{59, 0}, {19, 0}, {4, 0}}}, {{{57, 0}, {13, 0}, {3, 0}}}, {{{20, 0}, {6, 0}, {2, 0}}}}}},
    {"jugadaarea_3", {{{{{60, 0}, {24, 0}, {3, 0}}}, {{{42, 0}, {14, 0}, {1, 0}}}, {{{14, 0}, {5, 0}, {1, 0}}}}}},
    {"jugadacorner_1",
     {{{{{52, 94}, {29, 75}, {20, 60}}}, {{{46, 82}, {27, 68}, {14, 52}}}, {{{44, 84}, {17, 47}, {8, 27}}}}}},
    {"jugadacorner_2",
     {{{{{25, 40}, {11, 37}, {9, 36}}}, {{{23, 41}, {10, 36}, {7, 31}}}, {{{26, 75}, {13, 40}, {4, 16}}}}}},
    {"jugadapase_0",
     {{{{{100, 100}, {81, 84}, {43, 59}}}, {{{90, 90}, {61, 67}, {37, 54}}}, {{{53, 90}, {29, 65}, {10, 45}}}}}},
    {"jugadapase_1",
     {{{{{96, 97}, {84, 94}, {44, 61}}}, {{{91, 95}, {74, 89}, {35, 50}}}, {{{61, 95}, {35, 87}, {9, 44}}}}}},
    {"jugadapase_2",
     {{{{{80, 81}, {70, 75}, {32, 65}}}, {{{79, 81}, {57, 69}, {27, 58}}}, {{{49, 81}, {28, 67}, {8, 54}}}}}},
    {"jugadapase_3",
     {{{{{82, 88}, {68, 79}, {38, 67}}}, {{{72, 82}, {61, 76}, {23, 58}}}, {{{43, 80}, {19, 72}, {5, 53}}}}}},
    {"jugadapenalti", {{{{{100, 0}, {54, 0}, {24, 0}}}, {{{97, 0}, {47, 0}, {22, 0}}}, {{{69, 0}, {24, 0}, {14, 0}}}}}},
    {"jugadatl_1", {{{{{90, 0}, {36, 0}, {9, 0}}}, {{{86, 0}, {30, 0}, {7, 0}}}, {{{62, 0}, {17, 0}, {6, 0}}}}}},
    {"jugadatl_2", {{{{{49, 0}, {21, 0}, {1, 0}}}, {{{48, 0}, {19, 0}, {1, 0}}}, {{{33, 0}, {6, 0}, {1, 0}}}}}},
    {"jugadatl_3", {{{{{23, 0}, {15, 0}, {6, 0}}}, {{{20, 0}, {14, 0}, {6, 0}}}, {{{20, 0}, {12, 0}, {6, 0}}}}}},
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
