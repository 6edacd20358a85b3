#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "game/Menus/Home/ServiceButton.h"

namespace kickvane {

// The training page of the main menu: the four skills, when each was trained last, and the way to trainer and boots.
class ContainerTrainingGUI : public engine::Component {
public:
    void OnTrainingLevelsBackButtonClicked() {}
    void NotifyTrainingLevelsTabSwitchClose() {}
    void PrepareTrainingLevelsAfterReturn() {}
    void ConfirmTrainingLevelsLayoutAfterReturn() {}

    void UpdateTrainingWeeksData();
    void UpdateTrainerAndBoots();

    void OnCreated() override;
    void OnStart() override;

private:
    void OnMainNavigationEnabled();
    std::optional<ServiceButton> m_trainer, m_boots;
};

}  // namespace kickvane
