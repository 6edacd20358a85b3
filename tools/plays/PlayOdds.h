#pragma once

#include <array>
#include <map>
#include <string>

struct PlayOdds {
    int goals;
    int arrive;  // reach a teammate, the goals among them; 0 where he shoots himself
};

// How good, fair and bad swipes end the plays of a family, of 100. `tools/plays/run odds` measures them again and tells
// where they differ.
inline const std::map<std::string, std::array<PlayOdds, 3>> OddsOfSwipes{
    {"jugadaarea_0", {{{62, 0}, {27, 0}, {7, 0}}}},      {"jugadaarea_1", {{{63, 0}, {25, 0}, {6, 0}}}},
    {"jugadaarea_2", {{{27, 0}, {18, 0}, {0, 0}}}},      {"jugadaarea_3", {{{36, 0}, {26, 0}, {0, 0}}}},
    {"jugadapase_0", {{{66, 91}, {33, 82}, {2, 36}}}},   {"jugadapase_1", {{{62, 96}, {36, 84}, {7, 43}}}},
    {"jugadapase_2", {{{37, 84}, {18, 75}, {3, 54}}}},   {"jugadapase_3", {{{38, 88}, {25, 86}, {3, 65}}}},
    {"jugadacorner_1", {{{65, 77}, {35, 45}, {5, 16}}}}, {"jugadacorner_2", {{{34, 72}, {15, 30}, {2, 12}}}},
    {"jugadatl_1", {{{54, 0}, {30, 0}, {5, 0}}}},        {"jugadatl_2", {{{36, 0}, {16, 0}, {4, 0}}}},
    {"jugadatl_3", {{{26, 0}, {18, 0}, {2, 0}}}},        {"jugadapenalti", {{{68, 0}, {33, 0}, {5, 0}}}},
    {"rondapenalti", {{{69, 0}, {23, 0}, {7, 0}}}},
};
