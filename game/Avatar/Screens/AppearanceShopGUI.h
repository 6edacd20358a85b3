#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

enum class AppearanceElement;

// Shows the part of the footballer that a tab of the profile is about. It lists no items: those are bought in the
// shop's PersonalizationPanelGUI.
class AppearanceShopGUI : public engine::Component {
public:
    void SpawnButtons(AppearanceElement element);
};

}  // namespace kickvane
