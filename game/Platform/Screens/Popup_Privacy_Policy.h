#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// A popup that asks the player to accept the privacy policy.
class Popup_Privacy_Policy : public engine::Component {
public:
    void OnLinkPressed();
    void OnOkPressed();

    void OnCreated() override;
};

}  // namespace kickvane
