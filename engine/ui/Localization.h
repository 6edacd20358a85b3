#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The game's texts by key in all of its languages. Languages go by the names in the table's first line.
class Localization {
public:
    static void Load(std::string_view address = "Resources/Localization");
    // Takes the place of the table. False, with the table as it was, for a text that names no language.
    static bool LoadCSV(std::string_view text);
    // The key itself, after an error line, when there is no such text.
    static const std::string& Get(std::string_view key);
    static bool Has(std::string_view key);

    static const std::vector<std::string>& Languages();
    static const std::string& Language();
    static std::string LanguageOf(std::string_view locale);  // "German" for "de_DE.UTF-8"; English for those unknown
    // Unknown names change nothing.
    static void SetLanguage(std::string_view name);

    // By the rules of the language shown: Turkish keeps the dot of its i.
    static std::string InCapitals(std::string_view text);
    // Order of two texts by the rules of the language shown; below 0 when a comes first.
    static int Compare(std::string_view a, std::string_view b);
};

// The text of a key in the language shown.
inline const std::string& Localized(std::string_view key) { return Localization::Get(key); }
std::string Localized(std::string_view key, std::string_view value);  // with this where the text says "$value"

}  // namespace engine
