#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "engine/core/Clock.h"
#include "engine/packages/PackageWriter.h"
#include "engine/storage/Content.h"
#include "game/system/Content/PatchEntity.h"
#include "services/LocalServices.h"
#include "tests/support/Await.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using engine::Content;
using engine::Files;
using engine::Settings;
using Mood = services::LocalServices::Mood;

class PackageUpdateTest : public testing::Test {
protected:
    void SetUp() override { Publish("first"); }
    void TearDown() override {
        Stop();
        engine::Packages::Places() = {};
    }

    void Publish(const std::string& greeting, const std::map<std::string, std::string>& more = {}) {
        engine::PackageWriter writer("GameResPackage");
        writer.Add("Data/Greeting.txt", greeting);
        writer.Add("Data/Large.txt", std::string(200'000, 'x'));
        for (int i = 0; i < 20; ++i) writer.Add(engine::format("Sounds{}/Ball.ogg", i), engine::format("sound {}", i));
        for (const auto& [name, bytes] : more) writer.Add(name, bytes);
        m_version = writer.Write(m_folder / "server/GameResPackage").value();
    }
    void Stop() {
        engine::Runtime::Reset();
        Content::UnmountAll();
    }
    // Starts the game and updates its packages; the error comes back.
    std::string Update(PlayMode mode = PlayMode::HostPlayMode) {
        Stop();
        auto* patch = engine::SceneObject::Make("Patch")->Add<PatchEntity>();
        patch->SetPlayMode(mode);
        patch->SetPackages({"GameResPackage"});
        m_downloaded = 0;
        auto downloader = std::make_unique<DefaultCreateDownloaderOperation>();
        downloader->BuildOnNeedUpdateCallback([this](int count, const std::function<void()>& proceed) {
            m_downloaded = count;
            proceed();
        });
        patch->SetAssetPackageCreateDownloaderOperation(std::move(downloader));
        std::optional<std::string> result;
        const std::string base = engine::InsideAddress + "/wx/Kickvane/Android/1.0.0/Release/GameResPackage";
        patch->StartPatch([&] { result = ""; }, [&](const std::string& error) { result = error; },
                          std::make_shared<DefaultRemoteServices>(base, base));
        Await(Wait(result));
        if (m_comesHome) KeepPackageVersions();
        return *result;
    }
    static engine::Task<> Wait(const std::optional<std::string>& result) {
        co_await engine::Until([&] { return result.has_value(); });
    }
    void ComeWithTheGame() {
        engine::Packages::Places().builtIn = m_folder / "built-in";
        std::filesystem::remove_all(m_folder / "built-in");
        std::filesystem::copy(m_folder / "server", m_folder / "built-in", std::filesystem::copy_options::recursive);
    }
    static void LoseToPowerCut(const std::string& folder) {
        for (const std::string& path : Files::List(folder))
            if (path.ends_with(".bundle"))
                Files::WriteAtomic(path, std::string(static_cast<std::size_t>(Files::Size(path)), '\0'));
    }
    int Requests() const { return m_services.CountRequests("/wx/"); }
    std::string Address(const std::string& name) const {
        return "/wx/Kickvane/Android/1.0.0/Release/GameResPackage/" + name;
    }

    TestFolder m_folder;
    services::LocalServices m_services{{.dataFolder = m_folder / "services", .packagesFolder = m_folder / "server"}};
    std::string m_version;
    int m_downloaded = 0;
    bool m_comesHome = true;  // after each update
};

TEST_F(PackageUpdateTest, FetchesWhatIsMissingAndNothingElse) {
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 21);
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
    EXPECT_EQ(Content::Read("Data/Large.txt")->size(), 200'000U);
    EXPECT_EQ(Settings::GetText("GameResPackage_GAME_VERSION"), m_version);

    const int requests = Requests();
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(Requests(), requests + 1);  // the version
    EXPECT_EQ(Content::Read("Sounds7/Ball"), "sound 7");

    Publish("second");
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 1);
    EXPECT_EQ(Content::Read("Data/Greeting"), "second");
    EXPECT_EQ(Update(), "") << "the last one's files go when the new one has brought him home";
    EXPECT_EQ(Files::List(m_folder / "packages/GameResPackage").size(), 22U);  // the old bundle and manifest are gone
}

TEST_F(PackageUpdateTest, DamagedAnswersAreRefusedWithOneSentence) {
    const std::string manifest = engine::PackageManifest::FileName("GameResPackage", m_version);
    const std::string bundle =
        Files::List(m_folder / "server/GameResPackage").front().substr((m_folder / "server/GameResPackage/").size());
    ASSERT_TRUE(bundle.ends_with(".bundle"));
    const std::string published = m_folder / "server/GameResPackage/" + manifest, text = *Files::Read(published);
    Files::WriteAtomic(published, "");
    EXPECT_NE(Update().find("it is cut or changed"), std::string::npos);
    EXPECT_FALSE(Settings::Has("GameResPackage_GAME_VERSION"));
    Files::WriteAtomic(published, text);
    const struct {
        std::string file;
        Mood mood;
        const char* error;
    } cases[] = {
        {"GameResPackage.version", Mood::Failing, "status 500"},
        {"GameResPackage.version", Mood::Nonsense, "is no version of GameResPackage"},
        {manifest, Mood::Cut, "it is cut or changed"},
        {manifest, Mood::Nonsense, "it is cut or changed"},
        {bundle, Mood::Cut, "bytes instead of"},
        {bundle, Mood::Failing, "status 500"},
    };
    for (const auto& [file, mood, error] : cases) {
        m_services.SetMood(Address(file), mood);
        const std::string result = Update();
        EXPECT_NE(result.find(error), std::string::npos) << file << ": " << result;
        EXPECT_FALSE(Settings::Has("GameResPackage_GAME_VERSION"));
        EXPECT_FALSE(Content::Has("Data/Greeting"));
        m_services.SetMood(Address(file), Mood::Normal);
    }
    EXPECT_EQ(Update(), "");
}

TEST_F(PackageUpdateTest, AFileThatChangedOnTheServerIsRefused) {
    const std::string bundle = Files::List(m_folder / "server/GameResPackage").front();
    std::string bytes = *Files::Read(bundle);
    bytes[0] ^= 1;
    Files::WriteAtomic(bundle, bytes);
    EXPECT_NE(Update().find("has another digest than its manifest says"), std::string::npos);
    EXPECT_EQ(m_services.CountRequests(Address(bundle.substr(bundle.rfind('/') + 1))), 4);  // three more tries
}

TEST_F(PackageUpdateTest, PlaysOnWithTheLastVersionWhenTheServerIsAway) {
    m_services.SetMood("/wx/", Mood::Failing);
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "Can't find last package version");
    m_services.SetMood("/wx/", Mood::Normal);
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    Publish("second");
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    m_folder.Enter();  // killed right after it: what isn't on the disk is gone
    m_services.SetMood("/wx/", Mood::Failing);
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_EQ(Content::Read("Data/Greeting"), "second");
}

