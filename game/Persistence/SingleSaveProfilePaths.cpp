/*
 * Builds the path of a career's file from the data folder, the career's number and the file name.
 * The number is worked out anew at each call, so a path that was kept can point to the former
 * career after a change.
 */
#include "game/Persistence/SingleSaveProfilePaths.h"

#include "engine/core/Text.h"
#include "game/Career/PlayerMNG.h"
#include "game/Framework/OvGameManager.h"
#include "game/Persistence/PersistentDataPathSystem.h"

namespace kickvane {

int SingleSaveProfilePaths::ResolveProfileId() {
    const PlayerMNG* player = PlayerMNG::Instance();
    // A negative number means that none is set: with -1 here and 2 selected in the game manager,
    // the result is 2.
    if (player && player->getprofileID() >= 0) return player->getprofileID();
    const OvGameManager* director = OvGameManager::Instance();
    return director && director->selectedProfile >= 0 ? director->selectedProfile : 0;
}

std::string SingleSaveProfilePaths::GetProfileFilePath(std::string_view fileName) {
    return engine::format("{}/{}/{}", PersistentDataPathSystem::GetPersistentDataPath(), ResolveProfileId(), fileName);
}

}  // namespace kickvane
