#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Beside a list in a scroll view: brings one of its children to the middle. The first and the last can't get there, so
// their neighbours do.
class ShopUICenterOnChild : public engine::Component {
public:
    void CenterOn(const engine::SceneObject& child);
};

}  // namespace kickvane
