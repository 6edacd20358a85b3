#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <utility>

#include "engine/core/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
constexpr std::string_view TemporaryEnding = ".tmp";

std::string g_dataFolder;

// What Together keeps: contents by path.
thread_local std::map<std::string, std::string> g_kept;
thread_local int g_keepers = 0;
std::string JournalPath() { return g_dataFolder + "/Unfinished"; }

std::string DefaultDataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return std::string(data) + "/kickvane";
    const char* home = std::getenv("HOME");
    return std::string(home && *home ? home : "/tmp") + "/.local/share/kickvane";
}

std::error_code LastError() { return {errno, std::generic_category()}; }

struct Descriptor {
    int number;
    explicit Descriptor(int opened) : number(opened) {}
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() {
        if (number >= 0) ::close(number);
    }
};

enum class Flush { Yes, No };

std::error_code WriteWhole(const std::string& path, std::string_view content, mode_t mode, Flush flush) {
    const Descriptor file(::open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, mode));
    if (file.number < 0 || ::fchmod(file.number, mode) != 0) return LastError();
    while (!content.empty()) {
        const ssize_t written = ::write(file.number, content.data(), content.size());
        if (written < 0 && errno != EINTR) return LastError();
        if (written > 0) content.remove_prefix(static_cast<std::size_t>(written));
    }
    return flush == Flush::No || ::fdatasync(file.number) == 0 ? std::error_code() : LastError();
}

std::error_code Replace(const std::string& path, std::string_view content, mode_t mode, Flush flush) {
    std::error_code error;
    if (g_keepers > 0 && path.starts_with(g_dataFolder + "/")) {
        g_kept[path] = content;
        return error;
    }
    if (const fs::path folder = fs::path(path).parent_path(); !folder.empty()) fs::create_directories(folder, error);
    if (error) return error;
    const std::string temporary = path + std::string(TemporaryEnding);
    if ((error = WriteWhole(temporary, content, mode, flush))) return error;
    return ::rename(temporary.c_str(), path.c_str()) == 0 ? std::error_code() : LastError();
}

bool Report(const std::string& path, std::error_code error) {
    if (error) LogError("{} can't be written: {}", path, error.message());
    return !error;
}

// Each file as "size path below the data folder", a line break, and its content.
std::string WriteJournal(const std::map<std::string, std::string>& files) {
    std::string journal;
    for (const auto& [path, content] : files)
        journal += format("{} {}\n{}", content.size(), path.substr(g_dataFolder.size() + 1), content);
    return journal;
}
std::map<std::string, std::string> ReadJournal(const std::string& journal) {
    std::map<std::string, std::string> files;
    for (std::size_t place = 0; place < journal.size();) {
        const std::size_t blank = journal.find(' ', place), lineEnd = journal.find('\n', place);
        if (lineEnd == std::string::npos || blank > lineEnd) break;
        const std::size_t size = std::strtoull(journal.c_str() + place, nullptr, 10);
        files[g_dataFolder + "/" + journal.substr(blank + 1, lineEnd - blank - 1)] = journal.substr(lineEnd + 1, size);
        place = lineEnd + 1 + size;
    }
    return files;
}

void WriteAll(const std::map<std::string, std::string>& files) {
    for (const auto& [path, content] : files) Report(path, Replace(path, content, 0644, Flush::Yes));
}

}  // namespace

const std::string& Files::DataFolder() {
    if (g_dataFolder.empty()) SetDataFolder(DefaultDataFolder());
    return g_dataFolder;
}

void Files::SetDataFolder(std::string folder) {
    while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
    MakeFolder(folder);
    g_dataFolder = std::move(folder);
    if (const auto journal = Read(JournalPath())) {
        WriteAll(ReadJournal(*journal));
        Remove(JournalPath());
    }
}

Files::Together::Together() {
    DataFolder();
    ++g_keepers;
}

