#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Turns a press on the board into the pick of a card, while the cards lie still.
class ClickController : public engine::Component {
public:
    void OnFrame() override;
};

}  // namespace kickvane
