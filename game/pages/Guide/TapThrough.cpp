#include "game/pages/Guide/TapThrough.h"

#include "engine/ui/Button.h"

namespace kickvane {

ENGINE_COMPONENT(TapThrough);

void TapThrough::OnPress(bool down) {
    if (auto* button = engine::ComponentOf<engine::Button>(Target)) button->OnPress(down);
}

void TapThrough::OnTap() {
    if (auto* button = engine::ComponentOf<engine::Button>(Target)) button->OnTap();
}

}  // namespace kickvane
