#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace kickvane {

class CompeticionBase;
class CompetitionWords;
struct Statistics;

// The rows that tell what the player did in a competition.
struct ReviewGrid {
    // This season, over all of its stages.
    static Statistics FiguresOf(const CompeticionBase& competition);
    static void ShowFigures(const engine::SceneObject& grid, const Statistics& figures);

    struct Result {
        const CompetitionWords& competition;
        std::string cup, team, place;
        bool isWon;
    };
    static void ShowResult(const engine::SceneObject& grid, const Result& result);
};

}  // namespace kickvane
