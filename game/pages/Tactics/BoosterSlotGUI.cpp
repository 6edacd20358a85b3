#include "game/pages/Tactics/BoosterSlotGUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"

namespace kickvane {

ENGINE_COMPONENT(BoosterSlotGUI);

void BoosterSlotGUI::OnStart() {
    auto& tapped = Require<engine::Button>().Tapped;
    tapped.Clear();
    tapped.Add(this, &BoosterSlotGUI::StartDrag);
}

void BoosterSlotGUI::StartDrag() { Require<engine::Widget>().SetDepth(UPPER_LAYER); }

}  // namespace kickvane
