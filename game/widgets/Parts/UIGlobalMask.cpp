#include "game/widgets/Parts/UIGlobalMask.h"

#include "engine/scene/SceneObject.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(UIGlobalMask);
engine::Ref<UIGlobalMask> g_mask;

}  // namespace

void UIGlobalMask::OnCreated() {
    g_mask = this;
    CloseMask();
}

void UIGlobalMask::Show(bool shown) {
    if (g_mask) g_mask->Object().SetActive(shown);
}

}  // namespace kickvane