Files::Together::~Together() {
    if (--g_keepers > 0) return;
    const auto files = std::exchange(g_kept, {});
    const bool isOne = files.size() < 2;
    if (!isOne) Report(JournalPath(), Replace(JournalPath(), WriteJournal(files), 0644, Flush::Yes));
    WriteAll(files);
    if (!isOne) Remove(JournalPath());
}

// The desktop writes its folders' names, in his language, into a small shell script.
std::string Files::PicturesFolder() {
    if (DataFolder() != DefaultDataFolder()) return DataFolder() + "/Pictures";
    const char* setting = std::getenv("HOME");
    const std::string home = setting && *setting ? setting : "/tmp";
    constexpr std::string_view Start = "XDG_PICTURES_DIR=\"";
    for (const std::string& line : Split(Read(home + "/.config/user-dirs.dirs").value_or(""), '\n'))
        if (line.starts_with(Start) && line.ends_with('"'))
            return ReplaceAll(line.substr(Start.size(), line.size() - Start.size() - 1), "$HOME", home);
    return home + "/Pictures";
}

bool Files::Exists(const std::string& path) {
    if (g_kept.contains(path)) return true;
    std::error_code error;
    return fs::is_regular_file(path, error);
}

std::optional<std::string> Files::Read(const std::string& path) {
    if (const auto kept = g_kept.find(path); kept != g_kept.end()) return kept->second;
    const Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (file.number < 0) return {};
    std::string content;
    content.resize(static_cast<std::size_t>(Size(path)) + 1);  // one more, to see the end at once
    std::size_t size = 0;
    while (true) {
        const ssize_t got = ::read(file.number, content.data() + size, content.size() - size);
        if (got == 0) break;
        if (got < 0 && errno != EINTR) return {};
        if (got > 0) size += static_cast<std::size_t>(got);
        if (size == content.size()) content.resize(content.size() * 2);
    }
    content.resize(size);
    return content;
}

long long Files::Size(const std::string& path) {
    std::error_code error;
    const auto size = fs::file_size(path, error);
    return error ? 0 : static_cast<long long>(size);
}

std::error_code Files::TryWriteAtomic(const std::string& path, std::string_view content, Access access) {
    return Replace(path, content, access == Access::Private ? 0600 : 0644, Flush::Yes);
}
bool Files::WriteAtomic(const std::string& path, std::string_view content) {
    return Report(path, Replace(path, content, 0644, Flush::Yes));
}
bool Files::WriteCopy(const std::string& path, std::string_view content) {
    return Report(path, Replace(path, content, 0644, Flush::No));
}

bool Files::MakeFolder(const std::string& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) LogError("the folder {} can't be made: {}", folder, error.message());
    return !error;
}

bool Files::Remove(const std::string& path) {
    g_kept.erase(path);
    std::error_code error;
    fs::remove_all(path, error);
    if (error) LogError("{} can't be removed: {}", path, error.message());
    return !error;
}

std::string Files::SetAside(const std::string& path, std::string_view reason) {
    std::string aside;
    for (int number = 1; aside.empty() || fs::exists(aside); ++number) aside = format("{}.damaged-{}", path, number);
    if (::rename(path.c_str(), aside.c_str()) != 0) {
        LogError("{} is damaged ({}) and can't be set aside: {}", path, reason, LastError().message());
        return {};
    }
    LogWarning("{} is damaged ({}); it is kept as {}", path, reason, aside);
    return aside;
}

std::vector<std::string> Files::List(const std::string& folder, bool withSubfolders) {
    std::vector<std::string> paths;
    const auto collect = [&paths](auto entries) {
        for (const fs::directory_entry& entry : entries)
            if (entry.is_regular_file() && entry.path().extension() != TemporaryEnding)
                paths.push_back(entry.path().string());
    };
    std::error_code error;
    if (withSubfolders)
        collect(fs::recursive_directory_iterator(folder, error));
    else
        collect(fs::directory_iterator(folder, error));
    std::ranges::sort(paths);
    return paths;
}

}  // namespace engine
