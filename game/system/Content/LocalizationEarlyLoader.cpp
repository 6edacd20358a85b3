#include "game/system/Content/LocalizationEarlyLoader.h"

#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Services/Services.h"

namespace kickvane {
namespace {

// The packages' table, else the one that the game brings along.
constexpr const char* LocalizationAssetAddresses[] = {"Assets/ArtRes/StaticAssets/Localization.txt",
                                                      "res#Localization"};
bool g_loaded = false;

}  // namespace

bool LocalizationEarlyLoader::IsLoaded() { return g_loaded; }

void LocalizationEarlyLoader::ApplySavedLanguage() {
    engine::Localization::SetLanguage(engine::Settings::GetText(PlayerPrefKeys::SETTINGS_LANGUAGE(), "Chinese"));
}

std::string_view LocalizationEarlyLoader::StripUtf8Bom(std::string_view bytes) {
    return bytes.starts_with("\xEF\xBB\xBF") ? bytes.substr(3) : bytes;
}

engine::Task<> LocalizationEarlyLoader::LoadAsync() {
    g_loaded = false;
    std::shared_ptr<const engine::TextAsset> table;
    for (const char* address : LocalizationAssetAddresses) {
        table = co_await Services::Loader().LoadAssetAsync<engine::TextAsset>(address);
        if (!table) continue;
        Services::Loader().UnloadAsset(address);
        break;
    }
    if (!table)
        co_return engine::LogError(
            "[LocalizationEarlyLoader] there are no texts, neither in the packages nor built in");
    const std::string_view text = StripUtf8Bom(table->Text());
    if (text.empty()) co_return engine::LogError("[LocalizationEarlyLoader] Localization 文本为空。");
    if (!engine::Localization::LoadCSV(text))
        co_return engine::LogError("[LocalizationEarlyLoader] Localization.LoadCSV 解析失败，请检查 CSV 格式。");
    ApplySavedLanguage();
    // A name that the table doesn't know gives way to the language shown.
    engine::Settings::SetText(PlayerPrefKeys::SETTINGS_LANGUAGE(), engine::Localization::Language());
    g_loaded = true;
}

}  // namespace kickvane
