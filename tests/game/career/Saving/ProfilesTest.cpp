#include <gtest/gtest.h>

#include <set>

#include "engine/core/Text.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/pages/Platform/BackupRestoreMNG.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/system/Saving/DataPersistence.h"
#include "game/system/Saving/Encryption.h"
#include "game/system/Saving/FileIOSystem.h"
#include "game/system/Saving/PlayerPrefKeys.h"
#include "game/system/Saving/SaveFile.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using engine::Files;
using engine::Settings;

class ProfilesTest : public testing::Test {
protected:
    void SetUp() override { Start(); }
    void TearDown() override { engine::Runtime::Reset(); }
    // As a new start of the game.
    void Start() {
        engine::Runtime::Reset();
        m_folder.Enter();
        engine::SceneObject* object = engine::SceneObject::Make("Global_ROOT");
        m_director = object->Add<OvGameManager>();
        object->Add<DataManager>();
        object->Add<CompetitionManager>();
        m_profiles = object->Add<ProfileManager>();
        engine::Runtime::Step(0.01);
    }
    static std::string Row(int id, const char* name) {
        return engine::format(R"({{"ID":"{}","Name":"{}","NationID":"42","TeamID":"7"}})", id, name);
    }
    void WriteList(const std::string& rows) {
        Files::WriteAtomic(m_folder / "Profiles", Encryption::Encrypt("[" + rows + "]"));
    }

    TestFolder m_folder;
    OvGameManager* m_director = nullptr;
    ProfileManager* m_profiles = nullptr;
};

TEST_F(ProfilesTest, ATemplateFromAServerNamesNoFileOutside) {
    const std::string precious = std::filesystem::path(m_folder.Path()).parent_path() / "precious.txt";
    Files::WriteAtomic(precious, "mine");
    const auto sent = engine::Template::FromText(
        R"(<template name="Sent"><ProfileManager saveFiles="/../precious.txt/x;/0/Mine"/></template>)");
    m_profiles->Object().Remove(m_profiles);
    auto& profiles = sent->Instantiate()->Require<ProfileManager>();
    engine::Runtime::Step(0.01);
    profiles.CreateProfileData(0, "Leo", 42, 7, false, 9, "none");
    EXPECT_EQ(Files::Read(precious), "mine");
    EXPECT_TRUE(Files::Exists(m_folder / "0/Mine"));
    Files::Remove(precious);
}

TEST_F(ProfilesTest, ACareerIsCreatedKeptAndDeleted) {
    EXPECT_EQ(m_profiles->TotalProfiles(), 0);
    ASSERT_TRUE(m_profiles->CreateProfileData(0, "Ñandú \"9\"", 42, 7, true, 9, "none"));
    EXPECT_FALSE(Files::Read(m_folder / "Profiles")->ends_with('\n'));
    {
        ExpectedLog refused("there is a career with the index 0 already");
        EXPECT_FALSE(m_profiles->CreateProfileData(0, "Second", 1, 1, false, 1, "none"));
    }
    Start();
    ASSERT_EQ(m_profiles->TotalProfiles(), 1);
    EXPECT_EQ(m_director->selectedProfile, 0);
    const Profile& profile = m_profiles->CurrentProfile();
    EXPECT_EQ(profile.Name, "Ñandú \"9\"");
    EXPECT_EQ(profile.NationID, 42);
    EXPECT_TRUE(profile.ConvocadoSeleccion);
    EXPECT_EQ(profile.Gems, 20);

    Settings::SetInt(PlayerPrefKeys::WIN_STREAK(), 3);
    m_profiles->DeleteProfileFromDictionary(0);
    EXPECT_FALSE(FileIOSystem::Instance().IsDirectoryExists(m_folder / "0"));
    EXPECT_FALSE(Settings::Has("WIN_STREAK_0"));
    Start();
    EXPECT_EQ(m_profiles->TotalProfiles(), 0);
}

TEST_F(ProfilesTest, OneCareerIsKeptWhateverTheFileHolds) {
    const struct {
        std::string rows;
        const char* kept;
    } cases[] = {{Row(3, "first") + "," + Row(5, "second"), "first"},
                 {Row(2, "second") + "," + Row(0, "zero"), "zero"}};
    for (const auto& [rows, kept] : cases) {
        WriteList(rows);
        Start();
        ASSERT_EQ(m_profiles->profiles.Size(), 1);
        EXPECT_EQ(m_profiles->profiles.At(0).Name, kept);
        EXPECT_EQ(m_profiles->profiles.At(0).ID, 0);
    }
    int loaded = -1;
    m_profiles->OnProfileLoadedCallback.Add([&](int index) { loaded = index; });
    m_profiles->ProfileLoaded(2);
    EXPECT_EQ(loaded, 0);
}

