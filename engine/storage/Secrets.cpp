#include "engine/storage/Secrets.h"

#include <openssl/evp.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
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

std::string StorePath() { return Files::DataFolder() + "/secrets.json"; }

std::string g_key;

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

// AES-256-GCM; the name belongs to what is sealed, so that two entries can't be swapped.
std::string Seal(std::string_view plain, std::string_view name, const std::string& key) {
    const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    const std::string nonce = RandomBytes(NonceSize);
    std::string cipher(plain.size(), '\0'), tag(TagSize, '\0');
    int length = 0;
    EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce));
    EVP_EncryptUpdate(context.get(), nullptr, &length, Bytes(name), static_cast<int>(name.size()));
    EVP_EncryptUpdate(context.get(), Bytes(cipher), &length, Bytes(plain), static_cast<int>(plain.size()));
    EVP_EncryptFinal_ex(context.get(), Bytes(cipher) + length, &length);
    EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, TagSize, tag.data());
    return nonce + tag + cipher;
}

std::optional<std::string> Unseal(std::string_view sealed, std::string_view name, const std::string& key) {
    if (sealed.size() < NonceSize + TagSize) return {};
    const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string tag(sealed.substr(NonceSize, TagSize));
    const std::string_view cipher = sealed.substr(NonceSize + TagSize);
    std::string plain(cipher.size(), '\0');
    int length = 0;
    EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(sealed));
    EVP_DecryptUpdate(context.get(), nullptr, &length, Bytes(name), static_cast<int>(name.size()));
    EVP_DecryptUpdate(context.get(), Bytes(plain), &length, Bytes(cipher), static_cast<int>(cipher.size()));
    EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, TagSize, tag.data());
    if (EVP_DecryptFinal_ex(context.get(), Bytes(plain) + length, &length) != 1) return {};
    return plain;
}

Json ReadStore() {
    const disk::Patience patience;
    const std::optional<std::string> text = Files::Read(StorePath());
    if (!text) return Json::Object();
    constexpr std::size_t Largest = 64 << 10;
    std::string error = "too long, or no object";
    std::optional<Json> json = text->size() <= Largest ? Json::Parse(*text, &error) : std::nullopt;
    if (json && json->IsObject()) return std::move(*json);
    Files::SetAside(StorePath(), error);
    return Json::Object();
}

bool WriteStore(const Json& json) {
    const std::error_code error = Files::TryWriteAtomic(StorePath(), json.WriteTyped(), Files::Access::Private);
    if (error) LogError("{} can't be written: {}", StorePath(), error.message());
    return !error;
}

// The first versions asked for the machine and the user each time, and another system was another player.
std::string WithOrigin(const std::string& key) {
    std::string machine;
    for (const char* file : {"/etc/machine-id", "/var/lib/dbus/machine-id"})
        if (machine.empty()) machine = Trim(Files::Read(file).value_or(""));
    return format("{} {} {}", key, machine, getuid());
}

// They also followed XDG_STATE_HOME, which a terminal may know and the desktop not.
std::string FormerPath() {
    const char* folder = Files::OwnFolder() == Files::DataFolder() ? nullptr : std::getenv("XDG_STATE_HOME");
    const std::string path = folder ? format("{}/kickvane/secrets.owner", folder) : "";
    struct stat file{};  // whoever else put one there would know the key
    return stat(path.c_str(), &file) == 0 && file.st_uid != getuid() ? "" : path;
}

}  // namespace

// Without it the sealed texts can't be opened any more, so none ever takes its place.
void Secrets::LoadKey() {
    const std::string folder = Files::OwnFolder(), path = folder + "/secrets.owner";
    std::error_code ignored;
    if (folder != Files::DataFolder() && std::filesystem::equivalent(folder, Files::DataFolder(), ignored))
        throw std::runtime_error(
            Files::DataFolder() +
            "\nleads to the folder that holds the key to your account.\nLet it lead to another folder.");
    disk::RequireRights(folder);
    const std::string found = Files::Exists(path) ? path : FormerPath();
    const std::string text = Files::Read(found).value_or("");
    disk::RequireAnswers();
    g_key = text.substr(0, text.size() - std::min(text.size(), DigestSize));
    if (text == g_key + Sha256Hex(g_key)) return;
    const bool isNew = !Files::Exists(found);
    if (!isNew && text.size() != KeySize)
        throw std::runtime_error(found +
                                 "\nis the key to your account, and damaged.\nPut it back from a backup, or "
                                 "remove it to go on with a new account.");
    g_key = WithOrigin(isNew ? RandomBytes(KeySize) : text);
    const std::error_code error = Files::TryWriteAtomic(path, g_key + Sha256Hex(g_key), Files::Access::Private);
    if (!error || !isNew) return;
    const bool isClosed = error == std::errc::permission_denied;
    throw std::runtime_error(
        format("{}\nis to hold the key to your account, and can't be written:\n{}.{}", path, error.message(),
               isClosed ? "\nThis makes its folder yours again:\nsudo chown -R \"$USER\" ~/.local" : ""));
}

std::string Secrets::Own(std::string_view purpose) {
    Files::DataFolder();
    return Sha256Hex(g_key + std::string(purpose));
}

// A text can't be lengthened under its seal, since the key comes last.
std::string Secrets::SealOf(std::string_view name, std::string_view text) {
    return Sha256Hex(Sha256Hex(text) + Own(name));
}

std::string Secrets::Get(std::string_view name) {
    const std::string sealed = Base64Decode(ReadStore()[name].Text()).value_or("");
    if (sealed.empty()) return {};
    const std::optional<std::string> plain = Unseal(sealed, name, Own(""));
    if (!plain) LogInfo("the secret {} in {} can't be opened with this player's key", name, StorePath());
    return plain.value_or("");
}

bool Secrets::Has(std::string_view name) { return !Get(name).empty(); }

bool Secrets::Set(std::string_view name, std::string_view text) {
    return WriteStore(ReadStore().Set(name, Base64Encode(Seal(text, name, Own("")))));
}

void Secrets::Delete(std::string_view name) {
    Json store = ReadStore();
    if (!store.Has(name)) return;
    store.Remove(name);
    WriteStore(store);
}

}  // namespace engine
