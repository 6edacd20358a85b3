#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/career/Rewards/Gift.h"

namespace kickvane {

// A card with one gift on it. Out of a chest it rises with its back to the player and turns.
class GiftCard : public engine::Component {
public:
    void Show(const Gift& gift);
    void ShowDuplicated(int gems, int coins);
    void ShowRepaired();
    void SetDetail(const std::string& text);  // below the name

    void Arrive(engine::Vector3 from);  // a world position
    void Leave();

    void OnCreated() override;
    void OnFrame() override;

private:
    void Turn(float part);
    void HideNotes();

    engine::Vector3 m_from;
    double m_since = 0;
};

}  // namespace kickvane
