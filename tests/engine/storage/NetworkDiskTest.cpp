#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cerrno>
#include <cstdarg>
#include <ctime>
#include <filesystem>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

using engine::BackedFile;
using engine::Files;
using engine::Settings;

namespace {

constexpr int ForEver = std::numeric_limits<int>::max();

// A disk that doesn't answer so many questions about a name. Who waits for it sleeps no real time.
class SilentDisk {
public:
    SilentDisk(std::string_view name, int questions) : m_name(name), m_questions(questions) { s_current = this; }
    ~SilentDisk() { s_current = nullptr; }
    SilentDisk(const SilentDisk&) = delete;
    SilentDisk& operator=(const SilentDisk&) = delete;

    static bool Answers(std::string_view name) {
        if (!s_current || name != s_current->m_name || s_current->m_questions == 0) return true;
        --s_current->m_questions;
        errno = EHOSTDOWN;
        return false;
    }
    static int Sleep(const timespec* time, timespec* left) {
        if (!s_current) return static_cast<int>(syscall(SYS_nanosleep, time, left));
        s_current->slept += static_cast<double>(time->tv_sec) + 1e-9 * static_cast<double>(time->tv_nsec);
        return 0;
    }

    double slept = 0;

private:
    static inline SilentDisk* s_current = nullptr;
    std::string_view m_name;
    int m_questions;
};

std::string Load(const BackedFile& file) {
    std::string loaded;
    file.Load([&](const std::string& content) { loaded = content; });
    return loaded;
}

}  // namespace

// In place of the system's, for the whole program.
extern "C" int fstatat(int folder, const char* name, struct stat* about, int how) noexcept {
    return SilentDisk::Answers(name) ? static_cast<int>(syscall(SYS_newfstatat, folder, name, about, how)) : -1;
}
extern "C" int openat(int folder, const char* name, int how, ...) {
    va_list more;
    va_start(more, how);
    const mode_t mode = how & O_CREAT ? va_arg(more, mode_t) : 0;
    va_end(more);
    return SilentDisk::Answers(name) ? static_cast<int>(syscall(SYS_openat, folder, name, how, mode)) : -1;
}
extern "C" int nanosleep(const timespec* time, timespec* left) { return SilentDisk::Sleep(time, left); }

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
        const SilentDisk disk(name, ForEver);
        EXPECT_THROW((folder.Enter(), Settings::Has("volume"), Load(career)), std::runtime_error);
        EXPECT_THROW(Files::RequireAnswers(), std::runtime_error);
        EXPECT_GT(disk.slept, 5);
        EXPECT_LT(disk.slept, 20);
    }
    folder.Enter();
    expectAllThere();

    {
        const SilentDisk disk("Player.txt", ForEver);
        EXPECT_THROW(Load(career), std::runtime_error);
    }
    const ExpectedLog failure("can't be written");
    EXPECT_FALSE(career.Write("a new career")) << "though the disk is back";
    folder.Enter();
    expectAllThere();
}

TEST(NetworkDisk, HoldsUpNoSave) {
    TestFolder folder;
    const BackedFile career(folder / "0/Player.txt"), boots(folder / "0/Botas.txt");
    career.Write("40 goals");
    {
        const SilentDisk disk("0.written", ForEver);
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

TEST(NetworkDisk, LetsOneComputerPlay) {
    TestFolder folder;
    const std::vector<std::string> files = Files::List(folder.Path());
    Files::SetDataFolder(folder / "another");
    const std::string lock = folder / "Lock.tmp";
    const int other = open(lock.c_str(), O_RDWR | O_CLOEXEC);  // whose lock of the folder isn't seen here
    ASSERT_EQ(flock(other, LOCK_EX | LOCK_NB), 0);
    EXPECT_THROW(folder.Enter(), std::runtime_error);
    close(other);
    folder.Enter();
    EXPECT_EQ(Files::List(folder.Path()), files) << "the lock is no file of his";

    Files::SetDataFolder(folder / "another");
    std::filesystem::remove(lock);
    std::filesystem::create_directory(lock);
    folder.Enter();
    EXPECT_TRUE(Files::WriteAtomic(folder / "a", "where no lock can be"));
}
