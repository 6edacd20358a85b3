#include "game/pages/Competitions/CompetitionStatisticsGUI.h"

#include "game/career/Competitions/Statistics.h"
#include "game/pages/Competitions/ReviewGrid.h"

namespace kickvane {

ENGINE_COMPONENT(CompetitionStatisticsGUI);

void CompetitionStatisticsGUI::FillStatistics(const CompeticionBase& competicion) {
    ReviewGrid::ShowFigures(*Child("ScrollView/Grid"), ReviewGrid::FiguresOf(competicion));
}

}  // namespace kickvane
