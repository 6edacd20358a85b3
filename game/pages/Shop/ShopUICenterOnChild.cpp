#include "game/pages/Shop/ShopUICenterOnChild.h"

#include <algorithm>

#include "engine/ui/ScrollView.h"

namespace kickvane {

ENGINE_COMPONENT(ShopUICenterOnChild);

void ShopUICenterOnChild::CenterOn(const engine::SceneObject& child) {
    auto* view = Object().GetInParents<engine::ScrollView>();
    if (!view) return;
    const engine::SceneObject& list = *child.Parent();
    const int last = list.ChildCount() - 1,
              index = last < 2 ? child.SiblingIndex() : std::clamp(child.SiblingIndex(), 1, last - 1);
    view->SpringTo(view->Inside(view->Object().LocalPosition().XY() - view->WayFromMiddle(*list.ChildAt(index))));
}

}  // namespace kickvane
