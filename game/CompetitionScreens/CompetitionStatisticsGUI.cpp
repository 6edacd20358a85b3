#include "game/CompetitionScreens/CompetitionStatisticsGUI.h"

#include "engine/storage/Settings.h"
#include "game/CompetitionScreens/ReviewGrid.h"
#include "game/CompetitionSystem/Statistics.h"
#include "game/Persistence/PlayerPrefKeys.h"

namespace kickvane {

ENGINE_COMPONENT(CompetitionStatisticsGUI);

void CompetitionStatisticsGUI::FillStatistics(const CompeticionBase& competicion) {
    const bool inYards = engine::Settings::GetText(PlayerPrefKeys::SETTINGS_MEASUREMENT_UNIT()) != "True";
    ReviewGrid::ShowFigures(*Child("ScrollView/Grid"), ReviewGrid::FiguresOf(competicion), inYards);
}

}  // namespace kickvane
