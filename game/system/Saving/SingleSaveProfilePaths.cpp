#include "game/system/Saving/SingleSaveProfilePaths.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/system/Basics/Director.h"
#include "game/system/Saving/PersistentDataPathSystem.h"

namespace kickvane {

int SingleSaveProfilePaths::ResolveProfileId() {
    const Director* director = Director::Instance();
    return director ? std::max(0, director->selectedProfile) : 0;
}

std::string SingleSaveProfilePaths::GetProfileFilePath(std::string_view fileName) {
    return engine::format("{}/{}/{}", PersistentDataPathSystem::GetPersistentDataPath(), ResolveProfileId(), fileName);
}

}  // namespace kickvane
