#include "engine/storage/Files.h"

#include <gtest/gtest.h>
#include <pthread.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <future>
#include <random>
#include <system_error>
#include <thread>

#include "engine/core/Failure.h"
#include "engine/core/Text.h"
#include "engine/scene/Component.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Json.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "engine/storage/Zip.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/FullDisk.h"
#include "tests/support/TestFolder.h"
#include "tests/support/Variable.h"

using engine::Files;
using engine::Settings;

namespace {

// A text that tells whether it is whole.
std::string Sealed(unsigned number) {
    const std::string body(number * 7919 % 60000, static_cast<char>('a' + number % 26));
    return engine::Sha256Hex(body) + body;
}
bool IsWhole(const std::string& text) {
    return text.size() >= 64 && engine::Sha256Hex(text.substr(64)) == text.substr(0, 64);
}

// Tells the pipe when it has written everything once.
[[noreturn]] void WriteForEver(const TestFolder& folder, int pipe) {
    for (unsigned number = 1;; ++number) {
        Files::WriteAtomic(folder / "career/Temporada.txt", Sealed(number));
        Settings::SetInt("first", static_cast<int>(number));
        Settings::SetText("filler", std::string(number % 5000, 'x'));
        Settings::SetInt("second", static_cast<int>(number));
        Settings::Save();
        if (number == 1 && write(pipe, "!", 1) != 1) _exit(1);
    }
}

struct SavesAtTheEnd : engine::Component {
    std::function<void()> save;
    void OnQuit() override { save(); }
};
ENGINE_COMPONENT(SavesAtTheEnd);

}  // namespace

