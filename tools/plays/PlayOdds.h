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
     {{{{{91, 0}, {47, 0}, {19, 0}}},
       {{{78, 0}, {41, 0}, {17, 0}}},
       {{{41, 0}, {18, 0}, {11, 0}}},
       {{{94, 0}, {58, 0}, {24, 0}}}}}},
    {"jugadaarea_1",
     {{{{{86, 0}, {44, 0}, {15, 0}}},
       {{{76, 0}, {36, 0}, {14, 0}}},
       {{{46, 0}, {17, 0}, {6, 0}}},
       {{{82, 0}, {46, 0}, {15, 0}}}}}},
    {"jugadaarea_2",
     {{{{{70, 0}, {26, 0}, {7, 0}}},
       {{{56, 0}, {18, 0}, {6, 0}}},
       {{{31, 0}, {11, 0}, {4, 0}}},
       {{{61, 0}, {30, 0}, {9, 0}}}}}},
    {"jugadaarea_3",
     {{{{{55, 0}, {19, 0}, {5, 0}}},
       {{{42, 0}, {15, 0}, {4, 0}}},
       {{{22, 0}, {6, 0}, {3, 0}}},
       {{{49, 0}, {18, 0}, {5, 0}}}}}},
    {"jugadacorner_1",
     {{{{{58, 93}, {24, 75}, {13, 60}}},
       {{{50, 86}, {21, 73}, {12, 56}}},
       {{{37, 86}, {28, 71}, {20, 54}}},
       {{{44, 76}, {21, 47}, {7, 23}}}}}},
    {"jugadacorner_2",
     {{{{{28, 47}, {11, 43}, {3, 34}}},
       {{{29, 52}, {9, 40}, {2, 31}}},
       {{{22, 83}, {14, 61}, {15, 49}}},
       {{{22, 64}, {14, 37}, {6, 17}}}}}},
    {"jugadapase_0",
     {{{{{95, 95}, {83, 87}, {50, 68}}},
       {{{91, 92}, {73, 81}, {39, 62}}},
       {{{61, 91}, {42, 79}, {19, 55}}},
       {{{76, 91}, {58, 77}, {29, 53}}}}}},
    {"jugadapase_1",
     {{{{{96, 97}, {84, 92}, {56, 73}}},
       {{{92, 94}, {76, 85}, {46, 66}}},
       {{{69, 94}, {44, 83}, {19, 59}}},
       {{{86, 94}, {66, 82}, {27, 53}}}}}},
    {"jugadapase_2",
     {{{{{81, 82}, {75, 81}, {41, 61}}},
       {{{76, 79}, {60, 70}, {33, 53}}},
       {{{49, 78}, {35, 69}, {11, 51}}},
       {{{70, 79}, {52, 66}, {15, 44}}}}}},
    {"jugadapase_3",
     {{{{{84, 89}, {65, 77}, {35, 60}}},
       {{{76, 82}, {58, 74}, {29, 56}}},
       {{{50, 82}, {35, 74}, {10, 53}}},
       {{{70, 82}, {56, 74}, {18, 47}}}}}},
    {"jugadapenalti",
     {{{{{100, 0}, {61, 0}, {18, 0}}},
       {{{96, 0}, {45, 0}, {16, 0}}},
       {{{57, 0}, {24, 0}, {7, 0}}},
       {{{68, 0}, {26, 0}, {7, 0}}}}}},
    {"jugadatl_1",
     {{{{{82, 0}, {36, 0}, {9, 0}}},
       {{{72, 0}, {29, 0}, {8, 0}}},
       {{{55, 0}, {23, 0}, {5, 0}}},
       {{{84, 0}, {42, 0}, {11, 0}}}}}},
    {"jugadatl_2",
     {{{{{48, 0}, {18, 0}, {6, 0}}},
       {{{42, 0}, {15, 0}, {4, 0}}},
       {{{34, 0}, {7, 0}, {2, 0}}},
       {{{51, 0}, {19, 0}, {5, 0}}}}}},
    {"jugadatl_3",
     {{{{{21, 0}, {12, 0}, {6, 0}}},
       {{{17, 0}, {9, 0}, {5, 0}}},
       {{{16, 0}, {7, 0}, {3, 0}}},
       {{{15, 0}, {8, 0}, {3, 0}}}}}},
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
