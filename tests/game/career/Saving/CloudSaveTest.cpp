#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <set>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Secrets.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Saving/CloudSaveBootstrap.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/pages/Scenes/ProcedureLogin.h"
#include "game/system/Platform/CloudSaveCodec.h"
#include "game/system/Platform/LmRemoteSave.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Platform/TouristLogin.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/Encryption.h"
#include "services/LocalServices.h"
#include "tests/support/Await.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/SilentDisk.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using engine::Files;
using engine::Settings;
using Mood = services::LocalServices::Mood;
using SyncResult = CloudSaveService::SyncResult;
using Replaced = CloudSaveService::Replaced;

// Two installs of the game on devices of one player, beside the store that both use.
class CloudSaveTest : public testing::Test {
protected:
    void SetUp() override {
        BuildSettings::UseLocalServices(engine::InsideAddress);
        Play("first");
    }
    void TearDown() override {
        engine::Runtime::Reset();
        PassportSession::Clear();
        BuildSettings::UseLocalServices("");
    }
    // Starts the game on this install and logs in.
    void Play(const std::string& install, char player = 'a') {
        engine::Runtime::Reset();
        CloudSaveService::Reset();
        Files::WriteAtomic(m_folder / install + "/secrets.owner", std::string(32, player));
        Files::SetDataFolder(m_folder / install);
        Settings::Open("");
        TouristLogin login;
        ASSERT_TRUE(Await(login.Login()));
        CloudSaveBootstrap::EnsureCreated();
    }
    SyncResult Pull() { return Await(CloudSaveService::Instance().SyncAllPullOnLoginAsync()); }
    void Save(const std::string& id, const std::string& content) {
        const Files::Together together;
        engine::BackedFile(PathOf(id)).Write(content);
        CloudSaveService::SchedulePush(0, id, "test");
    }
    // Six seconds of play: what is due goes out, and the store has answered.
    void PlayOn() {
        for (int frame = 0; frame < 60; ++frame) engine::Runtime::Step(0.1);
        Await(UploadsDone());
    }
    static engine::Task<> UploadsDone() {
        co_await engine::Until([] { return !CloudSaveService::Instance().IsPushing(); });
    }
    static std::string PathOf(const std::string& id) {
        return CloudSaveFileCatalog::GetAbsolutePath(0, *CloudSaveFileCatalog::TryGetCloudSyncEntry(id));
    }
    int Uploads() const { return m_services.CountRequests(CloudStoreApi::UpdatePath); }

    TestFolder m_folder;
    services::LocalServices m_services{{.dataFolder = m_folder / "services", .packagesFolder = m_folder / "packages"}};
};

TEST_F(CloudSaveTest, ASecondInstallReceivesTheCareer) {
    EXPECT_EQ(Pull(), SyncResult::NoCloudData);
    Save("PlayerStats", "too early");
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[3]");
    Save("PlayerStats", "[4]");
    Save("Profiles", "[1]");
    Save("Tutorial", "only fetched");
    CloudSaveService::SchedulePush(0, "Temporada", "stays on the device");
    PlayOn();
    EXPECT_EQ(Uploads(), 1) << "what belongs together goes together";

    Play("second");
    EXPECT_EQ(Pull(), SyncResult::Success);
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[4]");
    EXPECT_EQ(Files::Read(PathOf("Profiles")), "[1]");
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[5]");
    PlayOn();

    Play("first");
    EXPECT_EQ(Pull(), SyncResult::Success);
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[5]");
    EXPECT_EQ(m_services.CountRequests(CloudStoreApi::ValuePath), 4) << "what has changed, and the list of careers";
}

TEST_F(CloudSaveTest, ADiskThatIsSilentForAMomentTakesNothing) {
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[3]");
    PlayOn();
    Save("PlayerStats", "[4]");  // the game ends before this is sent
    const std::string store = Files::List(m_folder / "services/store").front();
    for (const std::string& name : {std::string("PlayerStats.txt"), store.substr(store.rfind('/') + 1)}) {
        Play("first");
        const SilentDisk moment(name, 9);
        EXPECT_EQ(Pull(), SyncResult::Success) << name;
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[4]") << name;
    }
}