TEST_F(PackageUpdateTest, ASlowServerHoldsHimUpForTwoMinutesInAll) {
    ComeWithTheGame();
    Publish("second");
    m_services.SetMood("/wx/", Mood::Slow, 55);
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_LT(engine::Clock::RealTime(), 121);
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
}

TEST_F(PackageUpdateTest, AFolderFromElsewhereBringsNoContentOfItsOwn) {
    Publish("second");
    ASSERT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    m_services.SetMood("/wx/", Mood::Failing);
    Files::Remove(m_folder / "secrets.owner");  // it stays where the version was remembered
    m_folder.Enter();
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "Can't find last package version");
    Publish("first");
    ComeWithTheGame();
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
}

TEST_F(PackageUpdateTest, ADrawingFromAServerIsNeverRead) {
    Publish(R"(<svg xmlns="http://www.w3.org/2000/svg"/>)");
    ASSERT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    const ExpectedLog refused("is a drawing");
    EXPECT_FALSE(Content::Read("Data/Greeting"));
}

TEST_F(PackageUpdateTest, AVersionThatCantStartIsNotTakenAgain) {
    ComeWithTheGame();
    Publish("broken");
    ASSERT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_TRUE(RefusePackageVersions());
    KeepPackageVersions();  // he takes his time to read why
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_FALSE(RefusePackageVersions());
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
    Publish("mended");
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_EQ(Content::Read("Data/Greeting"), "mended");
}

TEST_F(PackageUpdateTest, AVersionThatEndsTheGameWhenItIsCheckedIsNotCheckedAThirdTime) {
    ComeWithTheGame();
    const engine::Package& package = engine::Packages::GetOrCreate("GameResPackage");
    Publish("deadly");
    for (int start = 0; start < 2; ++start) EXPECT_TRUE(TryPackageVersion(package, m_version));
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
    Publish("sound");
    EXPECT_TRUE(TryPackageVersion(package, m_version)) << "he may have closed the game himself";
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_EQ(Content::Read("Data/Greeting"), "sound");
}

TEST_F(PackageUpdateTest, AVersionThatNeverGetsHimHomeIsNotStartedAThirdTime) {
    ComeWithTheGame();
    const auto play = [&](bool comesHome) {
        m_comesHome = comesHome;
        EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
        engine::Runtime::Quit();  // he may close the window where he is stuck
        return Content::Read("Data/Greeting").value_or("");
    };
    Publish("stuck");
    EXPECT_EQ(play(false), "stuck");
    EXPECT_EQ(play(false), "stuck");
    for (const Mood mood : {Mood::Normal, Mood::Failing}) {
        m_services.SetMood("/wx/", mood);
        EXPECT_EQ(play(false), "first");
    }
    m_services.SetMood("/wx/", Mood::Normal);
    Publish("sound");
    EXPECT_EQ(play(true), "sound");
    for (int start = 0; start < 3; ++start) EXPECT_EQ(play(false), "sound") << "it has brought him home before";
    Publish("stuck again");
    for (const char* greeting : {"stuck again", "stuck again", "sound", "sound"}) EXPECT_EQ(play(false), greeting);
}

TEST_F(PackageUpdateTest, OfUnfinishedDownloadsOnlyTheLastIsKept) {
    ASSERT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    const std::string cache = m_folder / "packages/GameResPackage";
    const std::size_t whole = Files::List(cache).size();
    for (int start = 0; start < 3; ++start) {
        const std::vector<std::string> earlier = Files::List(m_folder / "server/GameResPackage");
        Publish(engine::format("version {}", start), {{"More/A.ogg", engine::format("more {}", start)}});
        std::string missing;
        for (const std::string& path : Files::List(m_folder / "server/GameResPackage"))
            if (path.ends_with(".bundle") && std::ranges::find(earlier, path) == earlier.end()) missing = path;
        Files::Remove(missing);
        EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
        EXPECT_EQ(Content::Read("Data/Greeting"), "first");
        EXPECT_EQ(Files::List(cache).size(), whole + 2) << "a manifest and a bundle";
    }
}

TEST_F(PackageUpdateTest, AVersionWithADamagedModelIsNotPlayed) {
    ASSERT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    Publish("damaged", {{"Models/Ball.glb", "glTF"}});
    {
        const ExpectedLog damaged("the model Models/Ball.glb can't be read");
        EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    }
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(Content::Read("Data/Greeting"), "first");
        EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    }
}

