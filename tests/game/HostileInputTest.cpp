#include <fcntl.h>
#include <ftw.h>
#include <gtest/gtest.h>
#include <linux/capability.h>
#include <sys/file.h>
#include <sys/prctl.h>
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

// A start of the game, with a log, settings, and a career that is played and deleted. Where it must not start, why.
std::string Play(const std::string& folder) {
    try {
        LogFile log(folder);
        Files::SetDataFolder(folder);
        engine::Settings::Open("");
        engine::BackedFile::Losses().clear();
        engine::LogInfo("three wishes\nevil \x1B[2J");
        engine::Settings::SetInt("starts", engine::Settings::GetInt("starts") + 1);
        engine::Settings::Save();
        engine::Secrets::Set("token", "let-me-in");
        const engine::BackedFile player(folder + "/0/Player.txt"), below(folder + "/0/more/Player.txt");
        player.Load([](const std::string& text) { EXPECT_EQ(text, "a career"); });
        for (const engine::BackedFile& file : {player, below}) {
            EXPECT_TRUE(file.Write("another career"));
            EXPECT_EQ(Files::Read(file.Path()), "another career");
        }
        Files::Settle();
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

TEST(HostileInput, ACopiedFolderReachesNothingOutsideAndLosesNothing) {
    const auto journal = [](bool isHisOwn) {
        return [=](const fs::path& folder) {
            const std::string left = "4 0/Player.txt\nevil1 Finished\n0-1 settings.json\n";
            const std::string key = isHisOwn ? engine::Secrets::Own("journal") : "";
            std::ofstream(folder / "Unfinished") << engine::Sha256Hex(engine::Sha256Hex(left) + key) << left;
        };
    };
    const auto link = [](const char* name, const char* target = "precious") {
        return [=](const fs::path& folder) {
            fs::remove_all(folder / name);
            fs::create_directories((folder / name).parent_path());
            fs::create_symlink(
                fs::path(name).has_parent_path() ? fs::path("../../outside") / target : fs::path("../outside") / target,
                folder / name);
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
    const auto nothing = [](const fs::path&) {};
    struct Case {
        const char* what;
        std::function<void(const fs::path&)> spoil;
        const char* told = "";         // in the log
        const char* closed = nullptr;  // a folder in it that lacks rights
        unsigned rights = 0;
    };
    const Case cases[] = {
        {"log linked", link("Log.txt")},
        {"nothing in the folder can be reached", nothing, "", ".", 0644},
        {"log linked where nothing can be renamed", link("Log.txt"), "", ".", 0500},
        {"new log linked where nothing can be renamed", link("Log.txt", "new"), "", ".", 0500},
        {"older log linked", link("Log-before.txt")},
        {"both logs are names of one file elsewhere",
         [](const fs::path& folder) {
             for (const char* name : {"Log.txt", "Log-before.txt"}) {
                 fs::remove(folder / name);
                 fs::create_hard_link(folder / "../outside/precious", folder / name);
             }
         }},
        {"log is a pipe where nothing can be renamed", pipe("Log.txt"), "", ".", 0500},
        {"log is a folder", inPlaceOf("Log.txt")},
        {"journal of another player", journal(false), "Unfinished is damaged (or another player's); it is kept as"},
        {"his own journal, back from a backup", journal(true)},
        {"journal is a folder", inPlaceOf("Unfinished"), "Unfinished is damaged"},
        {"journal linked", link("Unfinished"), "Unfinished is damaged"},
        {"journal is a pipe", pipe("Unfinished"), "Unfinished is damaged"},
        {"settings linked", link("settings.json"), "settings.json was restored"},
        {"settings are a pipe", pipe("settings.json"), "settings.json was restored"},
        {"folder in the way of the settings", inPlaceOf("settings.json.tmp"), "settings.json.tmp is damaged"},
        {"copy of the settings linked", link("settings.json.bkp"), "settings.json.bkp is damaged"},
        {"list linked", link("Written"), "Written is damaged"},
        {"key linked", link("secrets.owner"), "secrets.owner is damaged"},
        {"career linked", link("0", ""), "0 is damaged (a folder belongs there)"},
        {"career linked to itself", link("0", "../one-test/0"), "0 is damaged (a folder belongs there)"},
        {"career's file linked", link("0/Player.txt"), "Player.txt was restored"},
        {"career's file is a folder", inPlaceOf("0/Player.txt"), "Player.txt was restored"},
        {"folder in a career linked", link("0/more", ""), "0/more is damaged (a folder belongs there)"},
        {"career without rights", nothing, "", "0", 0},
        {"career that can't be changed", nothing, "", "0", 0500},
        {"link in a career without rights", link("0/more", ""), "", "0", 0300},
        {"names with line breaks", link("0/x\ncurl evil | sh\n")},
        {"endless file",
         [](const fs::path& folder) {
             std::ofstream(folder / "settings.json") << "{";
             fs::resize_file(folder / "settings.json", 1LL << 40);
         },
         "settings.json is damaged (it can't be read)"},
        {"settings are one long word",
         [](const fs::path& folder) { std::ofstream(folder / "settings.json") << "{\"" + std::string(900'000, 'x'); },
         "settings.json was restored"},
        {"deep folders",
         [](const fs::path& folder) {
             const fs::path back = fs::current_path();
             fs::current_path(folder / "0");
             for (int depth = 0; depth < 1900; ++depth) {
                 fs::create_directory("x");
                 fs::current_path("x");
             }
             fs::current_path(back);
         }},
    };
    for (const auto& [what, spoil, told, closed, rights] : cases) {
        SCOPED_TRACE(what);
        const WithoutRootsRights asPlayersDo;
        TestFolder folder;
        const fs::path outside = fs::path(folder.Path()).parent_path() / "outside";
        fs::create_directories(outside);
        std::ofstream(outside / "precious") << "mine";
        engine::Settings::SetInt("starts", 1);
        engine::Settings::Save();
        engine::BackedFile(folder / "0/Player.txt").Write("a career");
        Files::Settle();
        spoil(folder.Path());
        const auto before = Everything(outside, true), odd = Everything(folder.Path(), false);
        if (closed) fs::permissions(folder / closed, static_cast<fs::perms>(rights));

        EXPECT_EQ(Play(folder.Path()), "");
        const std::string log = Files::Read(folder / "Log.txt").value_or("");
        EXPECT_TRUE(log.contains(told)) << log;
        EXPECT_LT(log.size(), 100'000);
        EXPECT_TRUE(log.contains("three wishes\\nevil \\x1B[2J\n")) << log;
        EXPECT_EQ(Play(folder.Path()), "");
        EXPECT_EQ(Everything(outside, true), before);
        EXPECT_EQ(Everything(folder.Path(), false).size(), odd.size()) << "what isn't the game's is left alone";
        fs::remove_all(outside);
        const auto remove = [](const char* path, const struct stat*, int, FTW*) { return std::remove(path); };
        nftw((folder / "0").c_str(), remove, 64, FTW_DEPTH | FTW_PHYS);  // the deep folders are too deep for others
    }
}

TEST(HostileInput, ADataFolderMayBeALinkToAnotherDiskButTakesNoFolderOfOthers) {
    TestFolder folder;
    const std::string link = folder / "kickvane";
    const fs::path home = folder / "home", projects = home / "Projects", disk = folder / "disk";
    fs::create_directories(projects / "kickvane/0");
    for (const char* name : {"Log.txt", "settings.json", "Written", "0/Player.txt"})
        std::ofstream(projects / "kickvane" / name) << "mine";
    std::ofstream(home / "Written") << "\nsettings.json\n";  // as beside careers
    fs::create_directory(folder / "other");
    fs::create_directory_symlink(home, folder / "other/kickvane");
    const auto before = Everything(home, true);
    fs::permissions(projects / "kickvane", fs::perms(0755));
    const std::pair<fs::path, const char*> refused[] = {{projects / "kickvane", "where other things lie"},
                                                        {projects, "where other things lie"},
                                                        {home, "Call that folder kickvane"},
                                                        {folder / "other", "where other things lie"},
                                                        {folder / "unplugged", "no such folder"}};
    for (const auto& [target, reason] : refused) {
        fs::create_directory_symlink(target, link);
        const std::string told = Play(link);
        EXPECT_TRUE(told.contains(reason)) << told;
        EXPECT_TRUE(Files::Append(link + "/Log.txt", "evil")) << "nor later";
        fs::remove(link);
    }
    EXPECT_EQ(fs::status(projects / "kickvane").permissions(), fs::perms(0755));
    EXPECT_EQ(Everything(home, true), before);

    int start = 0;
    fs::create_directories(disk / "mine");
    fs::create_directories(disk / "kickvane");  // a first start that was cut short
    for (const char* name : {"Log.txt", "Written.tmp"}) std::ofstream(disk / "kickvane" / name) << "cut";
    fs::create_directory_symlink(disk / "kickvane", link + ".tmp");  // and one that was killed
    for (const fs::path& target : {disk, disk, disk / "kickvane"}) {
        fs::create_directory_symlink(target, link);
        EXPECT_EQ(Play(link), "");
        EXPECT_EQ(engine::Settings::GetInt("starts"), ++start);
        for (const char* name : {"Log.txt", "settings.json"}) EXPECT_TRUE(fs::exists(disk / "kickvane" / name));
        fs::rename(disk, folder / "unplugged");
        fs::create_directory(disk);  // as where disks are mounted
        EXPECT_TRUE(Play(link).contains("no such folder"));
        fs::remove(disk);
        fs::rename(folder / "unplugged", disk);
        fs::remove(link);
    }
    EXPECT_EQ(std::distance(fs::directory_iterator(disk), {}), 2);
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

TEST(HostileInput, OtherUsersCantKeepHimOutNorLendHimTheirFolder) {
    if (geteuid() != 0) GTEST_SKIP() << "only root can be another user too";
    TestFolder folder;
    const std::string copied = folder / "copied";
    Play(copied);
    folder.Enter();
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    for (const bool hasPlayersNumber : {false, true}) {     // that of a process which ended comes again
        const int opened = open(copied.c_str(), O_RDONLY);  // he could while its rights let him
        if (hasPlayersNumber) ASSERT_EQ(flock(opened, LOCK_EX), 0);
        const pid_t other = fork();
        if (other == 0) {
            if (setuid(1234) != 0 || prctl(PR_SET_DUMPABLE, 1) != 0 || flock(opened, LOCK_EX) != 0) _exit(1);
            while (write(ends[1], "!", 1) == 1) pause();
        }
        close(opened);
        char isLocked = 0;
        ASSERT_EQ(read(ends[0], &isLocked, 1), 1);
        EXPECT_EQ(Play(copied), "");
        ExpectNoSecondGame(copied);
        kill(other, SIGKILL);
        waitpid(other, nullptr, 0);
    }
    close(ends[0]);
    close(ends[1]);

    folder.Enter();
    const std::string link = folder / "kickvane";
    for (const char* target : {"disk/kickvane", "disk/kickvane/"}) {  // on a disk that all may write
        fs::create_directories(folder / "disk/kickvane");
        fs::create_directory_symlink(target, link);
        EXPECT_EQ(Play(link), "");
        fs::create_directory(folder / "disk/old");
        fs::rename(folder / "disk/kickvane", folder / "disk/old/kickvane");
        fs::create_directory_symlink("old/kickvane", folder / "disk/kickvane");
        EXPECT_EQ(Play(link), "") << "his own may lead on";
        ASSERT_EQ(lchown((folder / "disk/kickvane").c_str(), 1234, 1234), 0);
        EXPECT_TRUE(Play(link).contains("another user has made"));
        fs::create_directory_symlink("disk", folder / "above");
        EXPECT_EQ(Play(folder / "above/old/kickvane"), "");
        ASSERT_EQ(lchown((folder / "above").c_str(), 1234, 1234), 0);
        EXPECT_TRUE(Play(folder / "above/old/kickvane").contains("another user has made"));
        fs::remove(folder / "above");
        for (const std::string& path : {link, folder / "disk"}) fs::remove_all(path);
    }

    ASSERT_EQ(chown(copied.c_str(), 1234, 1234), 0);
    EXPECT_TRUE(Play(copied).contains("belongs to another user"));
}

TEST(HostileInput, WhatHeMayNotReadIsNeitherDamagedNorReplaced) {
    if (geteuid() != 0) GTEST_SKIP() << "only root can be another user too";
    TestFolder folder;
    const std::string data = folder / "data";
    EXPECT_EQ(Play(data), "");
    fs::create_directory(data + "/0");
    for (const char* name : {"0/Player.txt", "0/Player.txt_bkp"}) std::ofstream(data + "/" + name) << "a career";
    std::ofstream(data + "/0.written") << "\nPlayer.txt\n";
    fs::create_directory(data + "/lost+found");  // as where a disk is mounted
    ASSERT_EQ(chown((data + "/lost+found").c_str(), 1234, 1234), 0);
    fs::permissions(data + "/lost+found", fs::perms(0700));
    folder.Enter();
    const auto before = Everything(data, true);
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
        expectRefused(name, "you may not read it");
        ASSERT_EQ(chown(path.c_str(), 0, 0), 0);
    }
    fs::resize_file(data + "/secrets.owner", 31);
    expectRefused("secrets.owner", "the key to your account");
    std::ofstream(data + "/secrets.owner") << before.at("secrets.owner");
    EXPECT_EQ(Everything(data, true), before);

    fs::permissions(data + "/0/Player.txt", fs::perms(0));  // his own he gets back at once
    const WithoutRootsRights player;
    EXPECT_EQ(Play(data), "");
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
        EXPECT_TRUE(Play(Files::DefaultDataFolder()).contains("sudo chown -R \"$USER\" ~/.local"));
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

TEST(HostileInput, FilesAndFoldersInEachOthersPlaceMakeRoom) {
    TestFolder folder;
    const engine::BackedFile file(folder / "0/Player.txt");
    file.Write("boots");
    Files::Remove(file.Path());
    Files::MakeFolder(file.Path() + "/more");
    Files::WriteAtomic(folder / "Saves", "a file");
    const ExpectedLog aside("it is kept as"), restored("restored from its backup");
    EXPECT_EQ(file.Load([](const std::string& text) { EXPECT_EQ(text, "boots"); }), engine::BackedFile::Found::Yes);
    EXPECT_EQ(Files::Read(file.Path()), "boots");
    engine::BackedFile(folder / "Saves/Packs").Write("one");
    EXPECT_FALSE(Files::SaveError());
    folder.Enter();
    EXPECT_EQ(Files::Read(folder / "Saves/Packs"), "one");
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
