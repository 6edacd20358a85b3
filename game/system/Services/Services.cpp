#include "game/system/Services/Services.h"

#include "engine/packages/Package.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Services/ComponentFactory.h"

namespace kickvane {

static constexpr const char* PackageName = "GameResPackage";

AssetLoaders& Services::Loader() {
    Resource = ComponentFactory::GetOrAddSingletonComponent<AssetLoaders>();
    if (!engine::Packages::Find(PackageName)) {
        engine::Packages::GetOrCreate(PackageName).SetSource({.contentFolder = "content"});
        Resource->SetDefaultPackage(PackageName);
    }
    return *Resource;
}

}  // namespace kickvane