TEST_F(PackageUpdateTest, TheWindowLivesWhileModelsAreChecked) {
    constexpr int Count = 50;
    const std::string model("glTF\2\0\0\0\60\0\0\0\34\0\0\0JSON{\"asset\":{\"version\":\"2.0\"}} ", 48);
    std::map<std::string, std::string> models;
    for (int i = 0; i < Count; ++i) models[engine::format("Models/{}.glb", i)] = model;
    Publish("with models", models);
    EXPECT_EQ(Update(), "");
    EXPECT_GE(engine::Clock::FrameNumber(), Count);
}

TEST_F(PackageUpdateTest, DamageIsMendedInTheSameStart) {
    const std::string cache = m_folder / "packages/GameResPackage";
    ASSERT_EQ(Update(), "");
    LoseToPowerCut(cache);
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 21);
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");

    LoseToPowerCut(cache);
    ComeWithTheGame();
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 0);
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
    EXPECT_EQ(Files::List(cache).size(), 1U) << "what came with the game isn't kept twice";

    LoseToPowerCut(m_folder / "built-in/GameResPackage");
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 21);
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
}

TEST_F(PackageUpdateTest, WhatCameWithTheGameIsEnoughToPlay) {
    const auto play = [&] {
        EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
        return Content::Read("Data/Greeting").value_or("");
    };
    ComeWithTheGame();
    EXPECT_EQ(play(), "first");
    Publish("second");
    ComeWithTheGame();
    m_services.SetMood("/wx/", Mood::Failing);
    EXPECT_EQ(play(), "second") << "after an update of the game";
    m_services.SetMood("/wx/", Mood::Normal);

    const std::string earlier = m_version;
    Publish("third");
    const std::string manifest = engine::PackageManifest::FileName("GameResPackage", m_version);
    std::string bundle;
    for (const std::string& path : Files::List(m_folder / "server/GameResPackage"))
        if (!Files::Exists(engine::ReplaceAll(path, "/server/", "/built-in/")) && path.ends_with(".bundle"))
            bundle = path.substr(path.rfind('/') + 1);
    for (const auto& [file, mood] : {std::pair(manifest, Mood::Failing), {bundle, Mood::Cut}}) {
        m_services.SetMood(Address(file), mood);
        EXPECT_EQ(play(), "second") << file;
        m_services.SetMood(Address(file), Mood::Normal);
    }
    EXPECT_EQ(Settings::GetText("GameResPackage_GAME_VERSION"), earlier);
    EXPECT_EQ(play(), "third");
    Publish("fourth");
    m_services.SetMood("/wx/", Mood::Failing);
    EXPECT_EQ(play(), "third");
    LoseToPowerCut(m_folder / "packages/GameResPackage");
    EXPECT_EQ(play(), "second");
}

TEST_F(PackageUpdateTest, FetchesOnlyWhatIsNewerThanWhatCameWithTheGame) {
    ComeWithTheGame();
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 0);
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");

    Publish("second");
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 1);
    EXPECT_EQ(Content::Read("Data/Greeting"), "second");
}

}  // namespace
}  // namespace kickvane
