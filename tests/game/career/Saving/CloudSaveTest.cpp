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
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using engine::Files;
using engine::Settings;
using Mood = services::LocalServices::Mood;
using SyncResult = CloudSaveService::SyncResult;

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
        const std::string key(1, player);
        Files::WriteAtomic(m_folder / install + "/secrets.owner", key + engine::Sha256Hex(key));
        Files::SetDataFolder(m_folder / install);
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
        co_await engine::Until([] { return !CloudSaveService::Instance().IsBusy(); });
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
    const auto& files = CloudSaveFileCatalog::CloudSyncEntries();
    for (const auto& file : files) Save(file.FileId, "[4]");
    CloudSaveService::SchedulePush(0, "Temporada", "stays on the device");
    PlayOn();
    EXPECT_EQ(Uploads(), 1) << "what belongs together goes together";

    Play("second");
    EXPECT_EQ(Pull(), SyncResult::Success);
    for (const auto& file : files) EXPECT_EQ(Files::Read(PathOf(file.FileId)), "[4]") << file.FileId;
    CloudSaveService::MarkLocalDataReadyForUpload();
    Save("PlayerStats", "[5]");
    PlayOn();

    Play("first");
    EXPECT_EQ(Pull(), SyncResult::Success);
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), "[5]");
    EXPECT_EQ(m_services.CountRequests(CloudStoreApi::ValuePath), std::ssize(files) + 1)
        << "no more than what has changed";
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
    Save("Botas", "[9]");
    PlayOn();
    for (const char* id : {"PlayerStats", "Botas"}) engine::BackedFile(PathOf(id)).Remove();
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

TEST_F(CloudSaveTest, AnotherCareerDoesNotGoOnWithTheSeasonOfTheDeletedOne) {
    const auto play = [&](const char* career, const char* figures) {
        Play("first");
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save("Profiles", engine::format(R"([{{"PFID":"{}"}}])", career));
        Save("PlayerStats", figures);
        PlayOn();
        Play("second");
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")), figures);
    };
    play("none", "[1]");
    const std::string season = m_folder / "second/0/Temporada.txt";
    engine::BackedFile(season).Write("[]");
    Settings::SetInt("WIN_STREAK_0", 3);
    Settings::Save();
    for (const auto& [same, figures] : {std::pair{"none", "[2]"}, {"", "[3]"}, {"none", "[4]"}}) {
        play(same, figures);
        EXPECT_TRUE(Files::Exists(season)) << figures;
    }
    play("begun later", "[5]");
    EXPECT_FALSE(Files::Exists(season));
    EXPECT_FALSE(Settings::Has("WIN_STREAK_0"));

    Save("PlayerStats", "[6]");
    engine::BackedFile(season).Write("[]");
    Files::Settle();
    play("begun last", "[7]");
    EXPECT_FALSE(Files::Exists(season));
    EXPECT_TRUE(Files::Exists(season + ".replaced-1")) << "he had played on both";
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
            EXPECT_FALSE(CloudSaveService::TakeNews());
            for (const char* id : {"Profiles", "PlayerStats"}) EXPECT_EQ(Files::Read(PathOf(id)), career) << install;
            career = next;
            playOn();
        }
        version += 10;
    }
}

// To a new home folder, or back from a backup.
TEST_F(CloudSaveTest, ACareerThatWasCopiedGoesOnBeingPlayedAndSent) {
    const auto playOn = [&](const char* install, char player, const char* before, const char* after) {
        Play(install, player);
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats")).value_or(""), before) << install << " of " << player;
        EXPECT_FALSE(CloudSaveService::TakeNews());
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save("PlayerStats", after);
        PlayOn();
    };
    const auto copy = [&](const char* to) {
        Files::Settle();
        std::filesystem::copy(m_folder / "own", m_folder / to, std::filesystem::copy_options::recursive);
    };
    playOn("own", 'a', "", "[1]");
    copy("backup");
    playOn("own", 'a', "[1]", "[2]");
    copy("copy");
    playOn("copy", 'a', "[2]", "[3]");
    playOn("new", 'a', "[3]", "[4]");
    playOn("copy", 'b', "[3]", "[5]");
    playOn("another new", 'b', "[5]", "[6]");
    playOn("backup", 'a', "[4]", "[7]");
}

