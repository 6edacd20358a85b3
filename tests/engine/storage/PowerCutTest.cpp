#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/storage/Files.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

using engine::Files;

namespace {

namespace fs = std::filesystem;

// A disk that keeps nothing but what it was told to flush: a file with the name that it has then, and the names in a
// folder. Every flush is a moment at which the power may fail.
class LazyDisk {
public:
    struct Moment {
        std::map<std::string, std::string> files;
        std::ptrdiff_t promised;
    };

    LazyDisk() { s_current = this; }
    ~LazyDisk() {
        s_current = nullptr;
        for (const auto& [number, file] : m_files) close(file.descriptor);
    }
    LazyDisk(const LazyDisk&) = delete;
    LazyDisk& operator=(const LazyDisk&) = delete;

    static int Flush(int descriptor, long call) {
        const int result = static_cast<int>(syscall(call, descriptor));
        if (!s_current) return result;
        const std::string path = fs::read_symlink("/proc/self/fd/" + std::to_string(descriptor));
        if (s_current->folderError && fs::is_directory(path)) return errno = s_current->folderError, -1;
        s_current->Keep(path);
        return result;
    }

    std::vector<Moment> moments;
    std::atomic<std::ptrdiff_t> promised = 0;  // what a save has returned from must survive
    int folderError = 0;

private:
    struct File {
        int descriptor;  // so that no other file gets its number
        std::string content;
    };

    ino_t NumberOf(const std::string& path) {
        struct stat about{};
        stat(path.c_str(), &about);
        if (!m_files.contains(about.st_ino)) m_files[about.st_ino] = {open(path.c_str(), O_RDONLY | O_CLOEXEC), ""};
        return about.st_ino;
    }
    void Keep(const std::string& path) {
        const std::lock_guard lock(m_mutex);
        if (fs::is_directory(path)) {
            std::erase_if(m_names, [&](const auto& name) { return fs::path(name.first).parent_path() == path; });
            for (const auto& entry : fs::directory_iterator(path))
                if (entry.is_regular_file()) m_names[entry.path()] = NumberOf(entry.path());
        } else {
            const ino_t number = NumberOf(path);
            std::ifstream file(path, std::ios::binary);
            m_files[number].content.assign(std::istreambuf_iterator(file), {});
            std::erase_if(m_names, [&](const auto& name) { return name.second == number; });
            m_names[path] = number;
        }
        Moment moment{.files = {}, .promised = promised};
        for (const auto& [name, number] : m_names) moment.files[name] = m_files[number].content;
        moments.push_back(std::move(moment));
    }

    static inline LazyDisk* s_current = nullptr;
    std::mutex m_mutex;
    std::map<ino_t, File> m_files;
    std::map<std::string, ino_t> m_names;
};

}  // namespace

// In place of the system's, for the whole program.
extern "C" int fsync(int descriptor) { return LazyDisk::Flush(descriptor, SYS_fsync); }
extern "C" int fdatasync(int descriptor) { return LazyDisk::Flush(descriptor, SYS_fdatasync); }

TEST(Files, APowerCutUndoesNothingThatWasSavedInWhateverOrderTheDiskWrites) {
    auto disk = std::make_unique<LazyDisk>();
    const TestFolder folder;
    std::vector<std::string> states;
    const auto stateOf = [](const std::string& data) {
        std::string state;
        for (const char* name : {"/0/coins", "/0/owed", "/Profiles"})
            state += Files::Read(data + name).value_or("-") + " ";
        return state;
    };
    const auto promise = [&] {
        states.push_back(stateOf(folder.Path()));
        disk->promised = std::ssize(states) - 1;
    };
    promise();
    for (int match = 1; match <= 4; ++match) {
        {
            const Files::Together together;
            Files::WriteAtomic(folder / "0/coins", std::to_string(match));
            Files::WriteAtomic(folder / "Profiles", std::to_string(match));
            match % 2 == 1 ? Files::WriteAtomic(folder / "0/owed", "a box") : Files::Remove(folder / "0/owed");
        }
        promise();
        Files::Settle();
        Files::WriteAtomic(folder / "0/coins", std::to_string(match) + " and a bet");
        promise();
    }
    const std::vector<LazyDisk::Moment> moments = std::move(disk->moments);
    disk.reset();

    const std::string after = folder / "after";
    for (const LazyDisk::Moment& moment : moments) {
        SCOPED_TRACE(&moment - moments.data());
        Files::Remove(after);
        for (const auto& [path, content] : moment.files)
            Files::WriteAtomic(after + path.substr(folder.Path().size()), content);
        Files::SetDataFolder(after);
        const auto found = std::ranges::find(states, stateOf(after)) - states.begin();
        ASSERT_GE(found, moment.promised) << "he lost what was saved: " << stateOf(after);
        ASSERT_LT(found, std::ssize(states)) << "half of a change: " << stateOf(after);
        Files::SetDataFolder(folder.Path());
    }
}

TEST(Files, SaveOnADiskThatCanFlushNoFolder) {
    LazyDisk disk;
    const TestFolder folder;
    for (const auto& [error, isSaved] : {std::pair(EINVAL, true), {ENOTSUP, true}, {EIO, false}}) {
        SCOPED_TRACE(error);
        disk.folderError = error;
        std::optional<ExpectedLog> failure;
        if (!isSaved) failure.emplace("can't be written");
        EXPECT_EQ(Files::WriteAtomic(folder / "a", "new"), isSaved);
    }
}
