#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

class CompeticionBase;
class Encuentro;
class EquipoBase;

// Which teams meet, over the pages before, in and after a match. What it shows goes by the name of its panel.
class HeaderMatchGUI : public engine::Component {
public:
    void GetDataHeader();
    void UpdateDataHeader() { GetDataHeader(); }
    // Only the score of the running match. Nothing calls it yet.
    void UpdateMatchData();
    // The card that holds it.
    engine::SceneObject* ContainerHolder() const;
    void SetShown(bool shown) { ContainerHolder()->SetActive(shown); }
    // Tactics lift the player's skills by so much for a while.
    void IncreaseStatsBar(float amount);

    void DescribeFields(engine::FieldList& fields) override;

private:
    struct Match {
        std::shared_ptr<Encuentro> fixture;
        std::shared_ptr<CompeticionBase> competition;  // none in an event
        std::string title;
    };
    Match ComingMatch() const;
    static Match PlayedMatch();
    void ShowTeam(const char* side, int teamID, bool isPlayers);
    void FillPowerBars();
    // In green, also when only a tactic makes it so.
    void ShowStronger(const std::array<float, 2>& averages, const std::array<float, 2>& lifted);
    engine::SceneObject* PowerBar(bool left) const;  // in a match only

    engine::Ref<engine::SceneObject> m_panelMatch;
    float m_lift = 0;  // that shows
};

}  // namespace kickvane