TEST(Files, AKillAtAnyMomentLeavesEveryFileWhole) {
    TestFolder folder;
    Files::WriteAtomic(folder / "career/Temporada.txt", Sealed(0));
    Settings::SetInt("first", 0);
    Settings::SetInt("second", 0);
    Settings::Save();
    std::mt19937 random(std::random_device{}());
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    for (int round = 0; round < 200; ++round) {
        Files::Settle();  // no thread may be at work in a fork
        const pid_t child = fork();
        if (child == 0) WriteForEver(folder, ends[1]);
        char begun = 0;
        ASSERT_EQ(read(ends[0], &begun, 1), 1);
        usleep(random() % 1000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        const auto text = Files::Read(folder / "career/Temporada.txt");
        ASSERT_TRUE(text && IsWhole(*text)) << "round " << round;
        folder.Enter();
        ASSERT_TRUE(Settings::Has("first")) << "round " << round;
        ASSERT_EQ(Settings::GetInt("first"), Settings::GetInt("second")) << "round " << round;
        ASSERT_GT(Settings::GetInt("first"), 0) << "round " << round;
    }
    close(ends[0]);
    close(ends[1]);
}

TEST(Files, AKillLeavesAllFilesOfOneChangeOrNone) {
    TestFolder folder;
    const auto write = [&folder](unsigned number) {
        const Files::Together together;
        for (const char* name : {"0/Player.txt", "0/Rewards.txt", "Profiles"}) {
            Files::WriteAtomic(folder / name, "half");
            Files::WriteAtomic(folder / name, Sealed(number));
        }
    };
    write(0);
    std::mt19937 random(std::random_device{}());
    int torn = 0;
    for (int round = 0; round < 400 && torn < 5; ++round) {
        Files::Settle();  // no thread may be at work in a fork
        const pid_t child = fork();
        if (child == 0)
            for (unsigned number = 1;; ++number) write(number);
        usleep(500 + random() % (3000 + 100 * static_cast<unsigned>(round)));  // a busy machine needs longer to begin
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        torn += Files::Exists(folder / "Unfinished");
        folder.Enter();
        const auto player = Files::Read(folder / "0/Player.txt");
        ASSERT_TRUE(player && IsWhole(*player)) << "round " << round;
        ASSERT_EQ(player, Files::Read(folder / "0/Rewards.txt")) << "round " << round;
        ASSERT_EQ(player, Files::Read(folder / "Profiles")) << "round " << round;
    }
    EXPECT_GT(torn, 0);
}

TEST(Files, AChangeThatCannotBeWrittenWaitsWholeForTheNextOne) {
    for (const bool isFull : {true, false}) {
        SCOPED_TRACE(isFull ? "a full disk" : "one file that can't be made");
        TestFolder folder;
        const std::string goodsFile = folder / std::string(245, 'g');
        const auto buy = [&](const char* coins, const char* goods) {
            const Files::Together together;
            Files::WriteAtomic(folder / "coins", coins);
            if (goods) Files::WriteAtomic(goodsFile, goods);
        };
        const auto state = [&] { return *Files::Read(folder / "coins") + " " + *Files::Read(goodsFile); };
        const auto buyInVain = [&](const char* coins, const char* goods) {
            Files::Settle();
            std::optional<FullDisk> full;
            if (isFull) full.emplace();
            const std::string obstacle = goodsFile + ".tmp";  // which can't be moved aside: its name would be too long
            if (!isFull) Files::MakeFolder(obstacle);
            const ExpectedLog failure("can't be");
            buy(coins, goods);
            EXPECT_TRUE(Files::SaveError());
            EXPECT_EQ(state(), std::string(coins) + " " + goods);
            rmdir(obstacle.c_str());
        };
        buy("100", "none");
        buyInVain("60", "boots");
        folder.Enter();
        EXPECT_EQ(state(), isFull ? "100 none" : "60 boots");

        buyInVain("20", "agent");
        buy("25", nullptr);
        EXPECT_FALSE(Files::SaveError());
        folder.Enter();
        EXPECT_EQ(state(), "25 agent");
    }
}

TEST(Files, WhatIsDeletedOnAFullDiskGoesOnceThereIsRoom) {
    TestFolder folder;
    Files::WriteAtomic(folder / "0/boots", "gold");
    {
        const FullDisk full;
        const ExpectedLog failure("can't be");
        {
            const Files::Together together;
            Files::Remove(folder / "0/boots");
        }
        EXPECT_TRUE(Files::TryRemoveEmptyFolder(folder / "0"));
    }
    Files::Settle();
    folder.Enter();
    EXPECT_FALSE(Files::Exists(folder / "0/boots"));
}

TEST(Files, NoGameBeginsWhereHisCareersCannotBeReached) {
    TestFolder folder;
    Files::WriteAtomic(folder / "careers", "no folder any more");
    EXPECT_THROW(Files::SetDataFolder(folder / "careers"), std::runtime_error);
    EXPECT_THROW(Files::SetDataFolder("/proc/nowhere/kickvane"), std::runtime_error);
}

TEST(Files, SaveWhenTheSystemGivesNoNewThread) {
    TestFolder folder;
    pthread_attr_t before, endless;
    ASSERT_EQ(pthread_getattr_default_np(&before), 0);
    ASSERT_EQ(pthread_getattr_default_np(&endless), 0);
    pthread_attr_setstacksize(&endless, std::size_t{1} << 47);  // there is no room for such a stack
    ASSERT_EQ(pthread_setattr_default_np(&endless), 0);
    EXPECT_THROW(std::thread([] {}).join(), std::system_error);
    {
        const Files::Together together;
        Files::WriteAtomic(folder / "coins", "60");
    }
    {
        const Files::Gathering frame;
        const Files::Together together;
        Files::WriteAtomic(folder / "boots", "gold");
    }
    pthread_setattr_default_np(&before);
    folder.Enter();
    EXPECT_EQ(*Files::Read(folder / "coins") + " " + *Files::Read(folder / "boots"), "60 gold");
}

TEST(Files, AChangeTakesRemovalsAndSettingsAlongButNothingThatAnExceptionLeft) {
    TestFolder folder;
    Files::WriteAtomic(folder / "owed", "a box");
    const auto payHalf = [&] {
        const Files::Together together;
        Files::WriteAtomic(folder / "coins", "0");
        Files::Remove(folder / "owed");
        throw std::runtime_error("no goods");
    };
    EXPECT_ANY_THROW(payHalf());
    EXPECT_FALSE(Files::Exists(folder / "coins"));
    EXPECT_TRUE(Files::Exists(folder / "owed"));
    {
        const Files::Together together;
        Files::WriteAtomic(folder / "coins", "50");
        EXPECT_ANY_THROW(payHalf());
        Files::Remove(folder / "owed");
        EXPECT_FALSE(Files::Exists(folder / "owed"));
        Settings::SetInt("paid", 1);
    }
    folder.Enter();
    EXPECT_EQ(Files::Read(folder / "coins"), "50");
    EXPECT_FALSE(Files::Exists(folder / "owed"));
    EXPECT_EQ(Settings::GetInt("paid"), 1);
}

TEST(Files, WhatAFrameSavesIsOneChange) {
    TestFolder folder;
    const auto isOnDisk = [&](const char* name) { return access((folder / name).c_str(), F_OK) == 0; };
    {
        const Files::Gathering frame;
        engine::BackedFile(folder / "coins").Write("60");
        Files::WriteAtomic(folder / "picture", "at once");
        Files::WriteAtomic(folder / "coins", "50");
        engine::BackedFile(folder / "goods").Write("boots");
        EXPECT_TRUE(isOnDisk("picture"));
        EXPECT_FALSE(isOnDisk("coins") || isOnDisk("goods"));
    }
    EXPECT_EQ(Files::Read(folder / "coins"), "50");
    folder.Enter();
    EXPECT_EQ(Files::Read(folder / "coins"), "50");
    EXPECT_TRUE(isOnDisk("goods"));
}

// Else he waits for a slow disk once for each of them, before a window that stands still.
TEST(Files, WhatTheEndSavesIsOneChange) {
    TestFolder folder;
    const auto isOnDisk = [&](const char* name) { return access((folder / name).c_str(), F_OK) == 0; };
    for (const char* name : {"coins", "goods"})
        engine::SceneObject::Make("Manager")->Add<SavesAtTheEnd>()->save = [&, name] {
            engine::BackedFile(folder / name).Write("60");
            EXPECT_FALSE(isOnDisk("coins") || isOnDisk("goods"));
        };
    engine::Runtime::Quit();
    engine::Runtime::Reset();
    folder.Enter();
    EXPECT_TRUE(isOnDisk("coins") && isOnDisk("goods"));
}

TEST(Files, FramesGoOnWhileATextIsMadeAndItsChangeStaysWhole) {
    TestFolder folder;
    const auto isOnDisk = [&](const char* name) { return access((folder / name).c_str(), F_OK) == 0; };
    std::promise<void> made;
    {
        const Files::Gathering frame;
        const Files::Together together;
        Files::WriteLater(folder / "season", [isMade = made.get_future().share()] {
            isMade.wait();
            return std::string("week 2");
        });
        Files::Copy(folder / "season", folder / "season_bkp");
        Files::WriteAtomic(folder / "coins", "60");
    }
    {
        const Files::Gathering frame;
        engine::BackedFile(folder / "goods").Write("boots");
    }
    EXPECT_FALSE(isOnDisk("coins") || isOnDisk("goods"));
    EXPECT_TRUE(Files::Exists(folder / "season"));
    EXPECT_EQ(Files::Read(folder / "coins"), "60");
    EXPECT_EQ(Files::Read(folder / "goods"), "boots");
    made.set_value();
    EXPECT_EQ(Files::Read(folder / "season"), "week 2");
    folder.Enter();
    EXPECT_EQ(Files::Read(folder / "season_bkp"), "week 2");
    EXPECT_TRUE(isOnDisk("season") && isOnDisk("coins") && isOnDisk("goods"));
}

TEST(BackedFile, GoneWithItsFolderIsLostButRemovedOnPurposeIsNot) {
    using Found = engine::BackedFile::Found;
    TestFolder folder;
    const engine::BackedFile gone(folder / "0/gone"), removed(folder / "0/removed");
    const auto ignore = [](const std::string&) {};
    gone.Write("stars");
    removed.Write("boots");
    removed.Remove();
    Files::Remove(folder / "0");
    EXPECT_EQ(removed.Load(ignore), Found::Nothing);
    EXPECT_EQ(gone.Load(ignore), Found::Lost);
    EXPECT_EQ(gone.Load(ignore), Found::Nothing) << "he is told once";
    gone.Write("stars");
    engine::BackedFile::RemoveAll(folder / "0", [](auto name) { return name.starts_with("gone"); });
    EXPECT_EQ(gone.Load(ignore), Found::Nothing);

    Files::WriteAtomic(folder / "0/removed/theirs", "a tree that somebody sent");
    removed.Remove();
    EXPECT_TRUE(Files::Exists(folder / "0/removed/theirs"));
}

TEST(BackedFile, ComesBackFromItsCopyAndNotesWhatIsLost) {
    using Found = engine::BackedFile::Found;
    const struct {
        const char *file, *copy;
        Found found;
        int setAside;
    } cases[] = {{nullptr, nullptr, Found::Nothing, 0}, {"", nullptr, Found::Nothing, 0},
                 {"good", nullptr, Found::Yes, 0},      {nullptr, "good", Found::Yes, 0},
                 {"", "good", Found::Yes, 1},           {"torn", "good", Found::Yes, 1},
                 {"torn", nullptr, Found::Lost, 1},     {"", "torn", Found::Lost, 2}};
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        TestFolder folder;
        const engine::BackedFile file(folder / "a");
        if (one.file) Files::WriteAtomic(file.Path(), one.file);
        if (one.copy) Files::WriteAtomic(file.CopyPath(), one.copy);
        std::optional<ExpectedLog> told;
        if (one.copy || one.setAside) told.emplace(file.Path());
        engine::BackedFile::Losses().clear();
        EXPECT_EQ(file.Load([](const std::string& text) {
            if (text != "good") throw std::runtime_error("torn");
        }),
                  one.found);
        EXPECT_EQ(engine::BackedFile::Losses().size(), one.found == Found::Lost ? 1U : 0U);
        EXPECT_EQ(Files::Exists(folder / "a.damaged-1") + Files::Exists(folder / "a_bkp.damaged-1"), one.setAside);
        if (one.found == Found::Yes) EXPECT_EQ(*Files::Read(file.Path()) + *Files::Read(file.CopyPath()), "goodgood");
    }
}

