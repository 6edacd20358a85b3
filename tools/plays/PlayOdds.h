#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <stdexcept>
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
       {{{41, 0}, {19, 0}, {11, 0}}},
       {{{96, 0}, {58, 0}, {24, 0}}}}}},
    {"jugadaarea_1",
     {{{{{86, 0}, {44, 0}, {15, 0}}},
       {{{76, 0}, {36, 0}, {14, 0}}},
       {{{46, 0}, {17, 0}, {6, 0}}},
       {{{84, 0}, {47, 0}, {16, 0}}}}}},
    {"jugadaarea_2",
     {{{{{70, 0}, {26, 0}, {7, 0}}},
       {{{56, 0}, {18, 0}, {6, 0}}},
       {{{31, 0}, {11, 0}, {4, 0}}},
       {{{66, 0}, {32, 0}, {8, 0}}}}}},
    {"jugadaarea_3",
     {{{{{55, 0}, {19, 0}, {5, 0}}},
       {{{42, 0}, {15, 0}, {4, 0}}},
       {{{23, 0}, {6, 0}, {3, 0}}},
       {{{54, 0}, {21, 0}, {7, 0}}}}}},
    {"jugadacorner_1",
     {{{{{57, 93}, {24, 75}, {13, 60}}},
       {{{50, 86}, {21, 73}, {12, 56}}},
       {{{38, 88}, {29, 70}, {21, 54}}},
       {{{45, 78}, {23, 49}, {10, 27}}}}}},
    {"jugadacorner_2",
     {{{{{28, 47}, {11, 43}, {3, 34}}},
       {{{29, 52}, {9, 40}, {2, 31}}},
       {{{23, 84}, {14, 61}, {15, 49}}},
       {{{23, 66}, {15, 39}, {12, 24}}}}}},
    {"jugadapase_0",
     {{{{{95, 95}, {83, 87}, {50, 68}}},
       {{{91, 92}, {73, 81}, {39, 62}}},
       {{{61, 91}, {41, 79}, {19, 55}}},
       {{{81, 94}, {64, 84}, {31, 59}}}}}},
    {"jugadapase_1",
     {{{{{96, 97}, {84, 92}, {56, 73}}},
       {{{92, 94}, {76, 85}, {46, 66}}},
       {{{70, 94}, {46, 84}, {18, 59}}},
       {{{90, 97}, {73, 88}, {31, 60}}}}}},
    {"jugadapase_2",
     {{{{{81, 82}, {75, 81}, {41, 61}}},
       {{{76, 79}, {61, 70}, {33, 53}}},
       {{{50, 78}, {35, 70}, {10, 53}}},
       {{{74, 82}, {62, 75}, {18, 50}}}}}},
    {"jugadapase_3",
     {{{{{84, 90}, {66, 79}, {33, 55}}},
       {{{78, 84}, {52, 71}, {20, 50}}},
       {{{53, 84}, {35, 77}, {5, 45}}},
       {{{76, 86}, {61, 80}, {15, 44}}}}}},
    {"jugadapenalti",
     {{{{{100, 0}, {61, 0}, {18, 0}}},
       {{{96, 0}, {45, 0}, {16, 0}}},
       {{{57, 0}, {24, 0}, {7, 0}}},
       {{{68, 0}, {26, 0}, {7, 0}}}}}},
    {"jugadatl_1",
     {{{{{82, 0}, {36, 0}, {9, 0}}},
       {{{72, 0}, {29, 0}, {8, 0}}},
       {{{55, 0}, {23, 0}, {5, 0}}},
       {{{85, 0}, {42, 0}, {10, 0}}}}}},
    {"jugadatl_2",
     {{{{{48, 0}, {18, 0}, {6, 0}}},
       {{{42, 0}, {15, 0}, {4, 0}}},
       {{{33, 0}, {7, 0}, {2, 0}}},
       {{{52, 0}, {20, 0}, {5, 0}}}}}},
    {"jugadatl_3",
     {{{{{21, 0}, {12, 0}, {6, 0}}},
       {{{18, 0}, {9, 0}, {6, 0}}},
       {{{14, 0}, {7, 0}, {3, 0}}},
       {{{19, 0}, {10, 0}, {4, 0}}}}}},
    {"rondapenalti",
     {{{{{100, 0}, {52, 0}, {10, 0}}},
       {{{92, 0}, {40, 0}, {8, 0}}},
       {{{47, 0}, {22, 0}, {2, 0}}},
       {{{56, 0}, {25, 0}, {6, 0}}}}}},
};

// Between what was measured, as if each step of strength, level or skill changed as much. Up to level 5 keepers are as
// at the first.
inline PlayOdds OddsAt(Rivalry now, const std::string& family, std::size_t swipes) {
    const auto measured = OddsOfSwipes.find(family);
    if (measured == OddsOfSwipes.end())
        throw std::out_of_range("PlayOdds.h lacks " + family + ": `tools/plays/run odds " + family +
                                "` prints its row");
    const auto& [easy, strong, hard, mastered] = measured->second;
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
