#include "game/system/Content/TemplateLoading.h"

#include "game/pages/Scenes/GameRoot.h"
#include "game/system/Content/AssetLoaders.h"

namespace kickvane {

engine::Task<engine::SceneObject*> InstantiateTemplate(std::string address, engine::SceneObject* parent) {
    return GameRoot::Resource->InstantiateAssetAsync(std::move(address), {.parent = parent});
}

void ReleaseTemplate(const std::string& address) { GameRoot::Resource->UnloadAsset(address); }

}  // namespace kickvane
