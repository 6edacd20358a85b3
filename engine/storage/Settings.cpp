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

thread_local bool g_changedHere = false;

class Store {
public:
    explicit Store(std::string folder) : m_folder(std::move(folder)) {
        File().Load([this](const std::string& text) { Take(text); });
    }

    const std::string& Folder() const { return m_folder; }

    template <typename T>
    const T* Find(std::string_view key) const {
        const auto found = m_values.find(key);
        return found == m_values.end() ? nullptr : std::get_if<T>(&found->second);
    }
    bool Has(std::string_view key) const { return m_values.contains(key); }

    void Set(std::string_view key, Value value) {
        const auto found = m_values.find(key);
        if (found != m_values.end() && found->second == value) return;
        m_changed = g_changedHere = true;
        if (found != m_values.end())
            found->second = std::move(value);
        else
            m_values.emplace(key, std::move(value));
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
        for (; text.size() > Largest; text = Text()) DropLongest();
        File().Write(text);
    }

private:
    BackedFile File() const { return BackedFile(m_folder + "/settings.json", ".bkp"); }

    std::string Text() const {
        Json json = Json::Object();
        for (const auto& [key, value] : m_values)
            json.Add(key, std::visit([](const auto& one) { return Json(one); }, value));
        return json.WriteTyped() + "\n";
    }
    // Because of one that is too long the next start would refuse them all.
    void DropLongest() {
        const auto longest = std::ranges::max_element(m_values, {}, [](const auto& entry) {
            const auto* text = std::get_if<std::string>(&entry.second);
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
                m_values.insert_or_assign(key, value.Text());
            else if (value.IsReal())
                m_values.insert_or_assign(key, value.Float());
            else
                m_values.insert_or_assign(key, value.Int());
        }
    }

    static constexpr std::size_t Largest = 1 << 20;

    std::string m_folder;
    std::map<std::string, Value, std::less<>> m_values;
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
bool Settings::Has(std::string_view key) { return Current().Has(key); }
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
