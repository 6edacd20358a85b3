#pragma once

#include <string>

namespace kickvane {

// Picture, displayed name and description of drinks, helpers, boots levels, luxury goods and coin heaps by their key.
class NameToSpritesAndLocatizationDB {
public:
    static void initializeDB();
    // The texts are looked up anew, in the language of that moment, at the next initializeDB.
    static void Invalidate();

    // Empty when the key has none.
    static std::string getSpriteName(const std::string& key);
    static std::string getItemLocalization(const std::string& key);
    static std::string getItemDescription(const std::string& key);
};

}  // namespace kickvane
