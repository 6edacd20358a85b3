#include "game/Career/CareerFile.h"

#include <exception>

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/Persistence/CloudSaveService.h"
#include "game/Persistence/SaveFile.h"
#include "game/Persistence/SingleSaveProfilePaths.h"

namespace kickvane {

int CareerFile::Profile() { return SingleSaveProfilePaths::ResolveProfileId(); }

std::string CareerFile::Path(int profile) const {
    return engine::Files::DataFolder() + "/" + std::to_string(profile < 0 ? 0 : profile) + "/" + m_name + ".txt";
}

bool CareerFile::Load(int profile, const std::function<void(const engine::Json&)>& take) const {
    const SaveFile file(Path(profile));
    for (int copy = 0; copy < 2; ++copy) {
        const auto record = file.Read();
        if (!record) return false;
        try {
            take(*record);
            return true;
        } catch (const std::exception& error) {
            engine::Files::SetAside(file.Path(), error.what());
        }
    }
    return false;
}

void CareerFile::Save(const engine::Json& record, const char* reason) const {
    const int profile = Profile();
    SaveFile(Path(profile))
        .Write(record, m_options.hasCopy ? SaveFile::Backup::Renew : SaveFile::Backup::None,
               m_options.lineEnd ? SaveFile::End::LineFeed : SaveFile::End::Nothing);
    if (m_options.toCloud) CloudSaveService::SchedulePush(profile, m_name, reason);
}

void CareerFile::Remove() const { engine::Files::Remove(Path(Profile())); }

}  // namespace kickvane