TEST(BackedFile, IsNotDamagedWhereTheGameLacksSomething) {
    TestFolder folder;
    const engine::BackedFile file(folder / "a");
    file.Write("good");
    const auto take = [](const std::string&) { engine::ThrowAbsent(typeid(int), "the content left it out"); };
    EXPECT_THROW(file.Load(take), engine::AbsentError);
    EXPECT_EQ(*Files::Read(file.Path()) + *Files::Read(file.CopyPath()), "goodgood");
}

TEST(Files, AFailedWriteKeepsTheOldFileAndSaysSo) {
    TestFolder folder;
    Files::WriteAtomic(folder / "a", "old");
    {
        const FullDisk full;
        ExpectedLog failure("/a can't be written");
        EXPECT_FALSE(Files::WriteAtomic(folder / "a", "new"));
    }
    EXPECT_EQ(Files::Read(folder / "a"), "old");
}

TEST(Files, DamagedFilesAreKeptUnderAnotherName) {
    TestFolder folder;
    ExpectedLog damaged("Profiles is damaged (no list)");
    Files::WriteAtomic(folder / "Profiles", "one");
    EXPECT_EQ(Files::SetAside(folder / "Profiles", "no list"), folder / "Profiles.damaged-1");
    Files::WriteAtomic(folder / "Profiles", "two");
    EXPECT_EQ(Files::SetAside(folder / "Profiles", "no list"), folder / "Profiles.damaged-2");
    EXPECT_EQ(Files::Read(folder / "Profiles.damaged-1"), "one");
    EXPECT_FALSE(Files::Exists(folder / "Profiles"));
}

