#include <gtest/gtest.h>
#include <linux/capability.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <functional>
#include <map>

#include "app/LogFile.h"
#include "engine/core/Text.h"
#include "engine/graphics/Texture.h"
#include "engine/net/Http.h"
#include "engine/packages/Package.h"
#include "engine/packages/PackageDownloader.h"
#include "engine/packages/PackageWriter.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Content.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Json.h"
#include "engine/storage/Secrets.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/system/Platform/CloudSaveCodec.h"
#include "game/system/Platform/CloudStoreApi.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Platform/TouristLogin.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/DataPersistence.h"
#include "game/system/Saving/DataSystem.h"
#include "services/LocalServices.h"
#include "tests/support/Await.h"
#include "tests/support/Cost.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/Fingers.h"
#include "tests/support/TestFolder.h"
#include "tests/support/Variable.h"

// What other people may send. Each is refused with a line in the log, and nothing is written elsewhere.

namespace fs = std::filesystem;
using engine::Files;

namespace {

// What lies in a folder, by name: a file's content, or what else it is.
std::map<std::string, std::string> Everything(const fs::path& folder, bool withFiles) {
    std::map<std::string, std::string> all;
    for (fs::recursive_directory_iterator at(folder), end; at != end; ++at) {
        const fs::directory_entry& entry = *at;
        if (at.depth() > 5) at.disable_recursion_pending();
        const fs::file_type type = entry.symlink_status().type();
        if (type == fs::file_type::directory || (type == fs::file_type::regular && !withFiles)) continue;
        all[entry.path().lexically_relative(folder)] = type == fs::file_type::symlink ? fs::read_symlink(entry).string()
                                                       : type == fs::file_type::regular ? *Files::Read(entry.path())
                                                                                        : "no file";
    }
    return all;
}

std::string Repeated(std::string_view part, int times) {
    std::string all;
    for (int i = 0; i < times; ++i) all += part;
    return all;
}

// A start of the game, with a log, settings, and a career that is played and deleted. Where that fails, what he is
// told.
std::string Play(const std::string& folder) {
    try {
        LogFile log(folder);
        Files::SetDataFolder(folder);
        engine::BackedFile::Losses().clear();
        engine::LogInfo("three wishes\nevil \x1B[2J");
        engine::Settings::SetInt("starts", engine::Settings::GetInt("starts") + 1);
        engine::Settings::Save();
        engine::Secrets::Set("token", "let-me-in");
        const engine::BackedFile player(folder + "/0/Player.txt"), below(folder + "/0/more/Player.txt");
        player.Load([](const std::string& text) {
            EXPECT_TRUE(engine::Json::ParseOrThrow(text)[0].Text().ends_with(" career"));
        });
        engine::Picture::DecodeForeign(Files::Read(folder + "/Photo.png").value_or(""), 2048);
        engine::disk::RequireReadable();
        for (const engine::BackedFile& file : {player, below}) file.Write(R"(["another career"])");
        engine::disk::RequireReadable();
        if (Files::SaveError()) return folder + " can't be saved";
        engine::BackedFile::RemoveAll(folder + "/0", [](auto name) { return name.starts_with("Player.txt"); });
        Files::Settle();
        EXPECT_FALSE(Files::SaveError());
        return {};
    } catch (const std::runtime_error& error) {
        return error.what();
    }
}

// Root may open whatever the rights say, unless his thread gives that up for a while.
class WithoutRootsRights {
public:
    WithoutRootsRights() {
        syscall(SYS_capget, &m_version, m_before);
        __user_cap_data_struct none[2] = {m_before[0], m_before[1]};
        none[0].effective = none[1].effective = 0;
        syscall(SYS_capset, &m_version, none);
    }
    ~WithoutRootsRights() { syscall(SYS_capset, &m_version, m_before); }
    WithoutRootsRights(const WithoutRootsRights&) = delete;

private:
    __user_cap_header_struct m_version{_LINUX_CAPABILITY_VERSION_3, 0};
    __user_cap_data_struct m_before[2] = {};
};

}  // namespace