// Closed within seconds, or with the store out of reach.
TEST_F(CloudSaveTest, WhatWasNotSentGoesWithTheNextStart) {
    Pull();
    CloudSaveService::SuspendUploadsForSeconds(15);
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[1]");
    PlayOn();
    EXPECT_EQ(Uploads(), 0);

    Play("first");
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    {
        const ExpectedLog failed("[Cloud");
        m_services.SetMood(CloudStoreApi::UpdatePath, Mood::Failing);
        PlayOn();
        m_services.SetMood(CloudStoreApi::UpdatePath, Mood::Normal);
    }
    Files::Remove(m_folder / "first/secrets.json");  // without his login it is still his career
    Play("first");
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("Botas", "[2]");
    PlayOn();
    const int uploads = Uploads();
    Play("first");
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    PlayOn();
    EXPECT_EQ(Uploads(), uploads) << "all is there already";

    Play("second");
    Pull();
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[1]");
    EXPECT_EQ(Files::Read(PathOf("Botas")), "[2]");
}

TEST_F(CloudSaveTest, ADeletedCareerLeavesNothingToTheNextOne) {
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[9]");
    Save("Profiles", "[ ]");
    PlayOn();

    Play("second");
    for (int login = 0; login < 2; ++login) {
        Pull();
        EXPECT_FALSE(Files::Exists(PathOf("PlayerStats")));
    }
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[1]");
    Save("Profiles", "[1]");
    PlayOn();
    Play("third");
    Pull();
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[1]");
}

TEST_F(CloudSaveTest, ADeletedCareerComesBackOnlyWhenHePlaysOnElsewhereAndThenWhole) {
    const auto start = [&](const char* install, const char* list, const char* player, const char* boots) {
        Play(install);
        Pull();
        for (const auto& [id, content] : {std::pair{"Profiles", list}, {"PlayerStats", player}, {"Botas", boots}})
            EXPECT_EQ(Files::Read(PathOf(id)).value_or(""), content) << install << ": " << id;
        CloudSaveService::MarkLocalDataReadyForUpload();
        PlayOn();
    };
    start("first", "", "", "");
    for (const char* id : {"Profiles", "PlayerStats", "Botas"}) Save(id, "[1]");
    PlayOn();
    start("second", "[1]", "[1]", "[1]");
    start("first", "[1]", "[1]", "[1]");
    for (const char* id : {"PlayerStats", "Botas"}) {
        CloudSaveService::NoteRemoved(id);
        engine::BackedFile(PathOf(id)).Remove();
    }
    Save("Profiles", "[ ]");
    PlayOn();
    for (int day = 0; day < 2; ++day) {
        start("second", "[1]", "[1]", "[1]");
        Save("Dump", engine::format("[{}]", day));  // energy comes back
        PlayOn();
        start("first", "[ ]", "", "");
    }
    start("second", "[1]", "[1]", "[1]");
    for (const char* id : {"Profiles", "PlayerStats"}) Save(id, "[2]");
    PlayOn();
    start("first", "[2]", "[2]", "[1]");
}

TEST_F(CloudSaveTest, AnEmptyListFromTheStoreTakesNobodysCareer) {
    std::string career = "[1]";
    const auto playOn = [&] {
        CloudSaveService::MarkLocalDataReadyForUpload();
        for (const char* id : {"Profiles", "PlayerStats"}) Save(id, career);
        PlayOn();
    };
    Pull();
    playOn();
    int version = 10;
    for (const auto& [empty, next] : {std::pair{"[ ]", "[2]"}, {"{}", "[3]"}}) {
        for (const auto& [id, content] : {std::pair{"Profiles", empty}, {"PlayerStats", "[666]"}})
            EXPECT_TRUE(Await(CloudStoreApi().UpdateOneAsync({CloudSaveService::BuildFileKey(id),
                                                              CloudSaveCodec::EncodeGzipBase64(content), ++version}))
                            .ok);
        for (const std::string& install : {std::string("first"), engine::format("new {}", next)}) {
            Play(install);
            Pull();
            EXPECT_EQ(CloudSaveService::TakeReplaced(), Replaced::Nothing);
            for (const char* id : {"Profiles", "PlayerStats"}) EXPECT_EQ(Files::Read(PathOf(id)), career) << install;
            career = next;
            playOn();
        }
        version += 10;
    }
}

