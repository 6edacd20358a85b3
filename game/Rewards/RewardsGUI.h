#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// The free box and the scorer's box on the home page: how long or how many goals until they open, and their buttons.
class RewardsGUI : public engine::Component {
public:
    void OnCreated() override;
    void OnEnabled() override;

private:
    engine::Task<> KeepUpToDate();
    void Refresh();
    void OnFreeClicked();
    void OnScorerClicked();
    void ShowBox(const char* box, bool canOpen);
    void PayFrom(const char* box);
};

}  // namespace kickvane
