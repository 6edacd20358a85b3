#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Beside a list in a scroll view: brings one of its children to the middle, or as near as the list's ends let it.
class ShopUICenterOnChild : public engine::Component {
public:
    void CenterOn(const engine::SceneObject& child);
};

}  // namespace kickvane
