#pragma once

#include "engine/scene/SceneObject.h"

namespace kickvane {

class CompeticionBase;
struct CompetitionHistory;
struct Statistics;

// The rows that tell what the player did.
struct ReviewGrid {
    // This season, over all of its stages.
    static Statistics FiguresOf(const CompeticionBase& competition);
    // In those rows that the page has: "Container_Row_Goals/Label_Goals_Num", or in one of several columns,
    // "Container_Row_Goals/Label_Season_Num".
    static void ShowFigures(const engine::SceneObject& grid, const Statistics& figures, std::string_view column = {});
    // A competition that has ended: which one, with whom, where he came, and his figures.
    static void ShowEnded(const engine::SceneObject& grid, const CompetitionHistory& record);
};

}  // namespace kickvane
