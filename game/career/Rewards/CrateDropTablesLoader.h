#pragma once

#include <string>

#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"
#include "game/career/Rewards/Crate.h"

namespace kickvane {

// The table of gifts and weights of every crate, read once.
class CrateDropTablesLoader {
public:
    static bool IsLoaded();
    static const engine::Json* TablesRoot();  // none before the first load
    static engine::Task<> LoadAsync();
    static void PreloadAsync();
    static bool EnsureLoadedSync();
    static bool TryLoadFromResources();
    static void ParseAndCache(const std::string& text);
    static std::string GetTableId(Crate::Type type);  // of the table to draw from; empty for the online crate
    static void FillCrateContent(const Crate& crate, bool force = false);
};

}  // namespace kickvane
