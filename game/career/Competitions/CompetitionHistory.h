#pragma once

#include <string>

#include "game/career/Competitions/Statistics.h"

namespace kickvane {

// A competition that the footballer has finished, or left with his club.
struct CompetitionHistory {
    std::string TeamName;       // his club, or the short name of his nation
    std::string TeamNationTLA;  // empty for a club
    int CompetitionID = 0;
    std::string CompetitionTLA;
    int CompetitionNameID = 0;
    int CompetitionPhaseInfoID = 0;
    int CompetitionType = 0;    // TipoCompeticion
    int CompetitionResult = 0;  // position in a league, else the number of the stage's name
    bool CompetitionWon = false;
    std::string CompetitionSpriteName;
    Statistics CompetitionStats;
    bool operator==(const CompetitionHistory&) const = default;
};

}  // namespace kickvane
