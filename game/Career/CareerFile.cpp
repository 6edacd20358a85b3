/*
 * Maps a named career record to a text file in a folder per profile, and loads, saves and removes
 * it there. Constructing a CareerFile also enters its name in a shared set, which IsName consults.
 * Saving and removing also tell the cloud service and act on the profile that Profile() resolves
 * at that moment, while loading takes the profile as an argument.
 */
#include "game/Career/CareerFile.h"

#include <set>

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/Persistence/CloudSaveService.h"
#include "game/Persistence/SingleSaveProfilePaths.h"

namespace kickvane {

// With those that aren't written as a CareerFile.
static std::set<std::string_view>& Names() {
    // Built on first use, so constants in other files can register their names during static
    // initialization.
    static std::set<std::string_view> names{"Equipos",        "Competiciones",       "Temporada",
                                            "SeasonsHistory", "PlayerCareerStats",   "PlayerAwards",
                                            "PlayerPrefs",    "ProfileNotifications"};
    return names;
}

// The set holds views and not copies, so the name must outlive it, as a string literal does.
CareerFile::CareerFile(const char* name, SaveFile::End end) : m_name(name), m_end(end) { Names().insert(name); }

// "Equipos.txt" passes; "Equipos" lacks the ending, and ".txt" leaves an empty name that isn't in
// the set.
bool CareerFile::IsName(std::string_view name) {
    constexpr std::string_view Ending = ".txt";
    return name.ends_with(Ending) && Names().contains(name.substr(0, name.size() - Ending.size()));
}

int CareerFile::Profile() { return SingleSaveProfilePaths::ResolveProfileId(); }

// A negative profile falls back to folder 0, so -1 and 0 share the same file.
std::string CareerFile::Path(int profile) const {
    return engine::Files::DataFolder() + "/" + std::to_string(profile < 0 ? 0 : profile) + "/" + m_name + ".txt";
}

bool CareerFile::Load(int profile, const std::function<void(const engine::Json&)>& take) const {
    return SaveFile(Path(profile)).Load(take) == SaveFile::Found::Yes;
}

bool CareerFile::Load(int profile, const std::function<void()>& forget,
                      const std::function<void(const engine::Json&)>& take) const {
    // Forgetting first keeps values of an earlier profile out of the new one; forgetting again
    // after a failed load drops whatever take may have set by then.
    forget();
    const bool isRead = Load(profile, take);
    if (!isRead) forget();
    return isRead;
}

void CareerFile::Save(const engine::Json& record, const char* reason) const {
    const int profile = Profile();
    // Lives to the end of the function, so it spans both the write and the scheduled push.
    const engine::Files::Together together;
    SaveFile(Path(profile)).Write(record, m_end);
    CloudSaveService::SchedulePush(profile, m_name, reason);
}

void CareerFile::Remove() const {
    CloudSaveService::NoteRemoved(m_name);
    SaveFile(Path(Profile())).Remove();
}

}  // namespace kickvane
