#include "engine/storage/Secrets.h"

#include <openssl/evp.h>

#include <algorithm>
#include <memory>
#include <optional>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

namespace engine {
namespace {

constexpr std::size_t KeySize = 32, NonceSize = 12, TagSize = 16, DigestSize = 64;
constexpr mode_t OnlyHis = 0600;

std::string StorePath() { return Files::DataFolder() + "/secrets.json"; }

std::string g_key;

unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

// AES-256-GCM, both ways. The name belongs to what is sealed, so that two entries can't be swapped. None when the tag,
// which sealing makes, is another one.
std::optional<std::string> Crypt(bool seals, std::string_view text, std::string_view name, std::string_view nonce,
                                 std::string& tag) {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    const std::string key = Secrets::Own("");
    std::string result(text.size(), '\0');
    int length = 0;
    EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(std::string_view(key)), Bytes(nonce), seals);
    if (!seals) EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, TagSize, tag.data());
    EVP_CipherUpdate(context.get(), nullptr, &length, Bytes(name), static_cast<int>(name.size()));
    EVP_CipherUpdate(context.get(), Bytes(result), &length, Bytes(text), static_cast<int>(text.size()));
    if (EVP_CipherFinal_ex(context.get(), Bytes(result) + length, &length) != 1) return {};
    if (seals) EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, TagSize, tag.data());
    return result;
}

Json ReadStore() {
    const std::optional<std::string> text = Files::Read(StorePath());
    if (!text) return Json::Object();
    std::string error = "it is no object";
    std::optional<Json> json = Json::Parse(*text, &error);
    if (json && json->IsObject()) return std::move(*json);
    Files::SetAside(StorePath(), error);
    return Json::Object();
}

}  // namespace

// Without it the sealed texts can't be opened any more, so none ever takes its place.
void Secrets::LoadKey() {
    const std::string path = Files::OwnFolder() + "/secrets.owner";
    if (const std::optional<std::string> text = Files::Read(path)) {
        g_key = text->substr(0, text->size() - std::min(text->size(), DigestSize));
        if (*text == g_key + Sha256Hex(g_key)) return;
        throw std::runtime_error(path +
                                 "\nis the key to your account, and damaged.\nPut it back from a backup, or remove it "
                                 "to go on with a new account.");
    }
    disk::RequireReadable();
    if (Files::Exists(path)) throw disk::Refusal(path, std::make_error_code(std::errc::permission_denied));
    g_key = RandomBytes(KeySize);
    if (const std::error_code error = disk::Replace(path, g_key + Sha256Hex(g_key), disk::Flush::Yes, OnlyHis))
        throw disk::Refusal(path, error);
}

std::string Secrets::Own(std::string_view purpose) {
    Files::DataFolder();
    return Sha256Hex(g_key + std::string(purpose));
}

// Each lies there as nonce, tag and cipher.
std::string Secrets::Get(std::string_view name) {
    const std::string sealed = Base64Decode(ReadStore()[name].Text()).value_or("");
    if (sealed.size() < NonceSize + TagSize) return {};
    std::string tag = sealed.substr(NonceSize, TagSize);
    const auto plain = Crypt(false, std::string_view(sealed).substr(NonceSize + TagSize), name, sealed, tag);
    if (!plain) LogInfo("the secret {} in {} can't be opened with this player's key", name, StorePath());
    return plain.value_or("");
}

bool Secrets::Set(std::string_view name, std::string_view text) {
    std::string tag(TagSize, '\0');
    const std::string nonce = RandomBytes(NonceSize), cipher = *Crypt(true, text, name, nonce, tag);
    const std::string store = ReadStore().Set(name, Base64Encode(nonce + tag + cipher)).WriteTyped();
    const std::error_code error = disk::Replace(StorePath(), store, disk::Flush::Yes, OnlyHis);
    if (error) LogError("{} can't be written: {}", StorePath(), error.message());
    return !error;
}

}  // namespace engine
