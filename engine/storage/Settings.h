#pragma once

#include <string>
#include <string_view>

namespace engine {

// The settings store: whole numbers, real numbers and texts under text keys, kept in the data folder. Reading with
// another type than was written gives the default.
class Settings {
public:
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetText(std::string_view key, std::string_view fallback = "");
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetText(std::string_view key, std::string_view value);

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();
    // How often any of them became another, also since the last Save.
    static int Changes();
    // Writes the store to disk when it has changed; what was saved survives a kill. The host saves at pause and quit.
    static void Save();
    // For Files::Together, which any thread may use, while the store belongs to one.
    static void SaveChangesOfThisThread();
    // With the data folder: drops unsaved changes, and reads the store anew when it is asked for.
    static void Forget();
};

}  // namespace engine
