#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Keeps taps from the menus while a panel of the framework lies over them. Its object fills the page.
class UIGlobalMask : public engine::Component {
public:
    static void OpenMask() { Show(true); }
    static void CloseMask() { Show(false); }
    void OnCreated() override;

private:
    static void Show(bool shown);
};

}  // namespace kickvane
