/*
 * Loads the text table, then applies the saved language and records whether any language came of
 * it. LoadAsync prefers the packed texts and falls back to the built-in ones.
 */
#include "game/Framework/LocalizationEarlyLoader.h"

#include "engine/core/Log.h"
#include "engine/storage/Content.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "game/Persistence/PlayerPrefKeys.h"

namespace kickvane {
namespace {

constexpr const char* PackedTexts = "Assets/ArtRes/StaticAssets/Localization";
constexpr const char* BuiltInTexts = "Resources/Localization";
bool g_loaded = false;

}  // namespace

bool LocalizationEarlyLoader::IsLoaded() { return g_loaded; }

void LocalizationEarlyLoader::ApplySavedLanguage() {
    engine::Localization::SetLanguage(engine::Settings::GetText(PlayerPrefKeys::SETTINGS_LANGUAGE(), "Chinese"));
}

engine::Task<> LocalizationEarlyLoader::LoadAsync() {
    // Cleared first, so that during a reload, and after one that finds no texts, IsLoaded answers
    // false.
    g_loaded = false;
    co_await engine::NextFrame();
    const char* texts = engine::Content::Has(PackedTexts) ? PackedTexts : BuiltInTexts;
    if (!engine::Content::Has(texts)) {
        engine::LogError("[LocalizationEarlyLoader] there are no texts, neither in the packages nor built in");
        co_return;
    }
    engine::Localization::Load(texts);
    // Must follow Load and precede the write below: the language in effect is what gets saved, and
    // it would overwrite the player's choice if that weren't applied yet.
    ApplySavedLanguage();
    // A name that the table doesn't know gives way to the language shown.
    engine::Settings::SetText(PlayerPrefKeys::SETTINGS_LANGUAGE(), engine::Localization::Language());
    g_loaded = !engine::Localization::Languages().empty();
}

}  // namespace kickvane