TEST_F(ProfilesTest, ADamagedListComesBackFromItsCopy) {
    m_profiles->CreateProfileData(0, "Intact", 42, 7, false, 9, "none");
    for (const std::string& damage : {std::string("torn"), Encryption::Encrypt(R"(["1"])")}) {
        Files::WriteAtomic(m_folder / "Profiles", damage);
        ExpectedLog damaged("Profiles is damaged"), restored("restored from its backup");
        Start();
        EXPECT_EQ(m_profiles->CurrentProfile().Name, "Intact");
    }

    // Without a good copy the list that the running game has stays.
    Files::Remove(m_folder / "Profiles_bkp");
    Files::WriteAtomic(m_folder / "Profiles", "torn");
    ExpectedLog damaged("Profiles is damaged");
    m_profiles->ReloadProfilesFromDiskIfPresent();
    EXPECT_EQ(m_profiles->CurrentProfile().Name, "Intact");
    EXPECT_EQ(Files::Read(m_folder / "Profiles.damaged-3"), "torn");
}

TEST_F(ProfilesTest, DeletingAllDataLeavesNothingOfAnyCareerButWhatIsNotTheGames) {
    m_profiles->CreateProfileData(0, "Gone", 42, 7, false, 9, "none");
    Files::WriteAtomic(m_folder / "57/Botas.txt_bkp", "x");
    Files::WriteAtomic(m_folder / "Profiles.replaced-1", "x");
    Files::WriteAtomic(m_folder / "57/Botas.txt_bkp.damaged-12", "x");
    Files::WriteAtomic(m_folder / "settings.json.damaged-1", "x");
    std::vector<std::string> own;
    for (const char* name :
         {"57/Botas.txt.my-copy", "57/more/Botas.txt", "57/thesis.txt", "Profiles.old", "Saves/x.mpack.keep"})
        Files::WriteAtomic(own.emplace_back(m_folder / name), "his own");
    Settings::SetText("Language", "German");
    Settings::Save();
    const auto expectNothingLeft = [&] {
        std::vector<std::string> left = Files::List(m_folder.Path(), true);
        std::erase_if(left, [](auto& path) {
            return path.ends_with("/settings.json") || path.ends_with("/settings.json.bkp") ||
                   path.ends_with("/Written") || path.ends_with("secrets.owner");
        });
        EXPECT_EQ(left, own);
        EXPECT_FALSE(Files::FolderExists(m_folder / "0"));
    };
    const auto saveBoxesAndOffers = [&] {
        engine::BackedFile(m_folder / "0/Rewards.txt").Write("x");
        engine::BackedFile(m_folder / "Saves/Offers.mpack").Write("x");
    };
    saveBoxesAndOffers();
    m_profiles->DeleteAllLocalGameData();
    expectNothingLeft();
    saveBoxesAndOffers();  // as managers do on the way out
    engine::Runtime::Reset();
    expectNothingLeft();
    Start();
    EXPECT_EQ(m_profiles->TotalProfiles(), 0);
    EXPECT_FALSE(Settings::Has("Language"));
}

TEST_F(ProfilesTest, TheArchiveHoldsCareersAndSettingsButNothingSecret) {
    engine::Content::MountFolder("content");
    m_director->Object().Add<DataManager>();
    m_profiles->CreateProfileData(0, "Packed", 42, 7, false, 9, "none");
    Files::WriteAtomic(m_folder / "0/PlayerStats.txt", "stats");
    Files::WriteAtomic(m_folder / "secrets.key", "secret");
    auto* backup = engine::SceneObject::Make("Backup")->Add<BackupRestoreMNG>();
    for (int time = 0; time < 2; ++time) {  // the second archive does not hold the first
        backup->CompressSaves();
        backup->CopyFromZip();
    }
    EXPECT_EQ(Files::Read(m_folder / "tempfolder/0/PlayerStats.txt"), "stats");
    EXPECT_EQ(Files::Read(m_folder / "tempfolder/Profiles"), Files::Read(m_folder / "Profiles"));
    for (const std::string& path : Files::List(m_folder / "tempfolder", true))
        EXPECT_TRUE(path.find("secret") == std::string::npos && !path.ends_with(".zip")) << path;
}

