#include "game/pages/Competitions/ReviewGrid.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/World/CompeticionBase.h"
#include "game/career/World/TeamNames.h"
#include "game/pitch/Basics/Surroundings.h"

namespace kickvane {

using engine::Label;

Statistics ReviewGrid::FiguresOf(const CompeticionBase& competition) {
    const auto* group =
        CompetitionManager::Required().TemporadaActual()->CompetitionGroups().Find(competition.NameID());
    if (!group) return {};
    const CompetitionStatistics& played = (*group)->Statistics();
    Statistics figures = played;
    figures.Matches = played.StartingMatches + played.SubstituteMatches;
    return figures;
}

void ReviewGrid::ShowFigures(const engine::SceneObject& grid, const Statistics& figures, std::string_view column) {
    const std::pair<std::string_view, std::string> rows[] = {
        {"Matches", engine::LocalizedNumber(figures.Matches)},
        {"Goals", engine::LocalizedNumber(figures.Goals)},
        {"HatTricks", engine::LocalizedNumber(figures.Hattricks)},
        {"Passes", engine::LocalizedNumber(figures.Passes)},
        {"Assists", engine::LocalizedNumber(figures.Assists)},
        {"Starman", engine::LocalizedNumber(figures.Starman)},
        {"BestGoal", Surroundings::DistanceText(static_cast<float>(figures.BestGoal))},
        {"BestPass", Surroundings::DistanceText(static_cast<float>(figures.BestPass))},
        {"AverageScore", engine::LocalizedDecimal(engine::FixedText(figures.AverageScore(), 2))},
    };
    for (const auto& [name, text] : rows)
        if (const auto* row = grid.ChildOptional(engine::format("Container_Row_{}", name)))
            row->Find<Label>(engine::format("Label_{}_Num", column.empty() ? name : column))->SetText(text);
}

void ReviewGrid::ShowEnded(const engine::SceneObject& grid, const CompetitionHistory& record) {
    const CompetitionWords words(record);
    grid.Find<engine::Sprite>("Item_Cup")->SetSprite(record.CompetitionSpriteName);
    grid.Find<engine::Sprite>("Base_Cup")->SetPaint(engine::Theme::GetPaint(record.CompetitionWon ? "cupMood" : "lit"));
    grid.Find<Label>("Container_Row_Club/Label_Club_User")->SetText(TeamNames::OfStored(record.TeamName));
    grid.Find<Label>("Container_Row_League/Label_League")->SetText(words.Title());
    grid.Find<Label>("Container_Row_League/Label_League_User")->SetText(words.Region());
    grid.Find<Label>("Container_Row_Position/Label_Position_User")->SetText(CompetitionWords::ResultOf(record));
    ShowFigures(*grid.Child("Figures"), record.CompetitionStats);
}

}  // namespace kickvane
