#include "game/system/Content/TemplateLoading.h"

#include "game/system/Content/AssetLoaders.h"
#include "game/system/Services/Services.h"

namespace kickvane {

engine::Task<engine::SceneObject*> InstantiateTemplate(std::string address, engine::SceneObject* parent) {
    return Services::Resource->InstantiateAssetAsync(std::move(address), {.parent = parent});
}

void ReleaseTemplate(const std::string& address) { Services::Resource->UnloadAsset(address); }

}  // namespace kickvane
