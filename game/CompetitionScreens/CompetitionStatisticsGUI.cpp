/*
 * Passes the figures that ReviewGrid derives from a competition straight to the grid in the scroll
 * view, keeping no copy.
 */
#include "game/CompetitionScreens/CompetitionStatisticsGUI.h"

#include "game/CompetitionScreens/ReviewGrid.h"
#include "game/CompetitionSystem/Statistics.h"

namespace kickvane {

ENGINE_COMPONENT(CompetitionStatisticsGUI);

void CompetitionStatisticsGUI::FillStatistics(const CompeticionBase& competicion) {
    ReviewGrid::ShowFigures(*Child("ScrollView/Grid"), ReviewGrid::FiguresOf(competicion));
}

}  // namespace kickvane
