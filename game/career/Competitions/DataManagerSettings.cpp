#include <limits>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/system/Saving/Encryption.h"
#include "game/system/Saving/PrefKey.h"

// The settings store as files of the data folder, which travel with a backup of it.
namespace kickvane {

using namespace engine;

static std::string ExportPath(const std::string& folder) {
    return Files::DataFolder() + (folder.empty() ? "" : "/" + folder) + "/PlayerPrefs.txt";
}

// The store tells a value's type only by giving back the default for the others.
static std::optional<Json> ExportEntry(const std::string& key) {
    constexpr const char* NoText = "\x01";
    constexpr float NoNumber = -3.1415927F;
    constexpr int NoInteger = std::numeric_limits<int>::min();
    Json entry = Json::Object();
    const auto give = [&](const char* type, const std::string& value) {
        return std::optional(entry.Set("Type", type).Set("Key", key).Set("Value", value));
    };
    if (const std::string text = Settings::GetText(key, NoText); text != NoText)
        return text.empty() ? std::nullopt : give("string", text);
    if (const float number = Settings::GetFloat(key, NoNumber); number != NoNumber)
        return give("float", ShortestText(number));
    if (const int integer = Settings::GetInt(key, NoInteger); integer != NoInteger)
        return give("int", std::to_string(integer));
    return std::nullopt;
}

// Each career's file holds its own settings after those of the careers before it; the last file holds all of them.
void DataManager::SavePlayerPrefs() {
    std::vector<std::string> folders;
    for (const auto& [id, profile] : ProfileManager::Required().profiles) folders.push_back(std::to_string(id));
    folders.emplace_back();
    Json list = Json::List();
    for (const std::string& folder : folders) {
        for (const PrefKey* key : PrefKey::All())
            if (auto exported = ExportEntry(std::string(key->Name) + (folder.empty() ? "" : "_" + folder)))
                list.Add(std::move(*exported));
        Files::WriteAtomic(ExportPath(folder), Encryption::Encrypt(list.WriteTexts()));
    }
}

void DataManager::LoadPlayerPrefs() {
    const std::string stored = Files::Read(ExportPath("")).value_or("");
    if (stored.empty()) return;
    const Json list = Json::ParseOrThrow(Encryption::Decrypt(stored));
    for (const Json& entry : list.Items()) {
        const std::string &type = entry["Type"].Text(), &key = entry["Key"].Text();
        if (type == "string") Settings::SetText(key, entry["Value"].Text());
        if (type == "float") Settings::SetFloat(key, entry["Value"].Float());
        if (type == "int") Settings::SetInt(key, entry["Value"].Int());
    }
}

}  // namespace kickvane