TEST_F(ProfilesTest, KeysFollowTheSelectedCareer) {
    EXPECT_EQ(PlayerPrefKeys::WIN_STREAK(), "WIN_STREAK_-1");
    m_director->selectedProfile = 0;
    EXPECT_EQ(PlayerPrefKeys::CHALLENGE_GOALS(), "CHALLENGE_GOALS0");
    EXPECT_EQ(PlayerPrefKeys::NUM_TOTAL_MATCHS(), "DifficultyMNG.NumTotalMatchs_0");
    EXPECT_EQ(PlayerPrefKeys::FIRST_TRAINING(), "FIRST_TRAINING_0_");
    EXPECT_EQ(PlayerPrefKeys::GetChallengeNotificationDaysLeft("Cup", 3), "CHALLENGE_NOTIFICACION_3DAYS_LEFT_Cup_0");
    std::set<std::string> different;
    for (const PrefKey* key : PrefKey::All()) EXPECT_TRUE(different.insert((*key)()).second) << key->Name;

    const std::vector<std::string> kept{"DAILY_REWARD_ID0", "FIRST_TRAINING_0_Kicks", "COUNT_TOTAL_CAREERS"},
        deleted{"WIN_STREAK_0", "BEGINS_ONLINE_OFFER_0", "CHALLENGE_GOALS0"};
    for (const auto& keys : {kept, deleted, {"WIN_STREAK_1"}})
        for (const std::string& key : keys) Settings::SetInt(key, 1);
    PlayerPrefKeys::DeleteProfilePlayerPrefs(1);
    EXPECT_FALSE(Settings::Has("WIN_STREAK_1"));
    EXPECT_TRUE(Settings::Has("WIN_STREAK_0"));
    PlayerPrefKeys::DeleteProfilePlayerPrefs(0);
    for (const std::string& key : kept) EXPECT_TRUE(Settings::Has(key)) << key;
    for (const std::string& key : deleted) EXPECT_FALSE(Settings::Has(key)) << key;
}

TEST_F(ProfilesTest, SaveFilesReadInBothForms) {
    const std::string text = R"({"a":"ñ"})";
    const std::string stored = Encryption::Encrypt(text);
    EXPECT_NE(stored, text);
    EXPECT_EQ(Encryption::Decrypt(stored + "\n"), text);
    EXPECT_EQ(Encryption::Decrypt(""), "");
    EXPECT_EQ(Encryption::Decrypt(Encryption::Encrypt("")), "");
    m_director->Enable_Encryption = false;
    EXPECT_EQ(Encryption::Encrypt(text), text);
    EXPECT_EQ(Encryption::Decrypt(text), text);
    for (const std::string& damaged : {" " + text, stored.substr(0, 20), stored.substr(4)})
        EXPECT_THROW(Encryption::Decrypt(damaged), std::exception) << damaged;
}

TEST_F(ProfilesTest, TheFileServiceReportsWhatFails) {
    const FileIOEntity& files = FileIOSystem::Instance();
    const std::string path = m_folder / "deep/er/a.txt";
    std::string text = "before";
    EXPECT_FALSE(files.TryReadAllText(path, text));
    EXPECT_EQ(text, "");
    EXPECT_THROW(files.ReadAllText(path), std::system_error);
    EXPECT_THROW(files.WriteAllTextAtomic(path, "x", false), std::system_error);
    files.WriteFile(path, "\xEF\xBB\xBFone");
    files.AppendAllText(path, "\xFF!");
    EXPECT_EQ(files.ReadAllText(path), "one\uFFFD!");
    files.CopyFile(path, m_folder / "b.txt", false);
    EXPECT_THROW(files.MoveFile(path, m_folder / "b.txt", false), std::system_error);
    files.MoveFile(path, m_folder / "b.txt", true);
    EXPECT_FALSE(files.IsFileExists(path));
    files.MoveFile(m_folder / "b.txt", m_folder / "new/b.txt", false);
    EXPECT_EQ(files.EnumerateFiles(m_folder.Path(), "?.t*", true), std::vector{m_folder / "new/b.txt"});
    EXPECT_TRUE(files.EnumerateFiles(m_folder / "missing", "*", true).empty());
    EXPECT_EQ(files.GetFileSize(m_folder / "missing"), 0);
    EXPECT_GT(files.GetLastWriteTimeUtc(m_folder / "new/b.txt").Year(), 2000);
    EXPECT_THROW(files.DeleteDirectory(m_folder / "deep", false), std::system_error);
}

}  // namespace
}  // namespace kickvane
