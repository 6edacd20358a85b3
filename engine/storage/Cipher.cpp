#include "engine/storage/Cipher.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>
#include <array>
#include <memory>
#include <stdexcept>

#include "engine/core/Text.h"

namespace engine {
namespace {

// The last save may still be sealed while the program ends: the library must not clean itself up before that.
const bool g_staysToTheEnd = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr) == 1;

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::optional<std::string> Aes(std::string_view input, std::string_view key, bool encrypt) {
    if (key.size() != 32) throw std::invalid_argument("the key of the file cipher needs 32 bytes");
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    std::string output(input.size() + 16, '\0');
    auto* to = reinterpret_cast<unsigned char*>(output.data());
    int length = 0, last = 0;
    if (EVP_CipherInit_ex(context.get(), EVP_aes_256_ecb(), nullptr, Bytes(key), nullptr, encrypt ? 1 : 0) != 1 ||
        EVP_CipherUpdate(context.get(), to, &length, Bytes(input), static_cast<int>(input.size())) != 1 ||
        EVP_CipherFinal_ex(context.get(), to + length, &last) != 1)
        return {};
    output.resize(static_cast<std::size_t>(length + last));
    return output;
}

std::string DigestHex(std::string_view bytes, const EVP_MD* kind) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
    unsigned int size = 0;
    if (EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, kind, nullptr) != 1)
        throw std::runtime_error("the digest can't be computed");
    std::string text;
    for (unsigned int i = 0; i < size; ++i) text += format("{:02x}", digest[i]);
    return text;
}

}  // namespace

std::string AesEncrypt(std::string_view plain, std::string_view key) { return Aes(plain, key, true).value(); }
std::optional<std::string> AesDecrypt(std::string_view bytes, std::string_view key) { return Aes(bytes, key, false); }

std::string Base64Encode(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                    static_cast<int>(bytes.size()));
    return text;
}

std::optional<std::string> Base64Decode(std::string_view text) {
    std::string digits(text);
    std::erase_if(digits, [](char c) { return c == ' ' || c == '\n' || c == '\r' || c == '\t'; });
    // OpenSSL takes "=" anywhere, and "-" as an end.
    const std::size_t end = std::min(digits.find_first_not_of(Alphabet), digits.size());
    const std::size_t padding = digits.size() - end;
    if (digits.size() % 4 != 0 || padding > 2 || digits.find_first_not_of('=', end) != std::string::npos) return {};
    std::string bytes(digits.size() / 4 * 3, '\0');
    EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                    reinterpret_cast<const unsigned char*>(digits.data()), static_cast<int>(digits.size()));
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string Md5Hex(std::string_view bytes) { return DigestHex(bytes, EVP_md5()); }
std::string Sha256Hex(std::string_view bytes) { return DigestHex(bytes, EVP_sha256()); }

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1)
        throw std::runtime_error("the system gives no random bytes");
    return bytes;
}

}  // namespace engine