TEST(Settings, ReadWithTheTypeTheyWereWrittenWith) {
    TestFolder folder;
    Settings::SetInt("whole", 3);
    Settings::SetFloat("real", 2);
    Settings::SetText("text", "5");
    Settings::SetText("gone", "x");
    Settings::Save();
    Settings::Delete("gone");
    Settings::Save();
    Settings::SetInt("unsaved", 1);
    folder.Enter();
    EXPECT_EQ(Settings::GetInt("whole"), 3);
    EXPECT_EQ(Settings::GetFloat("real"), 2);
    EXPECT_EQ(Settings::GetText("text"), "5");
    EXPECT_EQ(Settings::GetFloat("whole", -1), -1);
    EXPECT_EQ(Settings::GetInt("real", -1), -1);
    EXPECT_EQ(Settings::GetInt("text", -1), -1);
    EXPECT_FALSE(Settings::Has("gone"));
    EXPECT_FALSE(Settings::Has("unsaved"));
}

TEST(Settings, ADamagedStoreComesBackFromItsBackup) {
    TestFolder folder;
    for (int value : {1, 2}) {
        Settings::SetInt("value", value);
        Settings::Save();
    }
    Files::WriteAtomic(folder / "settings.json", "{\"value\":");
    ExpectedLog damaged("settings.json is damaged"), restored("restored from its backup");
    for (int start = 0; start < 2; ++start) {
        folder.Enter();
        EXPECT_EQ(Settings::GetInt("value"), 2);
    }
}

