/*
 * Creates scene objects from template assets and unloads those assets by the same address, both
 * through GameRoot::Resource; UIGroupHelperEntity builds its panels this way.
 */
#include "game/Framework/TemplateLoading.h"

#include "game/AssetSystem/AssetLoaders.h"
#include "game/Framework/GameRoot.h"

namespace kickvane {

engine::Task<engine::SceneObject*> InstantiateTemplate(std::string address, engine::SceneObject* parent) {
    return GameRoot::Resource->InstantiateAssetAsync(std::move(address), {.parent = parent});
}

void ReleaseTemplate(const std::string& address) { GameRoot::Resource->UnloadAsset(address); }

}  // namespace kickvane