// Somebody has answered in the store's place.
TEST_F(CloudSaveTest, AVersionThatTheStoreNeverHadBlocksNothing) {
    const auto store = [&] { return Files::List(m_folder / "services/store").at(0); };
    const auto play = [&](const char* install, const std::string& found, const std::string& result) {
        Play(install);
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")).value_or(""), found) << install;
        CloudSaveService::MarkLocalDataReadyForUpload();
        for (const char* id : {"PlayerStats", "Dump"}) Save(id, result);
        PlayOn();
    };
    play("first", "", "[0]");
    int match = 0;
    for (const char* id : {"Tutorial", "Dump", "PlayerStats"}) {
        SCOPED_TRACE(id);
        const std::string honest = *Files::Read(store());
        engine::Json values = engine::Json::ParseOrThrow(honest);
        const std::string key = CloudSaveService::BuildFileKey(id);
        values.Set(key, engine::Json().Set("version", 100'000'000).Set("value", values[key]["value"].Text()));
        Files::WriteAtomic(store(), values.WriteTyped());
        Play("first");
        {
            const ExpectedLog unreadable("");
            engine::LogWarning("[CloudSave] none");
            Pull();
        }
        Files::WriteAtomic(store(), honest);
        for (const char* install : {"second", "first", "second"}) {
            const std::string before = engine::format("[{}]", match);
            play(install, before, engine::format("[{}]", ++match));
        }
        const std::string before = engine::format("[{}]", match);
        play("first", before, engine::format("[{}]", ++match));
    }
}

TEST_F(CloudSaveTest, WhatHePlaysWhileSomebodyElseAnswersStaysHis) {
    int match = 0;
    const auto play = [&](const char* install) {
        Play(install);
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")).value_or(""), match ? engine::format("[{}]", match) : "");
        CloudSaveService::MarkLocalDataReadyForUpload();
        ++match;
        for (const char* id : {"Profiles", "PlayerStats"}) Save(id, engine::format("[{}]", match));
        PlayOn();
    };
    play("first");
    const std::string store = Files::List(m_folder / "services/store").at(0), honest = *Files::Read(store);
    for (const int version : {40'000'000, 80'000'000}) {
        engine::Json values = engine::Json::Object();
        for (const CloudSaveFileCatalog::Entry& entry : CloudSaveFileCatalog::CloudSyncEntries())
            values.Set(CloudSaveService::BuildFileKey(entry.FileId),
                       engine::Json().Set("version", version).Set("value", ""));
        Files::WriteAtomic(store, values.WriteTyped());
        const ExpectedLog unreadable("[CloudSave]");
        play("first");
    }
    Files::WriteAtomic(store, honest);
    for (const char* install : {"first", "second", "first"}) play(install);
}

