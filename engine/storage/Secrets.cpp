#include "engine/storage/Secrets.h"

#include <openssl/evp.h>
#include <unistd.h>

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

constexpr std::size_t KeySize = 32, NonceSize = 12, TagSize = 16;

std::string StorePath() { return Files::DataFolder() + "/secrets.json"; }

// A key only counts together with the machine and the user: who copies a home folder copies no login.
std::string Bind(const std::string& key, std::string_view purpose = "") {
    std::string machine;
    for (const char* file : {"/etc/machine-id", "/var/lib/dbus/machine-id"})
        if (machine.empty()) machine = Trim(Files::Read(file).value_or(""));
    return Sha256Hex(format("{} {} {}{}", key, machine, getuid(), purpose));
}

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

std::string KeyPath() { return Files::OwnFolder() + "/secrets.owner"; }

// Made when it is first needed. Without it the sealed texts can't be opened any more, so none ever takes its place.
std::optional<std::string> PlayerKey() {
    const std::string path = KeyPath();
    std::optional<std::string> key = Files::Read(path);
    if (key && key->size() == KeySize) return key;
    if (Files::Exists(path)) return {};
    key = RandomBytes(KeySize);
    const std::error_code error = Files::TryWriteAtomic(path, *key, Files::Access::Private);
    if (!error) return key;
    LogError("{} can't be written: {}", path, error.message());
    return {};
}

}  // namespace

void Secrets::RequireKey() {
    disk::RequireRights(Files::OwnFolder());
    if (!PlayerKey() && Files::Exists(KeyPath()))
        throw std::runtime_error(KeyPath() +
                                 "\nis the key to your account, and damaged.\nPut it back from a backup, or "
                                 "remove it to go on with a new account.");
}

std::string Secrets::Own(std::string_view purpose) { return Bind(PlayerKey().value_or(RandomBytes(KeySize)), purpose); }

// A text can't be lengthened under its seal, since the key comes last.
std::string Secrets::SealOf(std::string_view name, std::string_view text) {
    return Sha256Hex(Sha256Hex(text) + Own(name));
}

std::string Secrets::Get(std::string_view name) {
    const std::optional<std::string> key = PlayerKey();
    const std::string sealed = Base64Decode(ReadStore()[name].Text()).value_or("");
    if (sealed.empty()) return {};
    std::optional<std::string> plain = key ? Unseal(sealed, name, Bind(*key)) : std::nullopt;
    if (!plain) LogInfo("the secret {} in {} can't be opened with this installation's key", name, StorePath());
    return plain.value_or("");
}

bool Secrets::Has(std::string_view name) { return !Get(name).empty(); }

bool Secrets::Set(std::string_view name, std::string_view text) {
    const std::optional<std::string> key = PlayerKey();
    return key && WriteStore(ReadStore().Set(name, Base64Encode(Seal(text, name, Bind(*key)))));
}

void Secrets::Delete(std::string_view name) {
    Json store = ReadStore();
    if (!store.Has(name)) return;
    store.Remove(name);
    WriteStore(store);
}

}  // namespace engine
