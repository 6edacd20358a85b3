#pragma once

#include <map>
#include <string>

// How good swipes end the plays of a family, of 100. `tools/plays/run odds` measures them again and tells where they
// differ.
struct PlayOdds {
    int goals;
    int arrive;  // reach a teammate, the goals among them; 0 where he shoots himself
};
inline const std::map<std::string, PlayOdds> OddsOfGoodSwipes{
    {"jugadaarea_0", {63, 0}},    {"jugadaarea_1", {64, 0}},    {"jugadaarea_2", {27, 0}},  {"jugadaarea_3", {36, 0}},
    {"jugadapase_0", {70, 91}},   {"jugadapase_1", {67, 93}},   {"jugadapase_2", {38, 85}}, {"jugadapase_3", {38, 90}},
    {"jugadacorner_1", {64, 73}}, {"jugadacorner_2", {33, 71}}, {"jugadatl_1", {57, 0}},    {"jugadatl_2", {36, 0}},
    {"jugadatl_3", {27, 0}},      {"jugadapenalti", {69, 0}},   {"rondapenalti", {68, 0}},
};
