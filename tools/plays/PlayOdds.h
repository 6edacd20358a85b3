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
    {"jugadapase_0", {{{66, 91}, {33, 82}, {2, 36}}}},   {"jugadapase_1", {{{68, 93}, {28, 66}, {7, 34}}}},
    {"jugadapase_2", {{{39, 84}, {18, 75}, {3, 56}}}},   {"jugadapase_3", {{{38, 88}, {25, 85}, {3, 65}}}},
    {"jugadacorner_1", {{{66, 78}, {35, 45}, {5, 16}}}}, {"jugadacorner_2", {{{35, 72}, {15, 29}, {1, 11}}}},
    {"jugadatl_1", {{{54, 0}, {31, 0}, {4, 0}}}},        {"jugadatl_2", {{{36, 0}, {16, 0}, {4, 0}}}},
    {"jugadatl_3", {{{25, 0}, {19, 0}, {3, 0}}}},        {"jugadapenalti", {{{69, 0}, {32, 0}, {8, 0}}}},
    {"rondapenalti", {{{69, 0}, {23, 0}, {7, 0}}}},
};