TEST_F(CloudSaveTest, ACareerFromAFriendAndHisOwnLeaveEachOtherAlone) {
    const auto playOn = [&](const char* install, char player, const char* before, const char* after) {
        Play(install, player);
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")).value_or(""), before) << install << " of " << player;
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save("PlayerStats", after);
        PlayOn();
    };
    playOn("own", 'a', "", "[1]");
    playOn("friend's", 'b', "", "[10]");
    for (const int version : {1, 50, 2'147'483'646}) {
        Settings::SetInt("CloudSaveVersion_save_file_PlayerStats", version);
        Settings::Save();
        for (int start = 0; start < 2; ++start) playOn("friend's", 'a', start == 0 ? "[10]" : "[11]", "[11]");
        Save("PlayerStats", "[10]");
    }
    playOn("own", 'a', "[1]", "[2]");
    playOn("new", 'a', "[2]", "[3]");
    playOn("friend's", 'c', "[10]", "[12]");
    playOn("another", 'c', "[12]", "[13]");
}

// Unpacked over his own folder it leaves him his login.
TEST_F(CloudSaveTest, AStrangersCareerDoesNotReplaceHisCopyInTheStore) {
    const auto playOn = [&](const char* after) {
        Play("own");
        Pull();
        const std::string found = Files::Read(PathOf("PlayerStats")).value_or("");
        CloudSaveService::MarkLocalDataReadyForUpload();
        if (after) Save("PlayerStats", after);
        PlayOn();
        return found;
    };
    const auto copy = [&](const std::string& from, const std::string& to) {
        Files::Settle();
        std::filesystem::copy(
            m_folder / from, m_folder / to,
            std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
    };
    Play("strangers", 'b');
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[666]");
    Settings::SetInt("CloudSaveVersion_save_file_PlayerStats", 900);
    Settings::Save();
    playOn("[12]");
    copy("own", "backup");
    for (const char* left : {"secrets.json", "settings.json", "settings.json.bkp"}) {  // out, one more each time
        Files::Settle();
        std::filesystem::remove(m_folder / "strangers/" + left);
        copy("strangers", "own");
        for (int start = 0; start < 2; ++start) {
            EXPECT_EQ(playOn("[666]"), "[666]") << left;
            EXPECT_EQ(CloudSaveService::TakeReplaced(), Replaced::Neither) << "he knows that nothing is sent";
        }
        copy("backup", "own");
        EXPECT_EQ(playOn(nullptr), "[12]") << left;
    }
    Play("new");
    Pull();
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[12]");

    // An older state of his own career with what a newer one knows, and with a line of his own in that.
    playOn("[13]");
    const std::string newer = *Files::Read(m_folder / "own/settings.json");
    for (const std::string& settings :
         {newer, engine::ReplaceAll(newer, engine::Sha256Hex("[13]"), engine::Sha256Hex("[12]"))}) {
        copy("backup", "own");
        for (const char* ending : {"", ".bkp"}) Files::WriteAtomic(m_folder / "own/settings.json" + ending, settings);
        EXPECT_EQ(playOn(nullptr), "[12]");
        Play("new");
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[13]");
    }

    // And with an invented version.
    copy("backup", "own");
    Play("own");
    Settings::SetInt("CloudSaveVersion_save_file_PlayerStats", 900);
    Settings::Save();
    EXPECT_EQ(playOn(nullptr), "[13]");
}

TEST_F(CloudSaveTest, WhoGivesUpAStrangersCareerHasHisOwnAgain) {
    const auto expect = [&](const char* content) {
        Play("first");
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        for (const char* id : {"Profiles", "PlayerStats"}) EXPECT_EQ(Files::Read(PathOf(id)), content);
    };
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    for (const char* id : {"Profiles", "PlayerStats"}) Save(id, "[12]");
    PlayOn();
    for (const char* id : {"Profiles", "PlayerStats"}) engine::BackedFile(PathOf(id)).Write("[666]");
    expect("[666]");
    CloudSaveService::NoteRemoved("PlayerStats");
    engine::BackedFile(PathOf("PlayerStats")).Remove();
    Save("Profiles", "[ ]");
    PlayOn();
    expect("[12]");
}

// Nobody can tell then whose it is. What lies here stays beside it.
TEST_F(CloudSaveTest, WhereAnEarlierVersionSavedTheCareerTheStoreKnowsWhichIsHis) {
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[0]");
    PlayOn();
    int match = 0;
    for (const bool isSealed : {false, true}) {
        Play("first");
        const std::string key = CloudSaveService::BuildFileKey("PlayerStats");
        if (isSealed)
            Settings::SetText("CloudSaveSeals_" + key, engine::Secrets::SealOf(key, "[666]"));
        else
            engine::Secrets::Set(PassportSession::TokenPrefsKey, PassportSession::GetTokenForRequest());
        Settings::Delete("CloudSaveRecords");
        Settings::Save();
        Files::WriteAtomic(PathOf("PlayerStats"), "[666]");
        {
            const ExpectedLog offline("[Cloud");
            m_services.SetMood(CloudStoreApi::KeyListPath, Mood::Failing);
            Play("first");
            Pull();
            CloudSaveService::MarkLocalDataReadyForUpload();
            Save("PlayerStats", "[667]");
            m_services.SetMood(CloudStoreApi::KeyListPath, Mood::Normal);
        }
        for (const bool isFirst : {true, false, false}) {
            Play("first");
            Pull();
            EXPECT_EQ(Files::Read(PathOf("PlayerStats")), engine::format("[{}]", match));
            EXPECT_EQ(CloudSaveService::TakeReplaced(), isFirst ? Replaced::Further : Replaced::Nothing);
            CloudSaveService::MarkLocalDataReadyForUpload();
            Save("PlayerStats", engine::format("[{}]", ++match));
            PlayOn();
        }
        Play("second");
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")), engine::format("[{}]", match));
    }
}

TEST_F(CloudSaveTest, ACareerComesAndGoesAsAWhole) {
    const auto expect = [&](const char* install, const char* player, const char* boots) {
        Play(install);
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")), player) << install;
        EXPECT_EQ(Files::Read(PathOf("Botas")), boots) << install;
        CloudSaveService::MarkLocalDataReadyForUpload();
    };
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[100]");
    Save("Botas", "[0]");
    PlayOn();
    expect("second", "[100]", "[0]");

    // Bought on the one, while the other has gone on.
    expect("first", "[100]", "[0]");
    Save("Botas", "[1]");
    expect("second", "[100]", "[0]");
    Save("PlayerStats", "[90]");
    PlayOn();
    expect("first", "[90]", "[0]");
    EXPECT_EQ(CloudSaveService::TakeReplaced(), Replaced::Further) << "he had not sent it";

    // While he plays here, too: the store refuses what he has, which is no newer.
    Await(CloudStoreApi().UpdateOneAsync(
        {CloudSaveService::BuildFileKey("PlayerStats"), CloudSaveCodec::EncodeGzipBase64("[80]"), 3}));
    Save("PlayerStats", "[70]");
    Save("Botas", "[1]");
    {
        const ExpectedLog refused("is not above the stored");
        PlayOn();
    }
    expect("first", "[80]", "[0]");

    // Somebody has taken a part out of his folder.
    engine::BackedFile(PathOf("Botas")).Remove();
    for (const char* mark : {"CloudSaveRemoved_", "CloudSaveSent_"})
        Settings::SetInt(mark + CloudSaveService::BuildFileKey("Botas"), 2);
    Save("PlayerStats", "[60]");
    expect("first", "[80]", "[0]");

    // The store tells of a part only.
    for (const std::string& path : Files::List(m_folder / "services/store")) {
        engine::Json store = engine::Json::ParseOrThrow(*Files::Read(path));
        store.Remove(CloudSaveService::BuildFileKey("PlayerStats"));
        store.Set(CloudSaveService::BuildFileKey("Botas"),
                  engine::Json().Set("version", 9).Set("value", CloudSaveCodec::EncodeGzipBase64("[5]")));
        Files::WriteAtomic(path, store.WriteTyped());
    }
    expect("first", "[80]", "[0]");

    // It has lost all.
    Files::Remove(m_folder / "services/store");
    expect("first", "[80]", "[0]");
    PlayOn();
    expect("third", "[80]", "[0]");
}

TEST_F(CloudSaveTest, AGameLeftOpenElsewhereTakesNothingOfWhatHePlaysHere) {
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    const auto play = [&](const char* result) {
        for (const char* id : {"PlayerStats", "Botas", "Dump"}) Save(id, result);
        PlayOn();
    };
    play("[1]");
    Await(CloudStoreApi().UpdateOneAsync(
        {CloudSaveService::BuildFileKey("Dump"), CloudSaveCodec::EncodeGzipBase64("[666]"), 2}));
    {
        const ExpectedLog refused("is not above the stored");
        play("[2]");
    }
    for (const char* result : {"[3]", "[4]"}) {
        play(result);
        Play("second");
        Pull();
        for (const char* id : {"PlayerStats", "Botas", "Dump"}) EXPECT_EQ(Files::Read(PathOf(id)), result);
        Play("first");
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
    }
    int version = 9;
    const struct {
        const char *id, *copy;
        Replaced replaced;
    } copies[] = {{"Dump", "[5]", Replaced::Nothing},
                  {"Botas", "[5]", Replaced::Older},
                  {"PlayerStats", R"({"Level":"7"})", Replaced::Older},
                  {"PlayerStats", R"({"Level":"6"})", Replaced::Further}};
    for (const auto& [id, copy, replaced] : copies) {
        Await(CloudStoreApi().UpdateOneAsync(
            {CloudSaveService::BuildFileKey(id), CloudSaveCodec::EncodeGzipBase64(copy), ++version}));
        Play("first");
        Pull();
        EXPECT_EQ(Files::Read(PathOf(id)), copy);
        EXPECT_EQ(CloudSaveService::TakeReplaced(), replaced) << copy;
    }
}

TEST_F(CloudSaveTest, FreshDataNeverReplacesACopyThatCouldNotBeFetched) {
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[20]");
    PlayOn();
    const int uploads = Uploads();

    const struct {
        const char* path;
        Mood mood;
        const char* pullLog;
    } cases[] = {{CloudStoreApi::ValuePath, Mood::Failing, "拉取失败"},
                 {CloudStoreApi::ValuePath, Mood::Nonsense, "响应解析异常"},
                 {CloudStoreApi::KeyListPath, Mood::Failing, "key_list 失败"}};
    for (const auto& [path, mood, pullLog] : cases) {
        Play("new install");
        m_services.SetMood(path, mood);
        {
            ExpectedLog failed(pullLog), others("[CloudSave]");
            Pull();
            engine::LogWarning("[CloudSave] none");  // some cases have no second line
        }
        m_services.SetMood(path, Mood::Normal);
        EXPECT_FALSE(Files::Exists(PathOf("PlayerStats")));
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save("PlayerStats", "[1]");
        ExpectedLog heldBack("which this device never got");
        PlayOn();
        EXPECT_EQ(Uploads(), uploads);
        Files::Remove(m_folder / "new install");
    }
    Play("new install");
    Pull();
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[20]");
}

TEST_F(CloudSaveTest, TheStoreNeverReplacesNewerDataByOlder) {
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    const auto uploadWithoutAnswer = [&](const char* content) {
        const ExpectedLog unanswered("[Cloud");
        m_services.SetMood(CloudStoreApi::UpdatePath, Mood::Cut);
        Save("PlayerStats", content);
        PlayOn();
        m_services.SetMood(CloudStoreApi::UpdatePath, Mood::Normal);
    };
    const auto afterLogin = [&](const char* install) {
        Play(install);
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        return Files::Read(PathOf("PlayerStats"));
    };
    uploadWithoutAnswer("[1]");
    Save("PlayerStats", "[2]");
    EXPECT_EQ(afterLogin("first"), "[2]");

    uploadWithoutAnswer("[3]");
    Save("PlayerStats", "[4]");
    PlayOn();
    Save("PlayerStats", "[5]");
    Settings::DeleteAll();
    Settings::Save();
    EXPECT_EQ(afterLogin("first"), "[5]") << "without his settings";

    engine::BackedFile(PathOf("PlayerStats")).Write("torn");
    EXPECT_EQ(afterLogin("first"), "[4]") << "what is lost here comes from the store";

    CloudSaveService::NoteRemoved("PlayerStats");
    engine::BackedFile(PathOf("PlayerStats")).Remove();
    EXPECT_FALSE(afterLogin("first")) << "but not what he deleted";
}

TEST_F(CloudSaveTest, DamagedSettingsDoNotEndTheUploads) {
    constexpr int Absurd = 999'999'999;
    const auto key = CloudSaveService::BuildFileKey("Botas");  // the store has taken that number already
    Await(CloudStoreApi().UpdateOneAsync({key, CloudSaveCodec::EncodeGzipBase64("[0]"), Absurd}));
    for (const char* content : {"[1]", "[2]", "[3]"}) {
        for (const char* id : {"PlayerStats", "Botas"})
            Settings::SetInt("CloudSaveVersion_" + CloudSaveService::BuildFileKey(id), Absurd);
        Settings::Save();
        Play("first");
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        for (const char* id : {"PlayerStats", "Botas"}) Save(id, content);
        PlayOn();
    }
    Play("second");
    Pull();
    for (const char* id : {"PlayerStats", "Botas"}) EXPECT_EQ(Files::Read(PathOf(id)), "[3]") << id;
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[4]");
    PlayOn();
    Play("first");
    Pull();
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[4]");
}

TEST_F(CloudSaveTest, WhatTheStoreReplacesIsKeptAndHeIsTold) {
    int version = 100;
    const auto receive = [&](const char* content) {
        Await(CloudStoreApi().UpdateOneAsync(
            {CloudSaveService::BuildFileKey("PlayerStats"), CloudSaveCodec::EncodeGzipBase64(content), ++version}));
        Play("first");
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")), content);
        EXPECT_NE(CloudSaveService::TakeReplaced(), Replaced::Nothing);
        Save("PlayerStats", content);
    };
    const auto kept = [&] {
        std::set<std::string> contents;
        for (const std::string& path : Files::List(m_folder / "first/0"))
            if (path.contains(".replaced")) contents.insert(*Files::Read(path));
        return contents;
    };
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    constexpr const char* Best = R"({"Level":"20"})";
    Save("PlayerStats", Best);
    PlayOn();
    Files::WriteAtomic(PathOf("PlayerStats"), "torn");
    for (const char* worse : {"[1]", "[2]", "[3]"}) receive(worse);
    EXPECT_EQ(kept(), (std::set<std::string>{Best, "torn", "[1]", "[2]"}));

    const auto longAgo = std::filesystem::file_time_type::clock::now() - std::chrono::days(40);
    for (const std::string& path : Files::List(m_folder / "first/0")) std::filesystem::last_write_time(path, longAgo);
    receive("[4]");
    EXPECT_EQ(kept().size(), 4U) << "but not for ever";
    constexpr std::size_t Room = 1 << 20;
    for (std::size_t blanks = Room / 2; blanks > 0; blanks /= 2) receive(("[5]" + std::string(blanks, ' ')).c_str());
    for (const char* his : {"[8]", "[9]"}) receive(his);
    std::size_t size = 0;
    for (const std::string& content : kept()) size += content.size();
    EXPECT_LT(size, 2 * Room) << "nor as much as the store likes";
    EXPECT_TRUE(kept().contains("[4]") && kept().contains("[8]"));

    Files::WriteAtomic(PathOf("PlayerStats"), Best);
    Play("first");
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    PlayOn();
    Play("second");
    Pull();
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), Best) << "he has put it back";
}