// Players send each other their careers, and move their own away meanwhile.
TEST_F(CloudSaveTest, ACareerOfAFriendTakesNobodysOwn) {
    const auto play = [&](const std::string& install, char player, int level) {
        Play(install, player);
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save("Profiles", engine::format(R"([{{"PFID":"{}"}}])", player));
        Save("PlayerStats", engine::format(R"({{"Level":"{}"}})", level));
        PlayOn();
        Files::Settle();
        return *Files::Read(PathOf("PlayerStats"));
    };
    for (const auto& [friendsLevel, ownLiesAt] : {std::pair{9, ""}, {20, ".replaced-1"}}) {
        const std::string sent = engine::format("level {}", friendsLevel), own = "before " + sent;
        for (const int level : {1, 2, friendsLevel}) play(sent, 'a', level);
        const std::string figures = play(own, 'b', 15), season = m_folder / own + "/0/Temporada.txt";
        engine::BackedFile(season).Write("[]");
        Files::Settle();

        std::filesystem::copy(m_folder / sent, m_folder / "tried " + sent, std::filesystem::copy_options::recursive);
        Play("tried " + sent, 'b');
        Settings::Save();  // and there the game ends
        Play("tried " + sent, 'b');
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        PlayOn();

        Play(own, 'b');
        Pull();
        EXPECT_EQ(Files::Read(PathOf("PlayerStats") + ownLiesAt), figures) << sent;
        EXPECT_TRUE(Files::Exists(season + ownLiesAt)) << sent;
        EXPECT_EQ(CloudSaveService::TakeNews() != nullptr, *ownLiesAt != 0) << sent;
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
    Save("PlayerStats", "[95]");
    Save("Botas", "[1]");
    expect("second", "[100]", "[0]");
    Save("PlayerStats", "[90]");
    PlayOn();
    expect("first", "[90]", "[0]");
    EXPECT_STREQ(CloudSaveService::TakeNews(), "K_OnlineCopyTaken") << "he had not sent it";

    // While he plays here, too.
    const auto playElsewhere = [](const char* figures, int version) {
        Await(CloudStoreApi().UpdateOneAsync(
            {CloudSaveService::BuildFileKey("PlayerStats"), CloudSaveCodec::EncodeGzipBase64(figures), version}));
    };
    playElsewhere("[80]", 3);
    for (const char* news : {"K_OnlineCopyAhead", static_cast<const char*>(nullptr)}) {
        Save("PlayerStats", "[70]");
        Save("Botas", "[1]");
        const ExpectedLog heldBack("which this device never got");
        PlayOn();
        EXPECT_STREQ(CloudSaveService::TakeNews(), news);
    }
    expect("first", "[80]", "[0]");
    playElsewhere("[75]", 4);
    {
        const ExpectedLog heldBack("which this device never got");
        Save("Botas", "[1]");
        PlayOn();
    }
    Pull();
    EXPECT_FALSE(CloudSaveService::TakeNews()) << "the game has begun anew before he was told";
    expect("first", "[75]", "[0]");

    // A part of his folder is lost, whether or not he has sent what he played.
    for (const char* figures : {"[80]", "[85]"}) {
        Save("PlayerStats", figures);
        for (const std::string& path : {PathOf("Botas"), PathOf("Botas") + "_bkp"}) Files::Remove(path);
        expect("first", figures, "[0]");
    }

    // The store has lost all.
    Files::Remove(m_folder / "services/store");
    expect("first", "[85]", "[0]");
    PlayOn();
    expect("third", "[85]", "[0]");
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
    for (const char* result : {"[2]", "[3]"}) {
        play(result);
        Play("second");
        Pull();
        for (const char* id : {"PlayerStats", "Botas", "Dump"}) EXPECT_EQ(Files::Read(PathOf(id)), result);
        Play("first");
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
    }
}

// Left open here while he has played elsewhere: he plays a match, and then has the game begin anew.
TEST_F(CloudSaveTest, ALoginDuringAnUploadGetsWhatHeHasPlayedElsewhere) {
    const auto play = [&](const char* install, const std::string& result) {
        Play(install);
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        for (const char* id : {"PlayerStats", "Botas"}) Save(id, result);
        PlayOn();
    };
    for (int framesUntilLogin = 58; framesUntilLogin < 65; ++framesUntilLogin) {
        const std::string elsewhere = engine::format("[{}]", framesUntilLogin);
        play("first", "[1]");
        play("second", elsewhere);
        Play("first");
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save("PlayerStats", "[2]");
        {
            const ExpectedLog heldBack("which this device never got");
            m_services.SetMood("/game/store", Mood::Slow, 0.2);
            for (int frame = 0; frame < framesUntilLogin; ++frame) engine::Runtime::Step(0.1);
            Pull();
            PlayOn();
            m_services.SetMood("/game/store", Mood::Normal);
        }
        for (const char* install : {"first", "second"}) {
            Play(install);
            Pull();
            for (const char* id : {"PlayerStats", "Botas"}) EXPECT_EQ(Files::Read(PathOf(id)), elsewhere) << install;
        }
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
    EXPECT_EQ(afterLogin("first"), "[5]");

    engine::BackedFile(PathOf("PlayerStats")).Write("torn");
    EXPECT_EQ(afterLogin("first"), "[4]") << "what is lost here comes from the store";

    engine::BackedFile(PathOf("PlayerStats")).Remove();
    EXPECT_FALSE(afterLogin("first")) << "but not what he deleted";
}

TEST_F(CloudSaveTest, DamagedSettingsDoNotEndTheUploads) {
    constexpr int Absurd = 1'000'000;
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

TEST_F(CloudSaveTest, OfTwoCareersTheFurtherOneGoesOnAndTheOtherStaysBesideIt) {
    const auto figures = [](int level, int experience) {
        return engine::format(R"({{"Level":"{}","CurrentEXP":"{}"}})", level, experience);
    };
    const std::string path = PathOf("PlayerStats"), start = figures(3, 0);
    int version = 100, conflicts = 0;
    const std::pair<std::string, std::string> cases[] = {
        {figures(3, 50), figures(4, 0)}, {figures(10, 0), figures(9, 90)}, {figures(9, 80), figures(9, 70)}};
    for (const auto& [here, there] : cases) {
        SCOPED_TRACE(here);
        const bool staysHere = &here != &cases[0].first;
        Pull();
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save("PlayerStats", start);
        PlayOn();
        {
            const ExpectedLog unreachable("[Cloud");  // the last attempt may have arrived, or not
            m_services.SetMood(CloudStoreApi::UpdatePath, Mood::Failing);
            Save("PlayerStats", here);
            PlayOn();
            m_services.SetMood(CloudStoreApi::UpdatePath, Mood::Normal);
        }
        EXPECT_TRUE(Await(CloudStoreApi().UpdateOneAsync({CloudSaveService::BuildFileKey("PlayerStats"),
                                                          CloudSaveCodec::EncodeGzipBase64(there), version += 100}))
                        .ok);
        const std::string kept = engine::format("{}.replaced-{}", path, ++conflicts);
        for (const bool isFirst : {true, false}) {
            Play("first");
            Pull();
            EXPECT_EQ(Files::Read(path), staysHere ? here : there);
            EXPECT_EQ(Files::Read(kept), staysHere ? there : here);
            EXPECT_EQ(CloudSaveService::TakeNews() != nullptr, isFirst);
        }
    }
    Files::Move(path + ".replaced-1", path);
    Play("first");
    Pull();
    CloudSaveService::MarkLocalDataReadyForUpload();
    PlayOn();
    Play("second");
    Pull();
    EXPECT_EQ(Files::Read(PathOf("PlayerStats")), cases[0].first) << "he has put it back";
}

TEST_F(CloudSaveTest, WhatIsDamagedThereReplacesNothing) {
    const auto playOn = [&](const char* content) {
        CloudSaveService::MarkLocalDataReadyForUpload();
        Save("Botas", content);
        Save("PlayerStats", content);
        PlayOn();
    };
    Pull();
    playOn("[1]");
    int version = 0;
    for (const std::string& damaged : {CloudSaveCodec::EncodeGzipBase64("torn"), std::string("no Base64")}) {
        EXPECT_TRUE(
            Await(CloudStoreApi().UpdateOneAsync({CloudSaveService::BuildFileKey("Botas"), damaged, version += 100}))
                .ok);
        Play("first");
        const ExpectedLog refusal("解码失败 fileId=Botas");
        Pull();
        EXPECT_EQ(Files::Read(PathOf("Botas")), "[1]");
        playOn("[1]");
        Play("second");
        Pull();
        EXPECT_EQ(Files::Read(PathOf("Botas")), "[1]") << "and what can be read takes its place";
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
    for (const auto& [id, content] : {std::pair{"Tutorial", stored}, {"PlayerStats", std::string("[1]")}})
        Await(CloudStoreApi().UpdateOneAsync(
            {CloudSaveService::BuildFileKey(id), CloudSaveCodec::EncodeGzipBase64(content), 1}));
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
