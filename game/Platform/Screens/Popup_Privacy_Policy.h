#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// A popup that asks the player to accept the privacy policy.
class Popup_Privacy_Policy : public engine::Component {
public:
    // Opens it after a moment, past the queue of popups, unless he has accepted before. Nothing starts this yet.
    static engine::Task<> ShowDelayedPrivacyPolicy();

    void OnLinkPressed();
    void OnOkPressed();

    void OnCreated() override;
};

}  // namespace kickvane
