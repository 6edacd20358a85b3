#include "game/Career/CareerFile.h"

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/Persistence/CloudSaveService.h"
#include "game/Persistence/SingleSaveProfilePaths.h"

namespace kickvane {

int CareerFile::Profile() { return SingleSaveProfilePaths::ResolveProfileId(); }

std::string CareerFile::Path(int profile) const {
    return engine::Files::DataFolder() + "/" + std::to_string(profile < 0 ? 0 : profile) + "/" + m_name + ".txt";
}

bool CareerFile::Load(int profile, const std::function<void(const engine::Json&)>& take) const {
    return SaveFile(Path(profile)).Load(take) == SaveFile::Found::Yes;
}

void CareerFile::Save(const engine::Json& record, const char* reason) const {
    const int profile = Profile();
    SaveFile(Path(profile)).Write(record, m_end);
    CloudSaveService::SchedulePush(profile, m_name, reason);
}

void CareerFile::Remove() const {
    CloudSaveService::NoteRemoved(m_name);
    SaveFile(Path(Profile())).Remove();
}

}  // namespace kickvane
