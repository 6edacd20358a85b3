#include "game/career/Saving/CareerFile.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/system/Saving/SingleSaveProfilePaths.h"

namespace kickvane {

// With those that aren't written as a CareerFile.
static std::set<std::string_view>& Names() {
    static std::set<std::string_view> names{"Equipos",        "Competiciones",       "Temporada",
                                            "SeasonsHistory", "PlayerCareerStats",   "PlayerAwards",
                                            "PlayerPrefs",    "ProfileNotifications"};
    return names;
}

CareerFile::CareerFile(const char* name, SaveFile::End end) : m_name(name), m_end(end) { Names().insert(name); }

bool CareerFile::IsName(std::string_view name) {
    constexpr std::string_view Ending = ".txt";
    return name.ends_with(Ending) && Names().contains(name.substr(0, name.size() - Ending.size()));
}

int CareerFile::Profile() { return SingleSaveProfilePaths::ResolveProfileId(); }

std::string CareerFile::Path(int profile) const {
    return engine::Files::DataFolder() + "/" + std::to_string(profile < 0 ? 0 : profile) + "/" + m_name + ".txt";
}

bool CareerFile::Load(int profile, const std::function<void(const engine::Json&)>& take) const {
    return SaveFile(Path(profile)).Load(take) == SaveFile::Found::Yes;
}

bool CareerFile::Load(int profile, const std::function<void()>& forget,
                      const std::function<void(const engine::Json&)>& take) const {
    forget();
    const bool isRead = Load(profile, take);
    if (!isRead) forget();
    return isRead;
}

void CareerFile::Save(const engine::Json& record, const char* reason) const {
    const int profile = Profile();
    const engine::Files::Together together;
    SaveFile(Path(profile)).Write(record, m_end);
    CloudSaveService::SchedulePush(profile, m_name, reason);
}

// Each element begins with what it is about. The names of some members end with its place in the list.
static void AddOthers(engine::Json& list, const engine::Json& stored) {
    // Else a server or a folder that somebody sends could give him so much that his own has no room in the file.
    constexpr int Most = 500, MostMembers = 16;
    std::set<std::string> known;
    for (const engine::Json& element : list.Items()) known.insert(element[0].Text());
    if (!stored.IsList()) return;
    int place = -1;
    for (const engine::Json& element : stored.Items()) {
        ++place;
        if (!element.IsObject() || element.Count() > MostMembers) continue;
        if (list.Count() >= Most) return;
        const std::string before = std::to_string(place), now = std::to_string(list.Count());
        const bool isHad = std::ranges::any_of(element.Items() | std::views::drop(1), [](const engine::Json& value) {
            return value.Text() != "0" && value.Text() != "False";
        });
        if (!isHad || known.contains(element[0].Text())) continue;
        engine::Json other = engine::Json::Object();
        for (int i = 0; const std::string& name : element.Names())
            other.Set(name.ends_with(before) ? name.substr(0, name.size() - before.size()) + now : name, element[i++]);
        list.Add(std::move(other));
    }
}

void CareerFile::SaveOwned(engine::Json record, const char* reason) const {
    const std::string path = Path(Profile());
    if (const auto stored = engine::Files::Exists(path) ? SaveFile(path).Read() : std::nullopt) {
        if (record.IsList()) AddOthers(record, *stored);
        for (const std::string& name : record.Names())
            if (engine::Json list = record[name]; list.IsList()) {
                AddOthers(list, (*stored)[name]);
                record.Set(name, std::move(list));
            }
    }
    Save(record, reason);
}

void CareerFile::Remove() const { SaveFile(Path(Profile())).Remove(); }

}  // namespace kickvane
