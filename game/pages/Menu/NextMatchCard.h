#pragma once

#include "engine/scene/SceneObject.h"

namespace kickvane {

class CompeticionBase;
class EquipoBase;

// The card of the home page with the next match. The home team is on the left.
class NextMatchCard {
public:
    explicit NextMatchCard(engine::SceneObject* card) : m_card(card) {}

    // Keeps what it shows when there is no next match.
    void Update();
    bool PlayerIsLocal() const { return m_playerIsLocal; }

private:
    struct Positions {
        int left = -1, right = -1;
    };
    void ShowStage(const CompeticionBase& competition);
    void ShowTeam(engine::SceneObject& side, const char* shirt, const EquipoBase& team, bool isPlayers);
    void ShowPositions(Positions positions);
    void ShowSides();  // a light behind each team, in its colour

    engine::Ref<engine::SceneObject> m_card;
    bool m_playerIsLocal = true;
};

}  // namespace kickvane