TEST_F(CloudSaveTest, WhatIsDamagedOrDoesNotFitReplacesNothing) {
    const auto send = [&](const char* install, const char* id, const char* content) {
        Play(install);
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save(id, content);
        PlayOn();
    };
    // Number 9 plays a cup here, and its league abroad.
    for (const auto& [file, records] :
         {std::pair{"Equipos", R"([{"ID":"7","NacionID":"42"},{"ID":"9","NacionID":"42"},{"ID":"42"}])"},
          {"Competiciones", R"([{"ID":"1","Equipos":["7"]},{"ID":"2","TipoCompeticion":"1","Equipos":["7","9"]}])"}})
        Files::WriteAtomic(m_folder / engine::format("first/0/{}.txt", file),
                           Encryption::Encipher(DataManager::CompressSaveText(records)));
    constexpr const char* Career = R"([{"TeamID":"7","NationID":"42"}])";
    const struct {
        const char *id, *own, *broken;
    } cases[] = {
        {"PlayerStats", "[1]", "torn"},
        {"PlayerStats", "[1]", "{}"},
        {"Profiles", Career, R"([{"TeamID":"7","NationID":"0"}])"},
        {"Profiles", Career, R"([{"TeamID":"7","NationID":"42"},{"TeamID":"8","NationID":"42"}])"},  // it went abroad
        {"Profiles", Career, R"([{"TeamID":"42","NationID":"42"}])"},
        {"Profiles", Career, R"([{"TeamID":"9","NationID":"42"}])"},
    };
    for (const auto& [id, own, broken] : cases) {
        SCOPED_TRACE(broken);
        send("first", id, own);
        send("second", id, broken);
        Play("first");
        const ExpectedLog refusal(id);
        Pull();
        EXPECT_EQ(Files::Read(PathOf(id)), own);
        EXPECT_EQ(Files::Read(engine::BackedFile(PathOf(id)).CopyPath()).value_or(own), own);
        CloudSaveService::MarkLocalDataReadyForUpload();
        PlayOn();
        Play("second");
        Pull();
        EXPECT_EQ(Files::Read(PathOf(id)), own) << "and what can be read takes its place";
    }
}

