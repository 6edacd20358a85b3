#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// The small clock beside the energy of the main menu: how long energy is still endless, else when the next pieces come
// back.
class EnergyRecoveryOverTimeGUI : public engine::Component {
public:
    void OnStart() override;

private:
    void OnMainNavigationEnabled();
    void OnMainNavigationDisabled();
    void Refresh();
    engine::Task<> Count();
    engine::TaskHandle m_countdown;
};

}  // namespace kickvane
