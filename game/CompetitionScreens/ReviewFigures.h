#pragma once

#include <string>
#include <utility>

#include "engine/core/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"

namespace kickvane {

// Writes what the player did in a competition into the rows of a review. Both records of it, the running season's and
// the history's, name their figures alike.
template <typename Figures>
void ShowReviewFigures(const engine::SceneObject& review, int matches, const Figures& figures) {
    const std::pair<const char*, std::string> rows[] = {
        {"Matches", std::to_string(matches)},
        {"Goals", std::to_string(figures.Goals)},
        {"HatTricks", std::to_string(figures.Hattricks)},
        {"Passes", std::to_string(figures.Passes)},
        {"Assists", std::to_string(figures.Assists)},
        {"Starman", std::to_string(figures.Starman)},
        {"BestGoal", std::to_string(figures.BestGoal)},
        {"BestPass", std::to_string(figures.BestPass)},
        {"AverageScore", engine::FixedText(figures.AverageScore(), 2)},
    };
    for (const auto& [name, text] : rows)
        review.Find<engine::Label>(engine::format("Grid_Review/Container_Row_{0}/Label_{0}_Num", name))->SetText(text);
}

}  // namespace kickvane
