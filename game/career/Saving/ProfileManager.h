#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Saving/Profile.h"

namespace kickvane {

// The list of careers. There is one at most, with the index 0: whatever the file holds, one is kept.
class ProfileManager : public engine::Component, public engine::Single<ProfileManager> {
public:
    // A career was loaded or created: managers read their files of it now. Who finds none writes what he begins with:
    // else his next device gets that of a deleted career from the store. Given its index.
    engine::Event<int> OnProfileLoadedCallback;

    using ProfileMap = engine::OrderedMap<int, Profile>;
    ProfileMap profiles;
    int TotalProfiles() const { return profiles.Size(); }
    Profile& CurrentProfile();  // the selected one, which must be there

    // A new footballer signs with his first club. Raises when he has a career already, or when no season can begin:
    // then nothing has changed.
    void BeginCareer(const std::string& name, int nationId, int clubId, int shirtNumber);
    void LoadCareer();  // the one that there is

    // False, and nothing is written, when there is a career with this index.
    bool CreateProfileData(int index, const std::string& name, int nationId, int teamId, bool inNationalTeam,
                           int shirtNumber, const std::string& backendId);
    void UpdateSelectedProfile();  // from the player, the season and the club's league
    void OnMatchesUpdated();
    void ProfileLoaded(int index);
    int FindPlayerLeague(int teamId) const;  // 0 for none
    int GetFirstFreeProfile() const { return 0; }

    bool SaveProfilesJson() { return SaveProfilesJson(profiles); }
    bool SaveProfilesJson(const ProfileMap& list);
    // Keeps the list as it is when the file can't be read.
    bool LoadProfilesJson();
    void ReloadProfilesFromDiskIfPresent();
    void NormalizeToSingleSave();

    void DeleteProfileFromDictionary(int index);
    static void DeleteProfileStorageFolder(int index);
    // Settings too, and what is written until the game has ended.
    void DeleteAllLocalGameData();
    static void DeleteLocalFiles();
    static void DeleteFileIfExists(const std::string& path);

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    std::string m_path;
    std::vector<std::string> m_saveFiles;  // "/0/Name.txt": made empty for a new career
};

}  // namespace kickvane
