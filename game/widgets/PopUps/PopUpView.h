#pragma once

#include "engine/scene/Component.h"
#include "game/widgets/PopUps/PopUp.h"

namespace kickvane {

// What every view of a popup has in common for the queue that shows it.
class PopUpView : public engine::Component {
public:
    // A short notice that goes by itself, without a sound.
    virtual bool IsFadeOutPopUp() const { return false; }
    // Set when the popup shows.
    engine::Ref<PopUp> Queue;
};

}  // namespace kickvane
