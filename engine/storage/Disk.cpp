#include "engine/storage/Disk.h"

#include <fcntl.h>
#include <linux/openat2.h>
#include <sys/file.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cerrno>
#include <filesystem>
#include <utility>

#include "engine/core/Text.h"

namespace engine::disk {
namespace {

namespace fs = std::filesystem;

struct Descriptor {
    int number;
    explicit Descriptor(int opened) : number(opened) {}
    Descriptor(Descriptor&& other) noexcept : number(std::exchange(other.number, -1)) {}
    Descriptor& operator=(Descriptor&& other) noexcept {
        std::swap(number, other.number);
        return *this;
    }
    ~Descriptor() {
        if (number >= 0) ::close(number);
    }
};

// Never destroyed: the journal's thread may end later.
std::string& g_dataPath = *new std::string;
Descriptor& g_dataFolder = *new Descriptor(-1);
std::atomic<const Refusal*> g_refusal = nullptr;

std::error_code LastError() { return {errno, std::generic_category()}; }
std::error_code ErrorUnless(bool isDone) { return isDone ? std::error_code() : LastError(); }
std::error_code ErrorUnlessMissing(bool isDone) { return ErrorUnless(isDone || errno == ENOENT || errno == ENOTDIR); }

// Files are opened without waiting: a pipe would keep the game for ever.
Descriptor Open(const std::string& path, int how, mode_t mode = 0) {
    how |= O_CLOEXEC | (how & O_PATH ? 0 : O_NONBLOCK);
    if (path != g_dataPath && !IsInDataFolder(path)) return Descriptor(::open(path.c_str(), how, mode));
    if (g_refusal) return errno = ECANCELED, Descriptor(-1);
    const std::string name = "./" + path.substr(std::min(path.size(), g_dataPath.size() + 1));
    // The system would refuse it too, but now and then with an error that asks to try again.
    if ((name + "/").contains("/../")) return errno = EXDEV, Descriptor(-1);
    open_how beneath{};
    beneath.flags = static_cast<unsigned>(how);
    beneath.mode = mode;
    beneath.resolve = RESOLVE_BENEATH | RESOLVE_NO_SYMLINKS;
    const long opened = ::syscall(SYS_openat2, g_dataFolder.number, name.c_str(), &beneath, sizeof(beneath));
    return Descriptor(static_cast<int>(opened));
}

// After a call that failed to open it.
void RefuseUnlessMissing(const std::string& path) {
    const std::error_code error = LastError();
    const bool isMissing = errno == ENOENT || errno == ENOTDIR || errno == EXDEV || errno == ENAMETOOLONG;
    if (isMissing || !IsInDataFolder(path) || g_dataFolder.number < 0 || g_refusal) return;
    g_refusal = new Refusal(path, error);  // for the rest of the run
    errno = error.value();
}

std::string FolderOf(const std::string& path) { return path.substr(0, path.rfind('/') + 1); }

// What a path names, by the folder that it lies in: for calls that change it.
struct Place {
    explicit Place(const std::string& path)
        : folder(Open(FolderOf(path).empty() ? "." : FolderOf(path), O_RDONLY | O_DIRECTORY)),
          name(path.substr(path.rfind('/') + 1)) {
        if (folder.number < 0) RefuseUnlessMissing(path);
        if (name == "..") errno = EXDEV, folder = Descriptor(-1);
    }
    bool IsReached() const { return folder.number >= 0; }  // else errno says why
    Descriptor folder;
    std::string name;
};

bool Write(const Descriptor& file, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = ::write(file.number, content.data(), content.size());
        if (written < 0 && errno != EINTR) return false;
        if (written > 0) content.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

bool FlushNow(const Descriptor& opened) { return ::fsync(opened.number) == 0 || errno == EINVAL || errno == ENOTSUP; }

std::string Remedy(const std::string& path, std::error_code error) {
    std::error_code ignored;
    if (error == std::errc::no_such_file_or_directory && fs::is_symlink(path, ignored))
        return format("\nIt leads to {}. Is its disk connected?", fs::read_symlink(path, ignored).string());
    if (std::ranges::count(std::array{EIO, ENXIO, ENODEV, ENOTCONN, ESTALE}, error.value()) > 0)
        return "\nConnect its disk or network, then start the game again: it goes on from the last save.";
    if (error != std::errc::permission_denied && error != std::errc::operation_not_permitted) return "";
    fs::path folder = IsInDataFolder(path) ? g_dataPath : path;
    while (folder.has_relative_path() && !fs::is_directory(folder, ignored)) folder = folder.parent_path();
    if (std::distance(folder.begin(), folder.end()) < 4) return "";  // "/home/ann" is more than the game's
    return format(
        "\nIf it came back from a backup, this makes it yours again:\n"
        "sudo chown -R \"$USER\" \"{0}/\" && chmod -R u+rwX \"{0}/\"",
        folder.string());
}

}  // namespace

Refusal::Refusal(const std::string& path, std::error_code error)
    : runtime_error(format("{}\ncan't be used: {}.{}", path, error.message(), Remedy(path, error))) {}

void EnterDataFolder(const std::string& path) {
    g_dataFolder = Descriptor(-1);
    g_refusal = nullptr;
    g_dataPath.clear();
    std::error_code error = MakeFolder(path, S_IRWXU);
    g_dataPath = path;
    Descriptor folder(::open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    if (!error && (folder.number < 0 || ::faccessat(folder.number, ".", W_OK | X_OK, AT_EACCESS) != 0))
        error = LastError();
    if (error) throw Refusal(path, error);
    if (::flock(folder.number, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw std::runtime_error("it is running already.\nIts careers lie in " + path);
    g_dataFolder = std::move(folder);
}

void LeaveDataFolder() { g_dataFolder = Descriptor(-1); }

bool IsInDataFolder(const std::string& path) {
    const std::size_t size = g_dataPath.size();
    return size > 0 && path.size() > size && path[size] == '/' && path.starts_with(g_dataPath);
}

void RequireReadable() {
    if (const Refusal* refusal = g_refusal) throw Refusal(*refusal);
}

struct stat About(const std::string& path) {
    struct stat about{};
    const Descriptor found = Open(path, O_PATH | (IsInDataFolder(path) ? O_NOFOLLOW : 0));
    if (found.number < 0) RefuseUnlessMissing(path);
    if (found.number < 0 || ::fstat(found.number, &about) != 0) about = {};
    return about;
}

int OpenToRead(const std::string& path) {
    Descriptor file = Open(path, O_RDONLY);
    if (file.number < 0) RefuseUnlessMissing(path);
    return std::exchange(file.number, -1);
}

std::optional<std::string> Read(const std::string& path) {
    constexpr std::size_t Largest = 32 << 20;  // far above what the game writes: more would only fill the memory
    const struct stat about = About(path);
    const Descriptor file(S_ISREG(about.st_mode) ? OpenToRead(path) : -1);
    if (file.number < 0) return {};
    // With room for one byte more, the next read finds the end without asking for memory.
    const std::size_t step = std::min<std::size_t>(Largest, std::max<off_t>(about.st_size, 4095)) + 1;
    std::string content;
    std::size_t size = 0;
    for (ssize_t got = 1; got > 0 && size <= Largest; size += static_cast<std::size_t>(got)) {
        if (size == content.size()) content.resize(size + step);
        got = ::read(file.number, content.data() + size, content.size() - size);
        if (got < 0) return RefuseUnlessMissing(path), std::nullopt;
    }
    content.resize(size);
    return content;
}

std::vector<Entry> Entries(const std::string& folder) {
    std::vector<Entry> found;
    std::error_code error;
    const Descriptor opened = Open(folder, O_RDONLY | O_DIRECTORY);
    if (opened.number < 0) return RefuseUnlessMissing(folder + "/"), found;
    const bool isInside = IsInDataFolder(folder + "/");
    for (const auto& entry : fs::directory_iterator(format("/proc/self/fd/{}", opened.number), error)) {
        const bool isLink = isInside && entry.is_symlink(error);  // which nothing there follows
        found.push_back(
            {entry.path().filename(), !isLink && entry.is_regular_file(error), !isLink && entry.is_directory(error)});
    }
    return found;
}

std::error_code Replace(const std::string& path, std::string_view content, Flush flush, mode_t mode) {
    if (const std::error_code error = MakeFolder(FolderOf(path))) return error;
    const Place place(path);
    if (!place.IsReached()) return LastError();
    const int folder = place.folder.number;
    const std::string next = place.name + std::string(TemporaryEnding);
    ::unlinkat(folder, next.c_str(), 0);  // what a kill has left
    const Descriptor file(::openat(folder, next.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, mode));
    if (file.number < 0) return LastError();
    if (Write(file, content) && (flush == Flush::No || FlushNow(file)) &&
        ::renameat(folder, next.c_str(), folder, place.name.c_str()) == 0)
        return ErrorUnless(flush == Flush::No || FlushNow(place.folder));
    const std::error_code error = LastError();
    ::unlinkat(folder, next.c_str(), 0);
    return error;
}

std::error_code Append(const std::string& path, std::string_view content) {
    if (const std::error_code error = MakeFolder(FolderOf(path))) return error;
    const Descriptor file = Open(path, O_WRONLY | O_CREAT | O_APPEND, 0644);
    return ErrorUnless(file.number >= 0 && Write(file, content));
}

std::error_code MakeFolder(const std::string& path, mode_t mode) {
    if (path.empty() || S_ISDIR(About(path).st_mode)) return {};
    if (path.ends_with('/')) return MakeFolder(path.substr(0, path.size() - 1), mode);
    if (const std::error_code error = MakeFolder(FolderOf(path))) return error;
    const Place place(path);
    return ErrorUnless(place.IsReached() &&
                       (::mkdirat(place.folder.number, place.name.c_str(), mode) == 0 || errno == EEXIST));
}

std::error_code Rename(const std::string& from, const std::string& to) {
    const Place place(to), old(from);
    if (!old.IsReached()) return LastError();
    return ErrorUnless(::renameat(old.folder.number, old.name.c_str(), place.folder.number, place.name.c_str()) == 0);
}

std::error_code FlushToDisk(const std::string& path) {
    const Descriptor opened = Open(path, O_RDONLY);
    return ErrorUnlessMissing(opened.number >= 0 && FlushNow(opened));
}

static std::error_code Unlink(const std::string& path, int how) {
    const Place place(path);
    return ErrorUnlessMissing(place.IsReached() && ::unlinkat(place.folder.number, place.name.c_str(), how) == 0);
}
std::error_code RemoveFile(const std::string& path) { return Unlink(path, 0); }
std::error_code RemoveEmptyFolder(const std::string& path) { return Unlink(path, AT_REMOVEDIR); }

std::error_code RemoveAll(const std::string& path) {
    std::error_code error;
    if (path == g_dataPath) {  // which stays itself, locked
        for (const Entry& entry : Entries(path))
            if (const std::error_code one = RemoveAll(path + "/" + entry.name)) error = one;
        return error;
    }
    const Place place(path);
    if (place.IsReached()) fs::remove_all(format("/proc/self/fd/{}/{}", place.folder.number, place.name), error);
    return error;
}

}  // namespace engine::disk
