#include "game/system/Platform/CloudSaveFileCatalog.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/PersistentDataPathSystem.h"

namespace kickvane {

const std::vector<CloudSaveFileCatalog::Entry>& CloudSaveFileCatalog::CloudSyncEntries() {
    static const std::vector<Entry> entries = [] {
        std::vector<Entry> list{{"Profiles", "Profiles", false}};
        for (const char* id :
             {"Tutorial", "PlayerStats", "Dump", "Boosters", "Botas", "EnergyDrinks", "Entrenador", "Agente",
              "PlayerTrainings", "Relaciones", "Contract", "Lujo", "Shop_Items", "Shop_Purchases", "AppearanceItems"})
            list.push_back({id, std::string(id) + ".txt"});
        for (const char* id : {"Tutorial", "Boosters", "PlayerTrainings", "Relaciones", "Contract", "Lujo"})
            std::ranges::find(list, id, &Entry::FileId)->IsUploaded = false;
        return list;
    }();
    return entries;
}

const CloudSaveFileCatalog::Entry* CloudSaveFileCatalog::TryGetCloudSyncEntry(std::string_view fileId) {
    return FindIn(CloudSyncEntries(), fileId, &Entry::FileId);
}

std::string CloudSaveFileCatalog::GetAbsolutePath(int profileId, const Entry& entry) {
    const std::string& folder = PersistentDataPathSystem::GetPersistentDataPath();
    return entry.UnderProfile ? engine::format("{}/{}/{}", folder, profileId, entry.RelativePath)
                              : engine::format("{}/{}", folder, entry.RelativePath);
}

}  // namespace kickvane
