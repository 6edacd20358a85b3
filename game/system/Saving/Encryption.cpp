#include "game/system/Saving/Encryption.h"

#include <stdexcept>

#include "engine/core/Text.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "game/system/Basics/Director.h"

namespace kickvane {

std::string Encryption::Encrypt(std::string_view text, const std::string& key) {
    return Director::Required().Enable_Encryption ? Encipher(text, key) : std::string(text);
}

std::string Encryption::Encipher(std::string_view text, const std::string& key) {
    return engine::Base64Encode(engine::AesEncrypt(text, key));
}

std::string Encryption::Decrypt(std::string_view text, const std::string& key) {
    if (text.empty() || text[0] == '[' || text[0] == '{') return std::string(text);
    const std::optional<std::string> bytes = engine::Base64Decode(text);
    if (!bytes) throw std::runtime_error("the text is neither JSON nor Base64");
    const std::optional<std::string> plain = engine::AesDecrypt(*bytes, key);
    if (!plain) throw std::runtime_error("the text is cut, or enciphered with another key");
    return engine::FromCodePoints(engine::CodePoints(*plain));  // mends what is no UTF-8
}

bool Encryption::IsFileContentNotEmpty(const std::string& path) { return engine::Files::Size(path) > 0; }

}  // namespace kickvane
