#include <gtest/gtest.h>

#include <filesystem>

#include "engine/packages/PackageWriter.h"
#include "engine/storage/Content.h"
#include "game/AssetSystem/PatchEntity.h"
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

    void Publish(const std::string& greeting) {
        engine::PackageWriter writer("GameResPackage");
        writer.Add("Data/Greeting.txt", greeting);
        writer.Add("Data/Large.txt", std::string(200'000, 'x'));
        for (int i = 0; i < 20; ++i) writer.Add(engine::format("Sounds{}/Ball.ogg", i), engine::format("sound {}", i));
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
        const std::string base = m_services.Address() + "/wx/Kickvane/Android/1.0.0/Release/GameResPackage";
        patch->StartPatch([&] { result = ""; }, [&](const std::string& error) { result = error; },
                          std::make_shared<DefaultRemoteServices>(base, base));
        Await(Wait(result));
        return *result;
    }
    static engine::Task<> Wait(const std::optional<std::string>& result) {
        co_await engine::Until([&] { return result.has_value(); });
    }
    int Requests() const { return m_services.CountRequests("/wx/"); }
    std::string Address(const std::string& name) const {
        return "/wx/Kickvane/Android/1.0.0/Release/GameResPackage/" + name;
    }

    TestFolder m_folder;
    services::LocalServices m_services{{.dataFolder = m_folder / "services", .packagesFolder = m_folder / "server"}};
    std::string m_version;
    int m_downloaded = 0;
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

TEST_F(PackageUpdateTest, AFolderFromElsewhereBringsNoContentOfItsOwn) {
    const std::string builtIn = m_folder / "built-in";
    std::filesystem::copy(m_folder / "server", builtIn, std::filesystem::copy_options::recursive);
    Publish("second");
    ASSERT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    m_services.SetMood("/wx/", Mood::Failing);
    Files::Remove(m_folder / "secrets.key");  // it stays where the version was remembered
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "Can't find last package version");
    engine::Packages::Places().builtIn = builtIn;
    EXPECT_EQ(Update(PlayMode::WeakOnlinePlayMode), "");
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
}

TEST_F(PackageUpdateTest, DamageInTheCacheIsNoticedAndMendedAtTheNextStart) {
    ASSERT_EQ(Update(), "");
    for (const std::string& path : Files::List(m_folder / "packages/GameResPackage"))
        if (path.ends_with(".bundle"))
            Files::WriteAtomic(path, std::string(static_cast<std::size_t>(Files::Size(path)), '?'));
    Update();
    {
        ExpectedLog damaged("it will be fetched again");
        EXPECT_FALSE(Content::Read("Data/Greeting"));
    }
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 1);
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");
}

TEST_F(PackageUpdateTest, FetchesOnlyWhatIsNewerOrBetterThanWhatCameWithTheGame) {
    const std::string builtIn = m_folder / "built-in";
    std::filesystem::copy(m_folder / "server", builtIn, std::filesystem::copy_options::recursive);
    engine::Packages::Places().builtIn = builtIn;
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 0);
    EXPECT_EQ(Content::Read("Data/Greeting"), "first");

    Publish("second");
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 1);
    EXPECT_EQ(Content::Read("Data/Greeting"), "second");

    for (const std::string& path : Files::List(builtIn + "/GameResPackage"))
        if (path.ends_with(".bundle"))
            Files::WriteAtomic(path, std::string(static_cast<std::size_t>(Files::Size(path)), '?'));
    ASSERT_EQ(Update(), "");
    {
        ExpectedLog damaged("it will be fetched again");
        EXPECT_FALSE(Content::Read("Sounds7/Ball"));
    }
    ASSERT_EQ(Update(), "");
    EXPECT_EQ(m_downloaded, 1);
    EXPECT_EQ(Content::Read("Sounds7/Ball"), "sound 7");
}

}  // namespace
}  // namespace kickvane
