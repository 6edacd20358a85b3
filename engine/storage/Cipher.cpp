#include "engine/storage/Cipher.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <memory>
#include <stdexcept>

#include "engine/core/Text.h"

namespace engine {
namespace {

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
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        const std::size_t left = bytes.size() - i;
        const auto byte = [&](std::size_t k) { return k < left ? static_cast<unsigned char>(bytes[i + k]) : 0U; };
        const unsigned group = byte(0) << 16 | byte(1) << 8 | byte(2);
        text += Alphabet[group >> 18];
        text += Alphabet[group >> 12 & 63];
        text += left > 1 ? Alphabet[group >> 6 & 63] : '=';
        text += left > 2 ? Alphabet[group & 63] : '=';
    }
    return text;
}

std::optional<std::string> Base64Decode(std::string_view text) {
    static const auto values = [] {
        std::array<signed char, 256> table{};
        table.fill(-1);
        for (std::size_t i = 0; i < Alphabet.size(); ++i)
            table[static_cast<unsigned char>(Alphabet[i])] = static_cast<signed char>(i);
        return table;
    }();
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    unsigned group = 0;
    int digits = 0, padding = 0;
    for (const char c : text) {
        if (c == ' ' || c == '\n' || c == '\r' || c == '\t') continue;
        const int value = values[static_cast<unsigned char>(c)];
        if (c == '=' ? ++padding > 2 : value < 0 || padding > 0) return {};
        group = group << 6 | static_cast<unsigned>(c == '=' ? 0 : value);
        if (++digits % 4 != 0) continue;
        for (int k = 0; k < 3 - padding; ++k) bytes += static_cast<char>(group >> (16 - 8 * k) & 0xFF);
        if (padding > 0) padding = 3;  // nothing may follow
        group = 0;
    }
    return digits % 4 == 0 ? std::optional(bytes) : std::nullopt;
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
