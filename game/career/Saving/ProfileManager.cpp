#include "game/career/Saving/ProfileManager.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/career/World/JsonSerializer.h"
#include "game/career/World/Liga.h"
#include "game/system/Basics/Director.h"
#include "game/system/Saving/FileIOSystem.h"
#include "game/system/Saving/PersistentDataPathSystem.h"
#include "game/system/Saving/PlayerPrefKeys.h"
#include "game/system/Saving/SavableData.h"
#include "game/system/Saving/SaveFile.h"
#include "game/system/Saving/SingleSaveProfilePaths.h"

namespace kickvane {
namespace {

constexpr int SlotsEverUsed = 100;

std::string DataPath(std::string_view relative) {
    return engine::format("{}{}{}", PersistentDataPathSystem::GetPersistentDataPath(),
                          relative.starts_with('/') ? "" : "/", relative);
}
std::string FolderOf(int index) { return DataPath("/" + std::to_string(index)); }
// Careers that were in no list, see below.
std::string AsideOf(int number) { return engine::format("{}.damaged-{}", FolderOf(0), number); }
int SelectedProfile() { return Director::Required().selectedProfile; }

// What else lies there isn't the game's to remove.
void RemoveCareerFiles(const std::string& folder) { engine::BackedFile::RemoveAll(folder, &CareerFile::IsName); }

// A folder with a season in it belongs to a career whose list was lost. Only the guide's file is the new one's already.
void SetAsideUnlistedCareer(const std::string& folder) {
    const engine::BackedFile season(folder + "/Temporada.txt"), guide(folder + "/Tutorial.txt");
    if (!engine::Files::Exists(season.Path()) && !engine::Files::Exists(season.CopyPath())) return;
    const std::optional<std::string> progress = engine::Files::Read(guide.Path());
    engine::Files::SetAside(folder, "its career is in no list");
    RemoveCareerFiles(folder);
    if (progress) guide.Write(*progress);
}

// Managers save once more when they hear that the game ends.
bool g_leavesNothing = false;
const bool g_deletesAtTheEnd = engine::Runtime::AddResetWork([] {
    if (std::exchange(g_leavesNothing, false)) ProfileManager::DeleteLocalFiles();
});

}  // namespace

ENGINE_LASTING(ProfileManager);

void ProfileManager::DescribeFields(engine::FieldList& fields) { fields("saveFiles", m_saveFiles); }

void ProfileManager::OnStart() {
    m_path = DataPath("/Profiles");
    LoadProfilesJson();
    NormalizeToSingleSave();
}

bool ProfileManager::LoadProfilesJson() {
    ProfileMap loaded;
    const SaveFile::Found found = SaveFile(m_path).Load([&](const engine::Json& list) {
        loaded.Clear();
        for (const engine::Json& row : list.Items()) {
            const std::unique_ptr<Profile> profile = JsonSerializer::DeserializeProfile(row);
            if (profile->TeamID == 0 || profile->NationID == 0)
                throw engine::JsonError("a career has no club or nation");
            if (!loaded.Has(profile->ID)) loaded[profile->ID] = *profile;
        }
    });
    if (found != SaveFile::Found::Yes) return false;
    profiles = std::move(loaded);
    NormalizeToSingleSave();
    return true;
}

void ProfileManager::ReloadProfilesFromDiskIfPresent() {
    m_path = DataPath("/Profiles");
    LoadProfilesJson();
}

Profile& ProfileManager::CurrentProfile() { return profiles.At(SelectedProfile()); }

void ProfileManager::NormalizeToSingleSave() {
    if (profiles.IsEmpty()) return;
    Profile kept = profiles.Has(0) ? profiles.At(0) : profiles.begin()->second;
    if (profiles.Size() > 1 || kept.ID != 0)
        engine::LogInfo("of {} careers the one of {} is kept", profiles.Size(), kept.Name);
    kept.ID = 0;
    profiles.Clear();
    profiles[0] = std::move(kept);
    if (Director* director = Director::Instance()) director->selectedProfile = 0;
}

bool ProfileManager::SaveProfilesJson(const ProfileMap& list) {
    NormalizeToSingleSave();
    engine::Json json = engine::Json::List();
    for (const auto& [index, profile] : list) json.Add(JsonSerializer::SerializeProfile(profile));
    const engine::Files::Together together;
    engine::Settings::SetText(PlayerPrefKeys::LOCAL_SAVE_TIME(), engine::Clock::Now().Text());
    const bool written = SaveFile(m_path).Write(json, SaveFile::End::Nothing);
    CloudSaveService::SchedulePush(SingleSaveProfilePaths::ResolveProfileId(), "Profiles",
                                   "ProfileManager.SaveProfilesJson");
    return written;
}

// From here on the player is the footballer of this career.
static void Become(const Profile& profile) {
    PlayerMNG::Required().InitializeVars(profile.Name, profile.TeamID, profile.NationID, profile.ConvocadoSeleccion,
                                         profile.TShirtNumber, profile.Age);
}

void ProfileManager::BeginCareer(const std::string& name, int nationId, int clubId, int shirtNumber) {
    using engine::Settings;
    const engine::Files::Together together;
    const int index = GetFirstFreeProfile();
    const std::string begun = engine::Clock::UtcNow().Text(true);  // no other has it, on any device
    if (!CreateProfileData(index, name, nationId, clubId, false, shirtNumber, begun))
        throw std::runtime_error("there is a career already");
    Become(profiles.At(index));
    try {
        CompetitionManager::Required().CreateTemporada();
    } catch (...) {
        DeleteProfileFromDictionary(index);  // none of it reaches the disk
        throw;
    }
    ProfileLoaded(index);

    Settings::SetInt(PlayerPrefKeys::PROFILE_INDEX(), index + 1);
    const int slots = Settings::GetInt(PlayerPrefKeys::FREE_CAREER_SLOTS());
    Settings::SetInt(PlayerPrefKeys::FREE_CAREER_SLOTS(), std::max(slots - 1, 0));
    if (!Settings::Has(PlayerPrefKeys::FIRST_PROFILE()))
        Settings::SetText(PlayerPrefKeys::FIRST_PROFILE(), std::to_string(index));
}

void ProfileManager::LoadCareer() {
    Become(CurrentProfile());
    CompetitionManager::Required().InitCurrentTemporada();
    ProfileLoaded(CurrentProfile().ID);
}

bool ProfileManager::CreateProfileData(int index, const std::string& name, int nationId, int teamId,
                                       bool inNationalTeam, int shirtNumber, const std::string& backendId) {
    if (profiles.Has(index)) {
        engine::LogError("there is a career with the index {} already; {} is not created", index, name);
        return false;
    }
    Profile profile;
    profile.ID = index;
    profile.Name = name;
    profile.NationID = nationId;
    profile.TeamID = teamId;
    profile.CompetitionID = FindPlayerLeague(teamId);
    profile.ConvocadoSeleccion = inNationalTeam;
    profile.TShirtNumber = shirtNumber;
    profile.PFID = backendId;
    profiles[index] = std::move(profile);

    const std::string folder = FolderOf(index);
    SetAsideUnlistedCareer(folder);
    engine::Files::MakeFolder(folder);
    for (const std::string& file : m_saveFiles)  // a server's template may name any
        if (engine::Files::StaysBelow(file.substr(std::min<std::size_t>(1, file.size()))) &&
            !engine::Files::Exists(DataPath(file)))
            engine::Files::WriteAtomic(DataPath(file), "");
    SaveProfilesJson();  // what the disk doesn't take waits for the next save, and he is told
    return true;
}

void ProfileManager::UpdateSelectedProfile() {
    const PlayerMNG& player = PlayerMNG::Required();
    Profile* profile = profiles.Find(SelectedProfile());
    if (!profile) return;
    profile->Age = player.getAge();
    profile->TeamID = player.EquipoID();
    profile->ConvocadoSeleccion = player.ConvocadoSeleccion();
    profile->CompetitionID = FindPlayerLeague(profile->TeamID);
    profile->TShirtNumber = player.TShirtNumber();
    profile->Gems = player.Gems();
    profile->Level = player.Level();
    if (const Temporada* season = CurrentSeason()) profile->Matches = season->PartidosAcumulados();
    SaveProfilesJson();
}

void ProfileManager::OnMatchesUpdated() {
    Profile* profile = profiles.Find(SelectedProfile());
    const Temporada* season = CurrentSeason();
    if (profile && season) profile->Matches = season->PartidosAcumulados();
    SaveProfilesJson();
}

int ProfileManager::FindPlayerLeague(int teamId) const {
    const Liga* league = CurrentSeason() ? CurrentSeason()->LigaDe(teamId) : nullptr;
    if (const EquipoBase* team = league ? nullptr : DataManager::Required().FindEquipo(teamId))
        league = team->GetLeague();
    return league ? league->ID() : 0;
}

void ProfileManager::ProfileLoaded(int) {
    engine::Settings::Delete(PlayerPrefKeys::NEW_PLAYER());
    OnProfileLoadedCallback(0);
    DataManager::Required().LoadAllTeamsNames();
}

// A career goes as one change with its place in the list: what a kill left of it would come back, or mix with the next.
void ProfileManager::DeleteProfileFromDictionary(int index) {
    profiles.Erase(index);
    {
        const engine::Files::Together together;
        PlayerPrefKeys::DeleteProfilePlayerPrefs(index);
        SaveProfilesJson();
        RemoveCareerFiles(FolderOf(index));
    }
    DeleteProfileStorageFolder(index);
}

void ProfileManager::DeleteProfileStorageFolder(int index) {
    RemoveCareerFiles(FolderOf(index));
    engine::Files::TryRemoveEmptyFolder(FolderOf(index));
}

void ProfileManager::DeleteAllLocalGameData() {
    DeleteLocalFiles();
    g_leavesNothing = true;
    profiles.Clear();
    if (Director* director = Director::Instance()) director->selectedProfile = -1;
}

void ProfileManager::DeleteLocalFiles() {
    const std::string records = DataPath(SavableDefaults::Folder);
    {
        const engine::Files::Together together;
        for (int index = 0; index < SlotsEverUsed; ++index) RemoveCareerFiles(FolderOf(index));
        engine::BackedFile::RemoveAll(records, [](std::string_view name) { return name.ends_with(".mpack"); });
        engine::BackedFile::RemoveAll(PersistentDataPathSystem::GetPersistentDataPath(), [](std::string_view name) {
            return name == "Profiles" || name == "settings.json";
        });
        for (const char* file : {"/PlayerPrefs.txt", "/SentNotificationsIds.txt", "/Botas.txt", "/Agente.txt",
                                 "/Entrenador.txt", "/Lujo.txt"})
            DeleteFileIfExists(DataPath(file));
        engine::Settings::DeleteAll();
        engine::Settings::Save();
    }
    for (int index = 0; index < SlotsEverUsed; ++index) DeleteProfileStorageFolder(index);
    engine::Files::TryRemoveEmptyFolder(records);
    for (int number = 1; number < SlotsEverUsed; ++number) {
        RemoveCareerFiles(AsideOf(number));
        engine::Files::TryRemoveEmptyFolder(AsideOf(number));
    }
}

void ProfileManager::DeleteFileIfExists(const std::string& path) { FileIOSystem::Instance().DeleteFile(path); }

}  // namespace kickvane
