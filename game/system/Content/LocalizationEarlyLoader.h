#pragma once

#include <string_view>

#include "engine/tasks/Task.h"

namespace kickvane {

// Takes the texts of the fresh packages before the first screen needs them.
class LocalizationEarlyLoader {
public:
    static bool IsLoaded();
    static engine::Task<> LoadAsync();
    static std::string_view StripUtf8Bom(std::string_view bytes);
    // The player's language; "Chinese" when he has none.
    static void ApplySavedLanguage();
};

}  // namespace kickvane
