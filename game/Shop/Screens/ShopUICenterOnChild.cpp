/*
 * Scrolls a list vertically until the given child sits in the middle of the view.
 */
#include "game/Shop/Screens/ShopUICenterOnChild.h"

#include <algorithm>

#include "engine/ui/ScrollView.h"

namespace kickvane {

ENGINE_COMPONENT(ShopUICenterOnChild);

void ShopUICenterOnChild::CenterOn(const engine::SceneObject& child) {
    auto* view = Object().GetInParents<engine::ScrollView>();
    if (!view) return;
    const engine::SceneObject& list = *child.Parent();
    // The first and last child give way to their neighbours: of 5 children, 0 becomes 1 and 4
    // becomes 3. Lists of one or two have no inner child, and the clamp's bounds would cross.
    const int last = list.ChildCount() - 1,
              index = last < 2 ? child.SiblingIndex() : std::clamp(child.SiblingIndex(), 1, last - 1);
    const engine::Rect seen = view->GetPanel().LocalRect();
    const engine::SceneObject& panel = view->Object();
    const float place = panel.ToLocal(list.ChildAt(index)->Position()).y, middle = seen.y + seen.height / 2;
    view->SpringTo(panel.LocalPosition().XY() + engine::Vector2{0, middle - place});
}

}  // namespace kickvane
