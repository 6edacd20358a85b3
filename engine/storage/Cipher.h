#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// AES-256 in ECB mode with PKCS#7 padding, the form of the save files. The key has 32 bytes. It hides the text from a
// casual look, no more: use Secrets for what must stay secret.
std::string AesEncrypt(std::string_view plain, std::string_view key);
std::optional<std::string> AesDecrypt(std::string_view bytes, std::string_view key);

std::string Base64Encode(std::string_view bytes);
// Skips white space; none for anything that is no Base64.
std::optional<std::string> Base64Decode(std::string_view text);

// Digests as lower-case hexadecimal text.
std::string Md5Hex(std::string_view bytes);
std::string Sha256Hex(std::string_view bytes);

std::string RandomBytes(std::size_t count);

}  // namespace engine