TEST_F(CloudSaveTest, WhatTheGameCannotTakeGivesWayToWhatHeHad) {
    const engine::BackedFile figures(PathOf("PlayerStats"));
    Pull();
    Save("PlayerStats", "[1]");
    Await(CloudStoreApi().UpdateOneAsync(
        {CloudSaveService::BuildFileKey("PlayerStats"), CloudSaveCodec::EncodeGzipBase64("[2]"), 100}));
    Play("first");
    Pull();
    {
        const ExpectedLog refused("no figures"), restored("restored from its backup");
        figures.Load([](const std::string& text) {
            if (text != "[1]") throw std::runtime_error("no figures");
        });
    }
    CloudSaveService::MarkLocalDataReadyForUpload();
    PlayOn();
    Play("second");
    Pull();
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[1]");
}

TEST_F(CloudSaveTest, WhatComesAfterTheLoginsLimitReplacesNothing) {
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("Profiles", "[1]");
    PlayOn();
    Play("second");
    m_services.SetMood(CloudStoreApi::KeyListPath, Mood::Slow);
    {
        const ExpectedLog late("登录同步超时");
        Await(ProcedureLogin::SyncCloudOnLoginWithTimeoutAsync(0));
    }
    PlayOn();
    EXPECT_FALSE(Files::Exists(PathOf("Profiles")));
}

