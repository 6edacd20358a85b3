#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// A tap on its card only lifts the card above the others. No card has it yet.
class BoosterSlotGUI : public engine::Component {
public:
    static constexpr int UPPER_LAYER = 2000;

    void StartDrag();
    void OnStart() override;
};

}  // namespace kickvane