TEST(Secrets, LieSealedForTheirOwnerOnly) {
    TestFolder folder;
    engine::Secrets::Set("token", "let-me-in");
    EXPECT_EQ(engine::Secrets::Get("token"), "let-me-in");
    for (const std::string& path : Files::List(folder.Path())) {
        struct stat about{};
        ASSERT_EQ(stat(path.c_str(), &about), 0);
        if (path.contains("/secrets.")) EXPECT_EQ(about.st_mode & 0777, 0600U) << path;
        EXPECT_EQ(Files::Read(path)->find("let-me-in"), std::string::npos) << path;
    }
    // Somebody puts one secret in another's place.
    engine::Secrets::Set("name", "Leo");
    const std::string store = folder / "secrets.json";
    const std::optional<engine::Json> sealed = engine::Json::Parse(*Files::Read(store));
    Files::WriteAtomic(store, engine::Json(*sealed).Set("token", (*sealed)["name"]).WriteTyped());
    EXPECT_EQ(engine::Secrets::Get("token"), "");
    Files::WriteAtomic(store, sealed->WriteTyped());
    Files::WriteAtomic(folder / "secrets.owner", "another" + engine::Sha256Hex("another"));
    folder.Enter();
    EXPECT_EQ(engine::Secrets::Get("token"), "");
}

TEST(Secrets, AKeyThatComesWithThemOpensNothing) {
    TestFolder folder;
    engine::Secrets::Set("token", "let-me-in");
    const std::string key = *Files::Read(folder / "secrets.owner");
    Files::Remove(folder / "secrets.owner");
    Files::WriteAtomic(folder / "secrets.key", key);
    folder.Enter();
    EXPECT_EQ(engine::Secrets::Get("token"), "");
}

// Another system that shares his home, or a terminal that knows more variables than the desktop.
TEST(Secrets, HisKeyIsTheSameWhereverTheGameStarts) {
    TestFolder folder;
    const std::string home = folder / "home";
    const auto own = [&](const char* state) {
        const Variable a("HOME", home.c_str()), b("XDG_DATA_HOME", nullptr), c("XDG_STATE_HOME", state);
        Files::SetDataFolder(Files::DefaultDataFolder());
        return engine::Secrets::Own("device");
    };
    const std::string first = own((folder / "state").c_str());
    EXPECT_EQ(own(nullptr), first);
    folder.Enter();
}

TEST(Zip, PacksAFolderAndRefusesEntriesThatLeaveIt) {
    TestFolder folder;
    Files::WriteAtomic(folder / "from/0/Año.txt", "career");
    Files::WriteAtomic(folder / "from/skip", "me");
    ASSERT_TRUE(
        engine::ZipFolder(folder / "from", folder / "from/backup.zip", [](auto& name) { return name != "skip"; }));
    ASSERT_TRUE(engine::UnzipInto(folder / "from/backup.zip", folder / "to"));
    EXPECT_EQ(Files::List(folder / "to", true), std::vector{folder / "to/0/Año.txt"});
    EXPECT_EQ(Files::Read(folder / "to/0/Año.txt"), "career");

    // The same archive with a name of the same length that climbs out.
    std::string bytes = *Files::Read(folder / "from/backup.zip");
    for (std::size_t at = 0; (at = bytes.find("0/Año", at)) != std::string::npos; ++at) bytes.replace(at, 6, "../../");
    Files::WriteAtomic(folder / "evil.zip", bytes);
    ExpectedLog refused("leaves the folder");
    EXPECT_FALSE(engine::UnzipInto(folder / "evil.zip", folder / "deep/er"));
    EXPECT_TRUE(Files::List(folder / "deep", true).empty());
}
