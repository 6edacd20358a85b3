#pragma once

#include "engine/tasks/Task.h"

namespace kickvane {

// Takes the texts of the fresh packages before the first screen needs them.
class LocalizationEarlyLoader {
public:
    static bool IsLoaded();
    static engine::Task<> LoadAsync();
    // The player's language; "Chinese" when he has none.
    static void ApplySavedLanguage();
};

}  // namespace kickvane
