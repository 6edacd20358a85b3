#include "engine/storage/Settings.h"

#include <algorithm>
#include <map>
#include <optional>
#include <utility>
#include <variant>

#include "engine/core/Log.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

namespace engine {
namespace {

using Value = std::variant<int, float, std::string>;

struct Setting {
    Value value;
    mutable bool isUsed = false;  // since the start
};

thread_local bool g_changedHere = false;

class Store {
public:
    explicit Store(std::string folder) : m_folder(std::move(folder)) {
        File().Load([this](const std::string& text) { Take(text); });
    }

    const std::string& Folder() const { return m_folder; }

    template <typename T>
    const T* Find(std::string_view key) const {
        const Setting* found = Find(key);
        return found ? std::get_if<T>(&found->value) : nullptr;
    }
    const Setting* Find(std::string_view key) const {
        const auto found = m_values.find(key);
        if (found == m_values.end()) return nullptr;
        found->second.isUsed = true;
        return &found->second;
    }

    void Set(std::string_view key, Value value) {
        if (const Setting* found = Find(key); found && found->value == value) return;
        m_changed = g_changedHere = true;
        m_values.insert_or_assign(std::string(key), Setting{std::move(value), true});
    }
    void Delete(std::string_view key) {
        const auto found = m_values.find(key);
        if (found == m_values.end()) return;
        m_values.erase(found);
        m_changed = g_changedHere = true;
    }
    void DeleteAll() {
        m_changed = g_changedHere = true;
        m_values.clear();
    }

    void Save() {
        if (!m_changed) return;
        m_changed = false;
        std::string text = Text();
        if (text.size() > Largest || m_values.size() > Most) {
            DropUnused();
            text = Text();
        }
        for (; text.size() > Largest; text = Text()) DropLongest();
        File().Write(text);
    }

private:
    BackedFile File() const { return BackedFile(m_folder + "/settings.json", ".bkp"); }

    std::string Text() const {
        Json json = Json::Object();
        for (const auto& [key, value] : m_values)
            json.Add(key, std::visit([](const auto& one) { return Json(one); }, value.value));
        return json.WriteTyped() + "\n";
    }
    // The next start would refuse them all because of too many or of one that is too long. What nobody has asked for
    // yet can be spared best.
    void DropUnused() {
        if (std::erase_if(m_values, [](const auto& entry) { return !entry.second.isUsed; }))
            LogError("there are too many settings: those that the game hasn't used since its start are dropped");
    }
    void DropLongest() {
        const auto longest = std::ranges::max_element(m_values, {}, [](const auto& entry) {
            const auto* text = std::get_if<std::string>(&entry.second.value);
            return entry.first.size() + (text ? text->size() : 0);
        });
        LogError("the setting {} is too long to be kept", TextStart(longest->first, 40));
        m_values.erase(longest);
    }

    void Take(const std::string& text) {
        if (text.size() > Largest) throw JsonError("it has more settings than the game");
        const Json json = Json::ParseOrThrow(text);
        if (!json.IsObject()) throw JsonError("no settings");
        for (int i = 0; i < json.Count(); ++i) {
            const Json& value = json[i];
            const std::string& key = json.Names()[static_cast<std::size_t>(i)];
            if (value.GetKind() == Json::Kind::Text)
                m_values.insert_or_assign(key, Setting{value.Text()});
            else if (value.IsReal())
                m_values.insert_or_assign(key, Setting{value.Float()});
            else
                m_values.insert_or_assign(key, Setting{value.Int()});
        }
    }

    static constexpr std::size_t Largest = 1 << 20, Most = JsonLimits().values - 1;

    std::string m_folder;
    std::map<std::string, Setting, std::less<>> m_values;
    bool m_changed = false;
};

std::optional<Store> g_store;
std::string g_folder;  // empty: the data folder

Store& Current() {
    const std::string& folder = g_folder.empty() ? Files::DataFolder() : g_folder;
    if (!g_store || g_store->Folder() != folder) {
        g_changedHere = false;  // reading it may write it, which must not come back here
        g_store.emplace(folder);
    }
    return *g_store;
}

template <typename T, typename Fallback>
T Get(std::string_view key, Fallback fallback) {
    const T* value = Current().Find<T>(key);
    return value ? *value : T(fallback);
}

}  // namespace

int Settings::GetInt(std::string_view key, int fallback) { return Get<int>(key, fallback); }
float Settings::GetFloat(std::string_view key, float fallback) { return Get<float>(key, fallback); }
std::string Settings::GetText(std::string_view key, std::string_view fallback) {
    return Get<std::string>(key, fallback);
}
void Settings::SetInt(std::string_view key, int value) { Current().Set(key, value); }
void Settings::SetFloat(std::string_view key, float value) { Current().Set(key, value); }
void Settings::SetText(std::string_view key, std::string_view value) { Current().Set(key, std::string(value)); }
bool Settings::Has(std::string_view key) { return Current().Find(key) != nullptr; }
void Settings::Delete(std::string_view key) { Current().Delete(key); }
void Settings::DeleteAll() { Current().DeleteAll(); }
void Settings::Save() { Current().Save(); }
void Settings::SaveChangesOfThisThread() {
    if (std::exchange(g_changedHere, false) && g_store) Save();
}
void Settings::Open(std::string folder) {
    g_folder = std::move(folder);
    g_store.reset();
}

}  // namespace engine
