#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/career/World/Encuentro.h"

namespace engine {
class ScrollView;
}

namespace kickvane {

class CompeticionBase;
class FaseEliminatoria;

// What the lists of tables and fixtures have in common.
struct CompetitionRows {
    static constexpr int YearBeforeTheCareer = 2016;

    // National teams by their name in the language shown.
    static const std::string& TeamName(int teamID);

    // Takes everything away but headers and labels.
    static void Clear(engine::SceneObject& list);

    // Of a grid with its rows.
    static float HeightOf(const engine::SceneObject& grid);
    // From the top to his own row, if he has one.
    static void ScrollTo(engine::ScrollView& view, const engine::SceneObject* own);

    static void ShowTeam(const engine::SceneObject& row, const std::string& label, const std::string& shirt,
                         int teamID);
    // Labels side by side in a table; those without a text take no room.
    static void ShowLine(const engine::SceneObject& line,
                         std::initializer_list<std::pair<const char*, std::string>> texts);
    static void FillFixture(const engine::SceneObject& row, const Encuentro& match, int highlightedTeam);
    static void AddFixtures(engine::SceneObject& list, const std::string& row, const Jornada& matchday,
                            int highlightedTeam);
    struct TieTemplates {
        engine::TemplateName match, tie, final;
    };
    // One match a row, or both legs of a tie. Nothing before the draw. The view holds "ScrollView" with its formats.
    static void FillTies(engine::SceneObject& view, const FaseEliminatoria& stage, const TieTemplates& rows);
    // The name of the list that shows these ties, below "ScrollView".
    static const char* TiesFormat(const CompeticionBase& stage);

private:
    static void FillLastLeg(const engine::SceneObject& row, const Encuentro& match, const FaseEliminatoria& stage);
    static void AddTwoLegs(engine::SceneObject& list, const std::string& row, const FaseEliminatoria& stage);
};

}  // namespace kickvane
