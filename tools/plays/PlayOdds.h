#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <string>

struct PlayOdds {
    int goals;
    int arrive;  // reach a teammate, the goals among them; 0 where he shoots himself
};

// How good, fair and bad swipes end the plays of a family, of 100: first those of a beginner against a weak side, then
// against a strong one, then at level 20 against such a side, with a beginner's skills and with the best.
// `tools/plays/run odds` measures them again and tells where they differ.
struct Rivalry {
    int level;
    float rival;   // strength
    float skills;  // his, for such a play
};
constexpr std::array MeasuredRivalries{Rivalry{1, 40, 5}, Rivalry{1, 90, 5}, Rivalry{20, 90, 25}, Rivalry{20, 90, 75}};
inline const std::map<std::string, std::array<std::array<PlayOdds, 3>, MeasuredRivalries.size()>> OddsOfSwipes{
    {"jugadaarea_0",
     {{{{{92, 0}, {45, 0}, {16, 0}}},
       {{{75, 0}, {40, 0}, {11, 0}}},
       {{{43, 0}, {18, 0}, {8, 0}}},
       {{{86, 0}, {47, 0}, {20, 0}}}}}},
    {"jugadaarea_1",
     {{{{{84, 0}, {43, 0}, {14, 0}}},
       {{{73, 0}, {35, 0}, {14, 0}}},
       {{{48, 0}, {17, 0}, {7, 0}}},
       {{{82, 0}, {38, 0}, {12, 0}}}}}},
    {"jugadaarea_2",
     {{{{{70, 0}, {26, 0}, {6, 0}}},
       {{{56, 0}, {18, 0}, {5, 0}}},
       {{{28, 0}, {11, 0}, {2, 0}}},
       {{{51, 0}, {22, 0}, {4, 0}}}}}},
    {"jugadaarea_3",
     {{{{{58, 0}, {20, 0}, {5, 0}}},
       {{{42, 0}, {15, 0}, {3, 0}}},
       {{{17, 0}, {3, 0}, {1, 0}}},
       {{{45, 0}, {14, 0}, {5, 0}}}}}},
    {"jugadacorner_1",
     {{{{{60, 94}, {25, 75}, {13, 59}}},
       {{{52, 85}, {24, 74}, {12, 56}}},
       {{{35, 85}, {27, 69}, {21, 55}}},
       {{{38, 75}, {17, 49}, {5, 24}}}}}},
    {"jugadacorner_2",
     {{{{{29, 47}, {11, 42}, {3, 36}}},
       {{{30, 53}, {9, 44}, {2, 34}}},
       {{{21, 81}, {15, 63}, {15, 53}}},
       {{{19, 63}, {13, 39}, {7, 19}}}}}},
    {"jugadapase_0",
     {{{{{93, 93}, {84, 88}, {47, 67}}},
       {{{90, 90}, {75, 82}, {41, 64}}},
       {{{58, 90}, {42, 80}, {17, 57}}},
       {{{67, 88}, {53, 77}, {23, 52}}}}}},
    {"jugadapase_1",
     {{{{{95, 95}, {84, 90}, {52, 74}}},
       {{{92, 94}, {74, 84}, {44, 65}}},
       {{{66, 94}, {37, 82}, {20, 57}}},
       {{{84, 94}, {57, 80}, {24, 52}}}}}},
    {"jugadapase_2",
     {{{{{75, 76}, {74, 78}, {40, 60}}},
       {{{72, 73}, {57, 66}, {30, 50}}},
       {{{41, 73}, {33, 65}, {8, 47}}},
       {{{63, 73}, {47, 62}, {10, 43}}}}}},
    {"jugadapase_3",
     {{{{{84, 89}, {66, 79}, {33, 58}}},
       {{{78, 82}, {58, 76}, {26, 54}}},
       {{{47, 82}, {30, 76}, {6, 50}}},
       {{{67, 82}, {56, 76}, {16, 42}}}}}},
    {"jugadapenalti",
     {{{{{100, 0}, {61, 0}, {18, 0}}},
       {{{96, 0}, {45, 0}, {16, 0}}},
       {{{57, 0}, {24, 0}, {7, 0}}},
       {{{68, 0}, {26, 0}, {7, 0}}}}}},
    {"jugadatl_1",
     {{{{{79, 0}, {34, 0}, {9, 0}}},
       {{{70, 0}, {26, 0}, {9, 0}}},
       {{{53, 0}, {21, 0}, {5, 0}}},
       {{{78, 0}, {33, 0}, {8, 0}}}}}},
    {"jugadatl_2",
     {{{{{47, 0}, {16, 0}, {4, 0}}},
       {{{40, 0}, {15, 0}, {3, 0}}},
       {{{32, 0}, {5, 0}, {2, 0}}},
       {{{47, 0}, {13, 0}, {4, 0}}}}}},
    {"jugadatl_3",
     {{{{{19, 0}, {9, 0}, {6, 0}}},
       {{{17, 0}, {7, 0}, {5, 0}}},
       {{{15, 0}, {8, 0}, {3, 0}}},
       {{{16, 0}, {10, 0}, {4, 0}}}}}},
    {"rondapenalti",
     {{{{{100, 0}, {52, 0}, {10, 0}}},
       {{{92, 0}, {40, 0}, {8, 0}}},
       {{{47, 0}, {22, 0}, {2, 0}}},
       {{{56, 0}, {25, 0}, {6, 0}}}}}},
};

// Between what was measured, as if each step of strength, level or skill changed as much. Up to level 5 keepers are as
// at the first.
inline PlayOdds OddsAt(Rivalry now, const std::string& family, std::size_t swipes) {
    const auto& [easy, strong, hard, mastered] = OddsOfSwipes.at(family);
    const auto wayFrom = [](float value, float from, float to) {
        return (std::clamp(value, from, to) - from) / (to - from);
    };
    const auto& [weakest, strongest, unskilled, skilled] = MeasuredRivalries;
    constexpr float LastEasyLevel = 5;
    const float rival = wayFrom(now.rival, weakest.rival, strongest.rival),
                level = wayFrom(static_cast<float>(now.level), LastEasyLevel, static_cast<float>(skilled.level)),
                skill = wayFrom(now.skills, unskilled.skills, skilled.skills);
    const auto between = [&](int PlayOdds::* part) {
        const auto at = [&](const auto& odds) { return static_cast<float>(odds[swipes].*part); };
        const float atLast = std::lerp(at(hard), at(mastered), skill);
        const float odds = at(easy) + rival * (at(strong) - at(easy)) + level * (atLast - at(strong));
        return std::clamp(static_cast<int>(odds), 0, 100);
    };
    return {between(&PlayOdds::goals), between(&PlayOdds::arrive)};
}
