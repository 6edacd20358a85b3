#include "game/Framework/TemplateLoading.h"

#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"

namespace kickvane {

engine::Task<engine::SceneObject*> InstantiateTemplate(std::string address, engine::SceneObject* parent) {
    const engine::Ref<engine::SceneObject> place = parent;
    co_await engine::NextFrame();
    if (parent && !place) co_return nullptr;
    co_return engine::Instantiate(address, place);
}

void ReleaseTemplate(const std::string& address) { engine::Template::Forget(address); }

}  // namespace kickvane
