#include "game/pages/Shop/ShopUICenterOnChild.h"

#include "engine/ui/ScrollView.h"

namespace kickvane {

ENGINE_COMPONENT(ShopUICenterOnChild);

void ShopUICenterOnChild::CenterOn(const engine::SceneObject& child) {
    auto& view = Object().RequireInParents<engine::ScrollView>();
    view.SpringTo(view.Inside(view.Object().LocalPosition().XY() - view.WayFromMiddle(child)));
}

}  // namespace kickvane