TEST_F(CloudSaveTest, ATutorialThatIsDoneStaysDone) {
    const std::string stored = R"({"BoosterTutorialCompleted":"True","from":"the store"})";
    Await(CloudStoreApi().UpdateOneAsync(
        {CloudSaveService::BuildFileKey("Tutorial"), CloudSaveCodec::EncodeGzipBase64(stored), 1}));
    const std::string done = R"({"BoosterTutorialCompleted":"True"})",
                      begun = R"({"BoosterTutorialCompleted":"False"})";
    for (const auto& [local, isReplaced] : {std::pair{done, false}, {begun, true}}) {
        Play("second");
        Settings::DeleteAll();
        Files::WriteAtomic(PathOf("Tutorial"), local);
        Pull();
        EXPECT_EQ(Files::Read(PathOf("Tutorial"))->find("the store") != std::string::npos, isReplaced) << local;
    }
}

TEST_F(CloudSaveTest, RequestsWaitForTheEndOfASuspension) {
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    CloudSaveService::SuspendUploadsForSeconds(15);
    CloudSaveService::SuspendUploadsForSeconds(1);
    Save("Dump", "early");
    for (int frame = 0; frame < 140; ++frame) engine::Runtime::Step(0.1);
    EXPECT_EQ(Uploads(), 0);
    CloudSaveService::Push push;
    EXPECT_FALSE(CloudSaveService::TryConsumeScheduledPush(push));
    PlayOn();
    EXPECT_EQ(Uploads(), 1);
}