TEST(HostileInput, AFolderThatSomebodySendsReachesNothingOutside) {
    const auto link = [](const char* name, const char* target) {
        return [=](const fs::path& folder) {
            fs::remove_all(folder / name);
            fs::create_symlink(target, folder / name);
        };
    };
    const auto pipe = [](const char* name) {
        return [=](const fs::path& folder) {
            fs::remove(folder / name);
            mkfifo((folder / name).c_str(), 0600);
        };
    };
    const auto inPlaceOf = [](const char* name) {
        return [=](const fs::path& folder) {
            fs::remove_all(folder / name);
            fs::create_directories(folder / name / "x");
        };
    };
    const auto write = [](const char* name, const std::string& text) {
        return [=](const fs::path& folder) { std::ofstream(folder / name) << text; };
    };
    const auto journal = [&](const std::string& changes) {
        return write("Unfinished", engine::Sha256Hex(changes) + changes);
    };
    const auto close = [](const char* name, unsigned rights) {
        return [=](const fs::path& folder) { fs::permissions(folder / name, static_cast<fs::perms>(rights)); };
    };
    const std::pair<const char*, std::function<void(const fs::path&)>> cases[] = {
        {"log linked", link("Log.txt", "../outside/precious")},
        {"log linked to a new file", link("Log.txt", "../outside/new")},
        {"log is a pipe", pipe("Log.txt")},
        {"log is a folder", inPlaceOf("Log.txt")},
        {"journal that leads outside", journal("4 ../outside/precious\nevil-1 ../outside/precious\n")},
        {"journal that leads through the career", journal("4 0/../../outside/precious\nevil")},
        {"journal linked", link("Unfinished", "../outside/precious")},
        {"journal is a pipe", pipe("Unfinished")},
        {"settings linked", link("settings.json", "../outside/precious")},
        {"settings are a pipe", pipe("settings.json")},
        {"new settings linked", link("settings.json.tmp", "../outside/precious")},
        {"settings are one long word", write("settings.json", "{\"" + std::string(900'000, 'x'))},
        {"list linked", link("Written", "../outside/precious")},
        {"key linked", link("secrets.owner", "../outside/precious")},
        {"career linked", link("0", "../outside")},
        {"career's file linked", link("0/Player.txt", "../../outside/precious")},
        {"career's file is a folder", inPlaceOf("0/Player.txt")},
        {"folder in a career linked", link("0/more", "../../outside")},
        {"nothing can be reached", close(".", 0644)},
        {"nothing can be renamed", close(".", 0500)},
        {"career without rights", close("0", 0)},
        {"settings of empty objects", write("settings.json", "[" + Repeated("{},", 1'000'000) + "{}]")},
        {"career of empty objects", write("0/Player.txt", "[" + Repeated("{},", 1'000'000) + "{}]")},
        {"career of nested lists", write("0/Player.txt", Repeated("[", 10'000'000))},
        {"huge picture", write("Photo.png", engine::Picture(12'000, 12'000).EncodePng())},
        {"endless file",
         [](const fs::path& folder) {
             std::ofstream(folder / "settings.json") << "{";
             fs::resize_file(folder / "settings.json", 1LL << 40);
         }},
    };
    for (const auto& [what, spoil] : cases) {
        SCOPED_TRACE(what);
        TestFolder folder;
        const fs::path outside = fs::path(folder.Path()).parent_path() / "outside";
        fs::create_directories(outside);
        std::ofstream(outside / "precious") << "mine";
        engine::Settings::SetInt("starts", 1);
        engine::Settings::Save();
        engine::BackedFile(folder / "0/Player.txt").Write(R"(["a career"])");
        Files::Settle();
        spoil(folder.Path());
        for (int start = 0; start < 2; ++start) {
            const WithoutRootsRights asPlayersDo;
            const Cost cost;
            const std::string told = Play(folder.Path());
            EXPECT_TRUE(told.empty() || told.contains(folder.Path())) << told;
            EXPECT_LT(cost.Megabytes(), 300);
            EXPECT_LT(cost.Seconds(), 2);
        }
        EXPECT_EQ(Everything(outside, true), (std::map<std::string, std::string>{{"precious", "mine"}}));
        fs::remove_all(outside);
        fs::permissions(folder.Path(), fs::perms(0700));
    }
}

TEST(HostileInput, ADataFolderMayBeALinkToAnotherDisk) {
    TestFolder folder;
    const std::string link = folder / "kickvane";
    fs::create_directories(folder / "disk/careers");
    fs::create_directory_symlink(folder / "disk/careers", link);
    EXPECT_EQ(Play(link), "");
    EXPECT_TRUE(fs::exists(folder / "disk/careers/settings.json"));
    folder.Enter();
    fs::rename(folder / "disk", folder / "unplugged");
    EXPECT_TRUE(Play(link).contains("Is its disk connected?"));
    fs::rename(folder / "unplugged", folder / "disk");
    EXPECT_EQ(Play(link), "");
    EXPECT_EQ(engine::Settings::GetInt("starts"), 2);
    // When it is pulled out while he plays.
    const engine::disk::Refusal lost(link, std::make_error_code(std::errc::io_error));
    EXPECT_TRUE(std::string_view(lost.what()).contains("Connect its disk"));
}

static void ExpectNoSecondGame(const std::string& folder) {
    const pid_t second = fork();
    if (second == 0) _exit(Play(folder).contains("running already") ? 0 : 1);
    int status = -1;
    waitpid(second, &status, 0);
    EXPECT_EQ(status, 0);
}

TEST(HostileInput, ASecondGameInTheFolderIsRefusedWhateverIsDoneToIt) {
    TestFolder folder;
    EXPECT_EQ(Play(folder.Path()), "");
    for (const std::string& path : Files::List(folder.Path(), true)) fs::remove(path);
    fs::permissions(folder.Path(), fs::perms(0755));
    ExpectNoSecondGame(folder.Path());
}

TEST(HostileInput, WhatHeMayNotReadIsNeitherDamagedNorReplaced) {
    if (geteuid() != 0) GTEST_SKIP() << "only root can be another user too";
    TestFolder folder;
    const std::string data = folder / "data";
    EXPECT_EQ(Play(data), "");
    fs::create_directory(data + "/0");
    for (const char* name : {"0/Player.txt", "0/Player.txt_bkp"}) std::ofstream(data + "/" + name) << R"(["a career"])";
    std::ofstream(data + "/0.written") << "\nPlayer.txt\n";
    fs::create_directory(data + "/lost+found");  // as where a disk is mounted
    ASSERT_EQ(chown((data + "/lost+found").c_str(), 1234, 1234), 0);
    fs::permissions(data + "/lost+found", fs::perms(0700));
    folder.Enter();
    const auto before = Everything(data + "/0", true);
    const std::string key = *Files::Read(data + "/secrets.owner");
    const auto expectRefused = [&](const std::string& name, const char* reason) {
        SCOPED_TRACE(name);
        {
            const WithoutRootsRights player;
            const std::string told = Play(data);
            EXPECT_TRUE(told.contains(data + "/" + name) && told.contains(reason)) << told;
        }
        EXPECT_TRUE(Files::Append(data + "/Log.txt", "evil")) << "nor later";
        folder.Enter();
    };
    for (const char* name : {"secrets.owner", "settings.json", "0/Player.txt", "0"}) {
        const std::string path = data + "/" + name;
        ASSERT_EQ(chown(path.c_str(), 1234, 1234), 0);
        fs::permissions(path, fs::perms(0700));
        expectRefused(name, "sudo chown");
        ASSERT_EQ(chown(path.c_str(), 0, 0), 0);
    }
    fs::resize_file(data + "/secrets.owner", 31);
    expectRefused("secrets.owner", "the key to your account");
    std::ofstream(data + "/secrets.owner") << key;
    EXPECT_EQ(Everything(data + "/0", true), before);
}

// A program that he once ran with sudo has left the folder to root. Without his key each start would have an account of
// its own, and what a power cut interrupts could not be finished.
TEST(HostileInput, WithoutAPlaceForHisKeyHeIsToldWhatToDo) {
    TestFolder folder;
    const std::string state = folder / "home/.local/state";
    const Variable home("HOME", (folder / "home").c_str()), data("XDG_DATA_HOME", nullptr);
    fs::create_directories(state);
    fs::permissions(state, fs::perms(0500));
    {
        const WithoutRootsRights player;
        EXPECT_TRUE(Play(Files::DefaultDataFolder()).contains("sudo chown -R \"$USER\" \"" + state));
    }
    fs::permissions(state, fs::perms(0700));
    EXPECT_EQ(Play(Files::DefaultDataFolder()), "");
    folder.Enter();
}

TEST(HostileInput, HisHomeMayBeNamedWithASlashAtTheEnd) {
    TestFolder folder;
    const Variable home("HOME", (folder / "home/").c_str()), data("XDG_DATA_HOME", nullptr);
    EXPECT_EQ(Play(Files::DefaultDataFolder()), "");
    folder.Enter();
}

TEST(HostileInput, ANameFromContentLeadsToNothingOutside) {
    TestFolder folder;
    const std::string outside = folder / "outside", data = folder / "data";
    Files::WriteAtomic(outside + "/precious", "mine");
    Files::SetDataFolder(data);
    Files::WriteAtomic(data + "/0/Player.txt", "a career");
    for (const char* name :
         {"../outside/precious", "../outside/precious/x", "0/../../outside/precious", "../outside/new"}) {
        SCOPED_TRACE(name);
        const ExpectedLog refused("outside");
        const std::string path = data + "/" + name;
        EXPECT_FALSE(engine::BackedFile(path).Write("evil"));
        EXPECT_FALSE(Files::MakeFolder(path));
        EXPECT_FALSE(Files::Read(path));
        EXPECT_TRUE(Files::Append(path, "evil"));
        EXPECT_TRUE(Files::Move(path, data + "/0/Player.txt"));
        EXPECT_EQ(Files::SetAside(path, "it is in the way"), "");
        Files::Remove(path);
    }
    // A record of the framework has a folder of its own.
    for (const char* name : {"../outside/precious", "0/Player.txt", "Profiles", "Saves/../Profiles", "Saves"})
        EXPECT_THROW(kickvane::DataPersistence().CombinePersistentPath(name), std::invalid_argument) << name;
    EXPECT_TRUE(Files::List(data + "/..", true).empty());
    EXPECT_EQ(Files::Read(data + "/0/Player.txt"), "a career");
    EXPECT_EQ(Everything(outside, true), (std::map<std::string, std::string>{{"precious", "mine"}}));
}

TEST(HostileInput, WhatLivesForTheWholeRunComesOnceAndOnlyFromWhatTheGameStartsWith) {
    using namespace engine;
    TestFolder folder;
    const std::string lasting = "<object name=\"Data\"><DataSystem/></object>";
    const std::pair<const char*, std::string> files[] = {
        {"Lasting", "<template>" + lasting + "</template>"},
        {"Page", "<template>" + lasting + "</template>"},
        {"Borrower", R"(<template><use template="Lasting"/></template>)"},
        {"Start", "<scene>" + lasting + lasting + "</scene>"},
        {"Menu", "<scene>" + lasting + "</scene>"},
    };
    for (const auto& [name, text] : files) Files::WriteAtomic(folder / format("content/{}.xml", name), text);
    Content::MountFolder(folder / "content");
    const auto living = [] { return Scenes::FindComponents<kickvane::DataSystem>(true).size(); };
    const ExpectedLog refused("<DataSystem> lives for the whole run");
    for (const char* page : {"Page", "Borrower"}) Instantiate(page);
    Scenes::LoadNow("Menu");
    EXPECT_EQ(living(), 0U);
    for (const char* when : {"at the start", "after a reload"}) {
        SCOPED_TRACE(when);
        Scenes::LoadNow("Start", SceneLoad::Single);
        const Ref<kickvane::DataSystem> first = Scenes::FindComponent<kickvane::DataSystem>();
        EXPECT_TRUE(first);
        Instantiate("Page");
        InstantiateLasting("Lasting");
        Scenes::LoadNow("Menu");
        EXPECT_EQ(living(), 1U);
        const ExpectedLog stays("/Data stays for the whole run");
        first->Object().Destroy();
        EXPECT_TRUE(first);
    }
    EXPECT_EQ(refused.Count(), 3 + 2 * 4);
    Runtime::Reset();
    Content::UnmountAll();
}

TEST(HostileInput, ABundleMustBeWhatTheManifestAnnounced) {
    TestFolder folder;
    services::LocalServices server({.dataFolder = folder / "services", .packagesFolder = folder / "server"});
    struct Remote : engine::IRemoteServices {
        std::string base;
        std::string GetRemoteMainURL(const std::string& name) const override { return base + name; }
        std::string GetRemoteFallbackURL(const std::string& name) const override { return base + name; }
    };
    const auto remote = std::make_shared<Remote>();
    remote->base = engine::InsideAddress + "/wx/Kickvane/P/";
    engine::PackageWriter writer("P");
    writer.Add("Data/a.txt", "the rules");
    const std::string version = *writer.Write(folder / "server/P");

    using Mood = services::LocalServices::Mood;
    const struct {
        std::string sent;
        const char* told;
        Mood mood = Mood::Normal;
    } cases[] = {
        {std::string(1 << 20, '!'), "more than 9 bytes"},
        {"!", "1 bytes instead of 9"},
        {std::string(9, '!'), "another digest"},
        {"the rules", "too slowly", Mood::Silent},
    };
    for (const auto& [sent, told, mood] : cases) {
        for (const std::string& path : Files::List(folder / "server/P"))
            if (path.ends_with(".bundle")) Files::WriteAtomic(path, sent);
        engine::Package package("P");
        package.SetSource({.remote = remote});
        ASSERT_EQ(Await(package.UpdateManifest(version)).error, "");
        server.SetMood("/wx/", mood);
        const auto downloader = package.CreateDownloader();
        if (mood == Mood::Silent) downloader->timeLimit = 0.1;
        const std::string error = Await(downloader->Run()).error;
        EXPECT_TRUE(error.contains(told)) << error;
        EXPECT_EQ(Files::List(package.CacheFolder()).size(), 1U) << "the manifest alone";
    }
}

TEST(HostileInput, ACloudAnswerCannotFillTheDisk) {
    using namespace kickvane;
    TestFolder folder;
    const services::LocalServices server({.dataFolder = folder / "services", .packagesFolder = {}});
    BuildSettings::UseLocalServices(engine::InsideAddress);
    TouristLogin login;
    ASSERT_TRUE(Await(login.Login()));
    CloudStoreApi store;
    const std::string bomb = CloudSaveCodec::EncodeGzipBase64(std::string(5 << 20, ' '));
    ASSERT_TRUE(Await(store.UpdateOneAsync({"save_file_PlayerStats", bomb, 1})).ok);
    {
        const ExpectedLog refusal("more than a career's file can be");
        Await(CloudSaveService::Instance().SyncAllPullOnLoginAsync());
    }
    EXPECT_TRUE(Files::List(folder / "0").empty());
    engine::Runtime::Reset();
    PassportSession::Clear();
    BuildSettings::UseLocalServices("");
}

TEST(HostileInput, APictureFromTheWebIsMeasuredBeforeItIsUnpacked) {
    const std::string pictures[] = {
        engine::Picture(16, 8).EncodePng(),
        *engine::Base64Decode(  // JPEG
            "/9j/4AAQSkZJRgABAQAAAQABAAD/"
            "2wBDABsSFBcUERsXFhceHBsgKEIrKCUlKFE6PTBCYFVlZF9VXVtqeJmBanGQc1tdhbWGkJ6jq62rZ4C8"
            "ybqmx5moq6T/wAALCAAIABABAREA/8QAFQABAQAAAAAAAAAAAAAAAAAAAAb/xAAUEAEAAAAAAAAAAAAAAAAAAAAA/9oACAEBAAA/AJkf/"
            "9k="),
        // WebP with loss, without, and with an alpha channel
        *engine::Base64Decode(
            "UklGRkoAAABXRUJQVlA4ID4AAABQAwCdASoQAAgAB0CWJbACdH8IIB//8T/3QD+AZX+Cbm+0AAD+fCWdkvyhIygHey"
            "KBsKp8l3a4D4T1zYAAAA=="),
        *engine::Base64Decode("UklGRhwAAABXRUJQVlA4TA8AAAAvD8ABEAcQRY4CBiKi/wEA"),
        *engine::Base64Decode(
            "UklGRlYAAABXRUJQVlA4WAoAAAAQAAAADwAABwAAQUxQSAoAAAABB1DAiAhERP8DVlA4ICYAAABwAQCdASoQAAgAB0"
            "CWJaACdAFAAAD+6ez0nEFIE/6r/H37YWgAAA=="),
    };
    for (const std::string& bytes : pictures) {
        SCOPED_TRACE(&bytes - pictures);
        const auto picture = engine::Picture::DecodeForeign(bytes, 16);
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->width, 16);
        EXPECT_EQ(picture->height, 8);
        EXPECT_FALSE(engine::Picture::DecodeForeign(bytes, 15));
        EXPECT_FALSE(engine::Picture::DecodeForeign(bytes.substr(0, 20), 16));
    }
    EXPECT_FALSE(engine::Picture::Decode(engine::Picture(5000, 8).EncodePng())) << "larger than any of the game's own";
    EXPECT_FALSE(engine::Picture::Decode(R"(<svg xmlns="http://www.w3.org/2000/svg" width="9999999" height="8"/>)"));
    std::string hidden = engine::Picture(5000, 8).EncodePng();  // behind 12 bytes of text that look like a small header
    hidden.insert(8, std::string("\0\0\0\x0CtEXt\0\0\0\x10\0\0\0\x08note\0\0\0\0", 24));
    EXPECT_FALSE(engine::Picture::DecodeForeign(hidden, 16));
    std::string large = pictures[3];  // in one colour, so that any size can be written into its header
    large.replace(21, 3, "\xFF\xC1\x7F");
    EXPECT_TRUE(engine::Picture::DecodeForeign(large, 2048)) << "512 x 512 without loss";
    large.replace(21, 3, "\xFF\xC3\xFF");
    EXPECT_FALSE(engine::Picture::DecodeForeign(large, 2048));
    const std::string_view size = R"( width='5000' height='5000'><rect width='5000' height='5000'/></svg>)";
    for (const char* mark : {"\xFF\xD8", "RIFF"})
        EXPECT_FALSE(
            engine::Picture::DecodeForeign(engine::format("{}<svg xmlns='http://www.w3.org/2000/svg'{}", mark, size) +
                                               std::string("\xFF\xC0\0\x11\b\0\b\0\b", 9),
                                           16))
            << "a drawing behind the mark of a picture";
    std::string steps = pictures[1];  // a JPEG that seems to come in six, each over all its pixels
    for (int i = 0; i < 5; ++i) steps += "\xFF\xDA";
    EXPECT_TRUE(engine::Picture::DecodeForeign(steps, 4096));
    steps.replace(steps.find("\xFF\xC0") + 5, 4, "\x10\x00\x10\x00", 4);
    EXPECT_FALSE(engine::Picture::DecodeForeign(steps, 4096));
    const std::string slow = *engine::Base64Decode(  // JPEG in arithmetic coding
        "/9j/2wBDAAgGBgcGBQgHBwcJCQgKDBQNDAsLDBkSEw8UHRofHh0aHBwgJC4nICIsIxwcKDcpLDAxNDQ0Hyc5"
        "PTgyPC4zNDL/yQALCAAIABABAREA/8wABgAQEAX/2gAIAQEAAD8A/wDA/9k=");
    EXPECT_FALSE(engine::Picture::DecodeForeign(slow, 16));
    EXPECT_FALSE(
        engine::Picture::DecodeForeign(R"(<svg xmlns="http://www.w3.org/2000/svg" width="16" height="8"/>)", 16));
}

TEST(HostileInput, PicturesOfAFewBytesShareTheMemoryThatTheyMayTake) {
    const std::string bytes = engine::Channels::All(engine::Picture(2048, 2048)).Pack();
    std::vector<std::shared_ptr<engine::Texture>> textures;
    const auto widthOfNext = [&] {
        engine::Runtime::Step(0);  // each frame reads only some
        return textures.emplace_back(engine::Texture::FromFile(bytes, "evil"))->Width();
    };
    for (int i = 0; i < 8; ++i) EXPECT_EQ(widthOfNext(), 2048);
    {
        const ExpectedLog refused("there is no room for the picture evil");
        for (int i = 0; i < 10; ++i) widthOfNext();
        EXPECT_EQ(widthOfNext(), 1);
    }
    textures.clear();
    EXPECT_EQ(widthOfNext(), 2048);
}

// A template may put any component where nothing is that it works with. It fails, and the game goes on.
TEST(HostileInput, ComponentsInWrongPlaces) {
    const TestFolder folder;
    const ExpectedLog failures("");
    for (const std::string& name : engine::ComponentType::Names()) {
        if (engine::ComponentType::FindByName(name)->isLasting) continue;
        const std::string one = engine::format("<{}/>", name);
        for (const std::string& parts :
             {one, one + one, engine::format("<object>{0}</object><object>{0}</object>", one),
              engine::format("<panel>{}</panel>", one)}) {
            SCOPED_TRACE(parts);
            engine::Runtime::Reset();
            const auto evil = engine::Template::FromText("<template>" + parts + "</template>", "evil");
            const engine::Ref<engine::SceneObject> made = evil->Instantiate();
            fingers::Drag({}, {50, 80});
            if (made) made->Destroy();
            engine::Runtime::Step(0.02);
        }
    }
    engine::Runtime::Reset();
}

TEST(HostileInput, DamagedFilesOfTheServicesCountAsNone) {
    using engine::Json;
    for (const char* accounts : {R"({"last":1,"accounts":{"1":"x"}})", R"({"last":1,"accounts":["x"]})"}) {
        TestFolder folder;
        Files::WriteAtomic(folder / "services/accounts.json", accounts);
        for (const char* account : {"1", "2"})
            Files::WriteAtomic(folder / ("services/store/" + std::string(account) + ".json"), R"(["x"])");
        const services::LocalServices server({.dataFolder = folder / "services", .packagesFolder = {}});
        const auto ask = [&](const char* path, const Json& body, const std::string& token) {
            const auto reply = Await(
                engine::HttpPostJson(engine::InsideAddress + path, body.WriteTyped(), 64 << 10, {{"token", token}}));
            EXPECT_EQ(reply.error, "");
            return Json::Parse(reply.body).value_or(Json());
        };
        const Json login = ask("/account/v1/guest/login", Json().Set("deviceCode", "phone"), "");
        const Json keys = ask("/game/store/key_list", Json::Object(), login["data"]["userToken"].Text());
        EXPECT_EQ(keys["data"].Count(), 0);
    }
}
