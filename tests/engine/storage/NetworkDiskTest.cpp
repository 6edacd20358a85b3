#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <limits>
#include <string>
#include <vector>

#include "engine/storage/BackedFile.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Files.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/SilentDisk.h"
#include "tests/support/TestFolder.h"

using engine::BackedFile;
using engine::Files;
using engine::Settings;

namespace {

std::string Load(const BackedFile& file) {
    std::string loaded;
    file.Load([&](const std::string& content) { loaded = content; });
    return loaded;
}

}  // namespace

TEST(NetworkDisk, ThatIsSilentDoesNotPassForAnEmptyOne) {
    TestFolder folder;
    const BackedFile career(folder / "0/Player.txt");
    career.Write("40 goals");
    Settings::SetInt("volume", 7);
    Settings::Save();
    const std::string key = engine::Secrets::Own("account");
    const auto expectAllThere = [&] {
        EXPECT_EQ(engine::Secrets::Own("account"), key);
        EXPECT_EQ(Settings::GetInt("volume", 0), 7);
        EXPECT_EQ(Load(career), "40 goals");
    };
    for (const char* name : {"one-test", "secrets.owner", "settings.json", "Written", "0", "Player.txt"}) {
        SCOPED_TRACE(name);
        {
            const SilentDisk moment(name, 9);
            folder.Enter();
            expectAllThere();
        }
        const SilentDisk disk(name);
        EXPECT_THROW((folder.Enter(), Settings::Has("volume"), Load(career), Files::RequireAnswers()),
                     std::runtime_error);
        EXPECT_GT(disk.slept, 5);
        EXPECT_LT(disk.slept, 20);
    }
    folder.Enter();
    expectAllThere();
    for (const char* name : {"0", "0.written", "Player.txt"}) {
        SCOPED_TRACE(name);
        const SilentDisk refusal(name, 9, EACCES);  // his ticket runs out, and is renewed
        expectAllThere();
    }
    const SilentDisk closed("Services", std::numeric_limits<int>::max(), EACCES);
    for (int file = 0; file < 5; ++file) EXPECT_FALSE(Files::Read(folder / "Services/accounts.json"));
    EXPECT_LT(closed.slept, 2) << "somebody sent a folder that is closed";
    EXPECT_NO_THROW(Files::RequireAnswers());

    {
        const SilentDisk disk("Player.txt");
        EXPECT_EQ(Load(career), "");
        EXPECT_THROW(Files::RequireAnswers(), std::runtime_error);
    }
    const ExpectedLog failure("can't be written");
    EXPECT_FALSE(career.Write("a new career")) << "though the disk is back";
    folder.Enter();
    expectAllThere();
}

TEST(NetworkDisk, ThatIsSilentKeepsNothingThatHeDeletes) {
    TestFolder folder;
    const auto isAny = [](std::string_view) { return true; };
    const BackedFile career(folder / "0/Player.txt");
    career.Write("40 goals");
    {
        const SilentDisk moment("0", 9);
        BackedFile::RemoveAll(folder / "0", isAny);
    }
    EXPECT_EQ(Files::List(folder / "0").size(), 0U);
}

// What a career's file holds may give him something, which is saved at once.
TEST(NetworkDisk, ThatFallsSilentWhileACareerIsReadEndsTheGameInOrder) {
    TestFolder folder;
    const BackedFile career(folder / "0/Player.txt");
    career.Write("40 goals");
    Settings::SetInt("gifts", 0);
    Settings::Save();
    Files::Settle();
    const ExpectedLog failure("can't be written");
    const SilentDisk disk("Written");
    career.Load([&](const std::string&) {
        const Files::Together together;
        Settings::SetInt("gifts", 1);
        Files::WriteAtomic(folder / "0/Botas.txt", "gold");
    });
    EXPECT_THROW(Files::RequireAnswers(), std::runtime_error);
}

TEST(NetworkDisk, IsNotWaitedForAgainAndAgainWhereFilesAreDamaged) {
    TestFolder folder;
    const SilentDisk clock("", 0);
    const engine::disk::Patience patience;
    for (int file = 0; file < 5; ++file) EXPECT_FALSE(Files::Read("/proc/self/mem")) << "its start can't be read";
    EXPECT_GT(clock.slept, 5);
    EXPECT_LT(clock.slept, 10);
    EXPECT_NO_THROW(Files::RequireAnswers());
}

TEST(NetworkDisk, HoldsUpNoSave) {
    TestFolder folder;
    const BackedFile career(folder / "0/Player.txt"), boots(folder / "0/Botas.txt");
    career.Write("40 goals");
    {
        const SilentDisk disk("0.written");
        boots.Write("gold");
        EXPECT_EQ(disk.slept, 0);
    }
    for (const BackedFile& file : {career, boots}) {
        Files::Remove(file.Path());
        Files::Remove(file.CopyPath());
    }
    EXPECT_EQ(career.Load([](const std::string&) {}), BackedFile::Found::Lost) << "its name went from the list";
    BackedFile::Losses().clear();
}

TEST(NetworkDisk, ThatIsSilentForAMomentAtTheEndGetsTheLastSave) {
    TestFolder folder;
    const BackedFile career(folder / "0/Player.txt");
    career.Write("39 goals");
    Files::Settle();
    {
        const ExpectedLog failure("can't be written");
        const SilentDisk moment("Unfinished.tmp", 5);
        career.Write("40 goals");
        Files::SettleAtLast();
    }
    folder.Enter();
    EXPECT_EQ(Load(career), "40 goals");
}

TEST(NetworkDisk, LetsOneComputerPlay) {
    TestFolder folder;
    const std::vector<std::string> files = Files::List(folder.Path());
    Files::SetDataFolder(folder / "another");
    const std::string lock = folder / "Lock.tmp";
    const pid_t other = fork();  // whose lock of the folder isn't seen here
    if (other == 0) _exit(flock(open(lock.c_str(), O_RDWR), LOCK_EX | LOCK_NB) == 0 ? raise(SIGSTOP) : 1);
    int status = 0;
    ASSERT_EQ(waitpid(other, &status, WUNTRACED), other);
    ASSERT_TRUE(WIFSTOPPED(status));
    EXPECT_THROW(folder.Enter(), std::runtime_error);
    kill(other, SIGKILL);
    waitpid(other, nullptr, 0);
    folder.Enter();
    EXPECT_EQ(Files::List(folder.Path()), files) << "the lock is no file of his";

    Files::SetDataFolder(folder / "another");
    std::filesystem::remove(lock);
    std::filesystem::create_directory(lock);
    folder.Enter();
    EXPECT_TRUE(Files::WriteAtomic(folder / "a", "where no lock can be"));
}

// A sleeping computer loses its lock, and he may play on at another one: what wakes up is old.
TEST(NetworkDisk, KeepsWhatWasPlayedOnAnotherComputerMeanwhile) {
    TestFolder folder;
    const BackedFile career(folder / "0/Player.txt");
    career.Write("40 goals");
    Files::Settle();
    std::ofstream(folder / "0/Player.txt") << "50 goals";
    std::ofstream(folder / "Finished") << "1000";
    {
        const ExpectedLog failure("can't be written");
        EXPECT_FALSE(career.Write("41 goals"));
    }
    EXPECT_THROW(Files::RequireAnswers(), std::runtime_error);
    folder.Enter();
    EXPECT_EQ(Load(career), "50 goals");
    EXPECT_TRUE(career.Write("51 goals"));
}