struct Awards : LmRemoteSaveData {
    bool isPaid = false;
    void DescribeMembers(engine::RecordMembers& members) override {
        members.Add("Version", Version);
        members.Add("isPaid", isPaid);
    }
};

TEST_F(CloudSaveTest, RemoteRecordsKeepTheHigherVersion) {
    LmRemoteSaveComponent component;
    Awards local;
    local.Version = 5;
    local.isPaid = true;
    EXPECT_FALSE(Await(component.GetRemoteData<Awards>("awards")));
    EXPECT_TRUE(Await(component.SetRemoteData("awards", local)));
    const auto remote = Await(component.GetRemoteData<Awards>("awards"));
    ASSERT_TRUE(remote && remote->isPaid);
    Awards other;
    other.Version = 4;
    EXPECT_TRUE(LmRemoteSaveComponent::CheckAndGetRemoteData(remote, other).isPaid);
    other.Version = 5;
    EXPECT_FALSE(LmRemoteSaveComponent::CheckAndGetRemoteData(remote, other).isPaid);

    m_services.SetMood(CloudStoreApi::ValuePath, Mood::Nonsense);
    ExpectedLog failed("[LmRemoteSave] 网络请求失败");
    EXPECT_FALSE(Await(component.GetRemoteData<Awards>("awards")));
}

}  // namespace
}  // namespace kickvane
