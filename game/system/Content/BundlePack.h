#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/packages/PackageHandle.h"

namespace kickvane {

// One loaded thing of a package: an asset, a raw file or a scene. Its references count those who loaded it and did not
// unload it yet.
class BundlePack {
public:
    std::string assetName, packageName;
    std::shared_ptr<engine::PackageHandle> operationHandle;
    int refCount = 0;

    bool IsValid() const { return operationHandle && operationHandle->IsValid(); }
    template <typename T>
    std::shared_ptr<const T> GetAsset() const {
        return operationHandle ? operationHandle->Asset<T>() : nullptr;
    }
    std::optional<std::string> GetRawFileData() const {
        return operationHandle ? operationHandle->Bytes() : std::nullopt;
    }
    engine::Scene* GetScene() const { return operationHandle ? operationHandle->Scene() : nullptr; }
    // Lets a scene that was loaded without being activated begin; false for anything else.
    bool UnsuspendScene() const { return operationHandle && operationHandle->Unsuspend(); }
};

}  // namespace kickvane
