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
     {{{{{91, 0}, {47, 0}, {21, 0}}},
       {{{80, 0}, {41, 0}, {20, 0}}},
       {{{55, 0}, {23, 0}, {13, 0}}},
       {{{94, 0}, {53, 0}, {23, 0}}}}}},
    {"jugadaarea_1",
     {{{{{86, 0}, {44, 0}, {17, 0}}},
       {{{77, 0}, {37, 0}, {13, 0}}},
       {{{57, 0}, {23, 0}, {7, 0}}},
       {{{81, 0}, {46, 0}, {14, 0}}}}}},
    {"jugadaarea_2",
     {{{{{72, 0}, {26, 0}, {8, 0}}},
       {{{58, 0}, {19, 0}, {6, 0}}},
       {{{37, 0}, {12, 0}, {4, 0}}},
       {{{62, 0}, {29, 0}, {7, 0}}}}}},
    {"jugadaarea_3",
     {{{{{54, 0}, {20, 0}, {5, 0}}},
       {{{42, 0}, {15, 0}, {4, 0}}},
       {{{23, 0}, {7, 0}, {2, 0}}},
       {{{47, 0}, {18, 0}, {5, 0}}}}}},
    {"jugadacorner_1",
     {{{{{57, 93}, {22, 75}, {13, 61}}},
       {{{50, 86}, {18, 72}, {12, 56}}},
       {{{38, 86}, {30, 72}, {18, 54}}},
       {{{43, 75}, {20, 45}, {6, 22}}}}}},
    {"jugadacorner_2",
     {{{{{26, 46}, {10, 42}, {3, 32}}},
       {{{29, 52}, {9, 38}, {2, 29}}},
       {{{23, 84}, {13, 60}, {13, 46}}},
       {{{20, 65}, {11, 36}, {6, 17}}}}}},
    {"jugadapase_0",
     {{{{{94, 94}, {81, 86}, {51, 68}}},
       {{{89, 90}, {70, 78}, {40, 60}}},
       {{{60, 90}, {39, 76}, {17, 53}}},
       {{{75, 90}, {56, 76}, {26, 51}}}}}},
    {"jugadapase_1",
     {{{{{96, 97}, {84, 92}, {57, 72}}},
       {{{89, 92}, {75, 84}, {46, 64}}},
       {{{67, 92}, {45, 82}, {16, 57}}},
       {{{82, 92}, {62, 81}, {26, 53}}}}}},
    {"jugadapase_2",
     {{{{{82, 83}, {72, 77}, {41, 61}}},
       {{{77, 80}, {60, 69}, {32, 55}}},
       {{{54, 80}, {34, 69}, {11, 54}}},
       {{{71, 80}, {46, 64}, {17, 44}}}}}},
    {"jugadapase_3",
     {{{{{81, 86}, {62, 76}, {38, 60}}},
       {{{73, 80}, {55, 70}, {32, 56}}},
       {{{50, 80}, {35, 69}, {10, 54}}},
       {{{67, 80}, {51, 69}, {17, 50}}}}}},
    {"jugadapenalti",
     {{{{{100, 0}, {61, 0}, {18, 0}}},
       {{{97, 0}, {45, 0}, {16, 0}}},
       {{{57, 0}, {24, 0}, {7, 0}}},
       {{{68, 0}, {26, 0}, {7, 0}}}}}},
    {"jugadatl_1",
     {{{{{82, 0}, {36, 0}, {8, 0}}},
       {{{72, 0}, {28, 0}, {6, 0}}},
       {{{64, 0}, {23, 0}, {4, 0}}},
       {{{84, 0}, {40, 0}, {11, 0}}}}}},
    {"jugadatl_2",
     {{{{{50, 0}, {18, 0}, {6, 0}}},
       {{{44, 0}, {12, 0}, {3, 0}}},
       {{{40, 0}, {7, 0}, {2, 0}}},
       {{{53, 0}, {17, 0}, {6, 0}}}}}},
    {"jugadatl_3",
     {{{{{21, 0}, {11, 0}, {5, 0}}},
       {{{17, 0}, {9, 0}, {5, 0}}},
       {{{15, 0}, {7, 0}, {3, 0}}},
       {{{15, 0}, {8, 0}, {3, 0}}}}}},
    {"rondapenalti",
     {{{{{100, 0}, {52, 0}, {10, 0}}},
       {{{93, 0}, {40, 0}, {8, 0}}},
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
