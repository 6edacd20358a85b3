#include "engine/storage/Settings.h"

#include <map>
#include <optional>
#include <utility>

#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

namespace engine {
namespace {

std::optional<std::map<std::string, Json, std::less<>>> g_values;  // none until somebody asks
bool g_hasChanged = false;
thread_local bool g_hasChangedHere = false;
int g_changes = 0;

void NoteChange() {
    g_hasChanged = g_hasChangedHere = true;
    ++g_changes;
}

BackedFile File() { return BackedFile(Files::DataFolder() + "/settings.json", ".bkp"); }

auto& Values() {
    if (g_values) return *g_values;
    const BackedFile file = File();
    g_values.emplace();
    file.Load([](const std::string& text) {
        const Json json = Json::ParseOrThrow(text);
        if (!json.IsObject()) throw JsonError("no settings");
        for (std::size_t i = 0; i < json.Items().size(); ++i)
            g_values->insert_or_assign(json.Names()[i], json.Items()[i]);
    });
    return *g_values;
}

const Json& Find(std::string_view key) {
    static const Json none;
    const auto found = Values().find(key);
    return found == Values().end() ? none : found->second;
}

void Set(std::string_view key, const Json& value) {
    const Json& last = Find(key);
    if (last.GetKind() == value.GetKind() && last.IsReal() == value.IsReal() && last.Text() == value.Text()) return;
    Values().insert_or_assign(std::string(key), value);
    NoteChange();
}

}  // namespace

int Settings::GetInt(std::string_view key, int fallback) {
    const Json& value = Find(key);
    return value.GetKind() == Json::Kind::Number && !value.IsReal() ? value.Int() : fallback;
}
float Settings::GetFloat(std::string_view key, float fallback) {
    return Find(key).IsReal() ? Find(key).Float() : fallback;
}
std::string Settings::GetText(std::string_view key, std::string_view fallback) {
    const Json& value = Find(key);
    return value.GetKind() == Json::Kind::Text ? value.Text() : std::string(fallback);
}
void Settings::SetInt(std::string_view key, int value) { Set(key, value); }
void Settings::SetFloat(std::string_view key, float value) { Set(key, value); }
void Settings::SetText(std::string_view key, std::string_view value) { Set(key, value); }

bool Settings::Has(std::string_view key) { return !Find(key).IsNone(); }
void Settings::Delete(std::string_view key) {
    if (!Has(key)) return;
    Values().erase(std::string(key));
    NoteChange();
}
void Settings::DeleteAll() {
    Values().clear();
    NoteChange();
}
int Settings::Changes() { return g_changes; }

void Settings::Save() {
    if (!std::exchange(g_hasChanged, false)) return;
    Json json = Json::Object();
    for (const auto& [key, value] : Values()) json.Add(key, value);
    File().Write(json.WriteTyped() + "\n");
}
void Settings::SaveChangesOfThisThread() {
    if (std::exchange(g_hasChangedHere, false)) Save();
}
void Settings::Forget() {
    g_values.reset();
    g_hasChanged = g_hasChangedHere = false;
}

}  // namespace engine
