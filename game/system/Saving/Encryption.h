#pragma once

#include <string>
#include <string_view>

#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

// The cipher of the save files. It is part of their form and keeps them from being edited by hand; it keeps no secrets.
class Encryption {
public:
    // Base64 text; the text unchanged while the director's Enable_Encryption is off.
    static std::string Encrypt(std::string_view text, const std::string& key = BuildSettings::SaveFileKey());
    static std::string Encipher(std::string_view text, const std::string& key = BuildSettings::SaveFileKey());
    // Takes plain JSON too. Raises an error for anything damaged.
    static std::string Decrypt(std::string_view text, const std::string& key = BuildSettings::SaveFileKey());
    static bool IsFileContentNotEmpty(const std::string& path);
};

}  // namespace kickvane
