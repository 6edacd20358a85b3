#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace kickvane {

class CompeticionBase;
class CompetitionsGUI;
class CompetitionsGroup;
class FaseGrupos;
class Temporada;
struct CompetitionHistory;

// The cards of the season list and the buttons on them, one for each competition or stage.
class SeasonCards {
public:
    explicit SeasonCards(CompetitionsGUI& screen) : m_screen(screen) {}

    void AddCurrentSeason(engine::SceneObject& list, Temporada& season);
    void AddPastSeasons(engine::SceneObject& list, const Temporada& season);
    void FillStages(engine::SceneObject& list, Temporada& season, int competitionGroupID);

private:
    enum class Look { Available, Unavailable, Disabled };
    struct Entry {
        std::string key;  // buttons stand in the order of these texts
        Look look = Look::Disabled;
        std::string cup, stage, code, state, sprite;
        std::function<void()> open;
    };
    Entry EntryOf(CompetitionsGroup& group);
    Entry StageEntry(const CompeticionBase& stage) const;
    std::vector<Entry> LeagueStages(Temporada& season);
    std::vector<Entry> CupStages(const CompetitionsGroup& group);
    engine::SceneObject* AddCard(engine::SceneObject& list, int year);
    void AddButtons(engine::SceneObject& list, std::vector<Entry> entries) const;
    static void FitCard(engine::SceneObject& card);

    CompetitionsGUI& m_screen;
};

}  // namespace kickvane
