#include "game/CompetitionScreens/CompetitionStatisticsGUI.h"

#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Label.h"
#include "game/CompetitionSystem/CompeticionBase.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Persistence/PlayerPrefKeys.h"

namespace kickvane {

ENGINE_COMPONENT(CompetitionStatisticsGUI);

static std::string Distance(int metres) {
    constexpr float YardsOfAMetre = 1.09361F;
    if (engine::Settings::GetText(PlayerPrefKeys::SETTINGS_MEASUREMENT_UNIT()) == "True") return std::to_string(metres);
    return engine::ShortestText(static_cast<float>(metres) * YardsOfAMetre);
}

void CompetitionStatisticsGUI::FillStatistics(const CompeticionBase& competicion) {
    const auto* group =
        CompetitionManager::Required().TemporadaActual()->CompetitionGroups().Find(competicion.NameID());
    const CompetitionStatistics none;
    const CompetitionStatistics& figures = group ? (*group)->Statistics() : none;
    const std::pair<const char*, std::string> rows[] = {
        {"Matches", std::to_string(figures.StartingMatches + figures.SubstituteMatches)},
        {"Goals", std::to_string(figures.Goals)},
        {"HatTricks", std::to_string(figures.Hattricks)},
        {"Passes", std::to_string(figures.Passes)},
        {"Assists", std::to_string(figures.Assists)},
        {"Starman", std::to_string(figures.Starman)},
        {"BestGoal", Distance(figures.BestGoal)},
        {"BestPass", Distance(figures.BestPass)},
        {"AverageScore", engine::FixedText(figures.AverageScore(), 2)},
    };
    for (const auto& [name, text] : rows)
        Find<engine::Label>(engine::format("ScrollView/Grid/Container_Row_{0}/Label_{0}_Num", name))->SetText(text);
}

}  // namespace kickvane
