#include "game/system/Platform/CloudSaveFileCatalog.h"

#include "engine/core/Text.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/PersistentDataPathSystem.h"

namespace kickvane {

const std::vector<CloudSaveFileCatalog::Entry>& CloudSaveFileCatalog::CloudSyncEntries() {
    static const std::vector<Entry> entries{
        {.FileId = "Profiles", .RelativePath = "Profiles", .UnderProfile = false, .IsLoginOnlyPull = true},
        {.FileId = "Tutorial", .RelativePath = "Tutorial.txt", .IsLoginOnlyPull = true},
        {.FileId = "PlayerStats", .RelativePath = "PlayerStats.txt"},
        {.FileId = "Dump", .RelativePath = "Dump.txt"},
        {.FileId = "Boosters", .RelativePath = "Boosters.txt"},
        {.FileId = "Botas", .RelativePath = "Botas.txt"},
        {.FileId = "EnergyDrinks", .RelativePath = "EnergyDrinks.txt"},
        {.FileId = "Entrenador", .RelativePath = "Entrenador.txt"},
        {.FileId = "Agente", .RelativePath = "Agente.txt"},
        {.FileId = "PlayerTrainings", .RelativePath = "PlayerTrainings.txt"},
        {.FileId = "Relaciones", .RelativePath = "Relaciones.txt"},
        {.FileId = "Contract", .RelativePath = "Contract.txt"},
        {.FileId = "Lujo", .RelativePath = "Lujo.txt"},
        {.FileId = "Shop_Items", .RelativePath = "Shop_Items.txt"},
        {.FileId = "Shop_Purchases", .RelativePath = "Shop_Purchases.txt"},
        {.FileId = "AppearanceItems", .RelativePath = "AppearanceItems.txt"},
    };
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
