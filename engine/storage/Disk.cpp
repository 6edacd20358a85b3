#include "engine/storage/Disk.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cerrno>
#include <chrono>
#include <filesystem>
#include <memory>
#include <ranges>
#include <stdexcept>
#include <thread>
#include <utility>

#include "engine/core/Log.h"

namespace engine::disk {
namespace {

namespace fs = std::filesystem;

constexpr off_t LargestFile = 32 << 20;  // far above what the game writes: a larger one would only fill the memory
constexpr int OnlyFolders = O_PATH | O_DIRECTORY | O_CLOEXEC;

std::error_code LastError() { return {errno, std::generic_category()}; }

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
    struct stat About() const {  // all zero when nothing is open
        struct stat about{};
        if (number < 0 || ::fstat(number, &about) != 0) about = {};  // the reason why it isn't open stays
        return about;
    }
};

std::string PathOf(const Descriptor& opened) { return format("/proc/self/fd/{}", opened.number); }

struct DataFolder {
    std::string path;
    Descriptor descriptor{-1}, lock{-1}, sharedLock{-1};
};
DataFolder& g_data = *new DataFolder;  // never destroyed: the journal's thread may end later

std::atomic<bool> g_isSilent = false, g_isDamaged = false, g_isGivenUp = false;
// A disk on the network may refuse what could be read at the start: his ticket has run out, and is renewed in a moment.
// That is waited for once.
std::atomic<bool> g_mayRefuseForAMoment = false;
thread_local int g_patience = 0;

// Whether a call's error tells something about the path. With any other the disk has not answered.
bool IsAnswer(int error) {
    constexpr std::array Answers{ENOENT, ENOTDIR, ELOOP, EACCES, EPERM, ENAMETOOLONG, EINVAL,
                                 EXDEV,  EBADF,   ENXIO, EFBIG,  ESRCH, EBADMSG,      EUCLEAN};
    return std::ranges::find(Answers, error) != Answers.end();
}

// Whether the disk has answered. "ask" returns whether it found something; else errno says why not.
template <typename Ask>
bool HasAnswered(const Ask& ask) {
    constexpr std::chrono::milliseconds Longest{4096}, LongestRefusal{512};  // eight seconds in all, and one
    for (std::chrono::milliseconds pause{1};; pause *= 2) {
        if (ask()) return true;
        const bool isRefused = errno == EACCES;
        if (IsAnswer(errno) && !(isRefused && g_mayRefuseForAMoment && pause <= LongestRefusal)) {
            if (isRefused) g_mayRefuseForAMoment = false;
            return true;
        }
        if (g_patience == 0 || g_isSilent || pause > Longest) return false;
        std::this_thread::sleep_for(pause);
    }
}

// Who must know and doesn't hear finds nothing, as with all later questions, so that the game can end.
template <typename Ask>
void RequireAnswer(const Ask& ask) {
    if (!HasAnswered(ask) && g_patience > 0) g_isSilent = true;
}

// After a call that has failed: nothing when the path is missing, which is no error for the caller.
std::error_code ErrorUnlessMissing() { return IsAnswer(errno) ? std::error_code() : LastError(); }

// The data folder or one within it. Each step is taken by itself, so that none follows a link.
Descriptor OpenBeneath(const std::string& name) {
    Descriptor folder(::fcntl(g_data.descriptor.number, F_DUPFD_CLOEXEC, 0));
    for (const std::string& step : Split(name, '/'))
        if (!step.empty() && folder.number >= 0)
            folder = Descriptor(::openat(folder.number, step.c_str(), OnlyFolders | O_NOFOLLOW));
    return folder;
}

std::string FolderOf(const std::string& path) {
    const std::size_t slash = path.rfind('/');
    return path.substr(0, slash == std::string::npos ? 0 : slash);
}

// The path ends with "/". A folder that was copied may let others in, or not even its owner: it becomes his alone.
Descriptor OpenFolder(const std::string& path) {
    if (!IsInDataFolder(path)) return Descriptor(::open(path.empty() ? "." : path.c_str(), OnlyFolders));
    if (g_isSilent) return errno = EIO, Descriptor(-1);
    const std::string name = path.substr(g_data.path.size() + 1);
    if (("/" + name).contains("/../")) return errno = EXDEV, Descriptor(-1);
    Descriptor folder = OpenBeneath(name);
    const mode_t rights = folder.About().st_mode;
    if (rights != 0 && (rights & ACCESSPERMS) != S_IRWXU) ::chmod(PathOf(folder).c_str(), S_IRWXU);
    return folder;
}

// The folder that a path lies in, open, and its name there.
struct Place {
    explicit Place(const std::string& path)
        : isInside(IsInDataFolder(path)),
          folder(OpenFolder(path.substr(0, path.rfind('/') + 1))),
          name(path.substr(path.rfind('/') + 1)) {
        if (isInside && name == "..") name.clear();  // which is nothing's name
    }
    mode_t Kind() const { return About().st_mode & S_IFMT; }
    struct stat About() const {
        struct stat about{};
        const int links = isInside ? AT_SYMLINK_NOFOLLOW : 0;
        if (folder.number < 0 || ::fstatat(folder.number, name.c_str(), &about, links) != 0) about = {};
        return about;
    }
    // Only a file. It doesn't wait: a pipe would keep the game for ever.
    Descriptor Open(int how, mode_t mode = 0) const {
        if (folder.number < 0) return Descriptor(-1);
        if (isInside) how |= O_NOFOLLOW;
        Descriptor file(::openat(folder.number, name.c_str(), how | O_NONBLOCK | O_CLOEXEC, mode));
        if (file.number < 0 || S_ISREG(file.About().st_mode)) return file;
        return errno = EINVAL, Descriptor(-1);
    }
    bool Unlink(int how = 0) const { return ::unlinkat(folder.number, name.c_str(), how) == 0; }

    bool isInside;
    Descriptor folder;
    std::string name;
};

void MakeRoomForFile(const Place& place, const std::string& path) {
    if (const mode_t kind = place.isInside ? place.Kind() : 0; kind != 0 && kind != S_IFREG)
        SetAside(path, "a file belongs there");
}

// Makes its folder when it is missing.
Place PlaceToWrite(const std::string& path) {
    Place place(path);
    if (place.folder.number < 0) {
        const std::error_code error = MakeFolder(FolderOf(path));
        if (error) return errno = error.value(), std::move(place);
        place = Place(path);
    }
    MakeRoomForFile(place, path);
    return place;
}

// None leaves the reason in errno.
std::optional<std::string> ReadOnce(const std::string& path) {
    const Descriptor file(OpenToRead(path));
    const off_t expected = file.About().st_size;
    if (file.number < 0) return {};
    if (expected > LargestFile) return errno = EFBIG, std::nullopt;
    std::string content;
    content.resize(static_cast<std::size_t>(expected) + 1);  // one more, to see the end at once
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

bool Write(const Descriptor& file, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = ::write(file.number, content.data(), content.size());
        if (written < 0 && errno != EINTR) return false;
        if (written > 0) content.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

// Which files are in it, not what they hold. Some network disks know no such call.
std::error_code FlushNames(const Descriptor& folder) {
    const Descriptor opened(::openat(folder.number, ".", O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    if (opened.number < 0) return ErrorUnlessMissing();
    const bool isDone = ::fsync(opened.number) == 0 || errno == EINVAL || errno == ENOTSUP;
    return isDone ? std::error_code() : LastError();
}

// Root can do anything anyway, and some file systems give all to him.
bool IsAnotherUsers(const struct stat& about) { return about.st_uid != ::geteuid() && about.st_uid != 0; }

bool HasOwnList(const std::string& folder) { return Read(folder + OwnList).value_or("").starts_with('\n'); }

// Also without its list: a disk may have been full at the first start, or a copy may lack it.
bool IsGames(const std::string& folder) {
    const std::vector<Entry> entries = Entries(folder);
    const auto has = [&](std::string_view name) {
        return std::ranges::find(entries, name, &Entry::name) != entries.end();
    };
    const auto isPassing = [](const Entry& entry) {
        return entry.kind == S_IFREG &&
               (entry.name == "Log.txt" || entry.name == &OwnList[1] || entry.name == "Lock.tmp" ||
                entry.name == &OwnList[1] + std::string(TemporaryEnding));
    };
    return HasOwnList(folder) || (has("Profiles") && has("settings.json")) || std::ranges::all_of(entries, isPassing);
}

// Step by step: where others may write, one could put a link of his own in the place of any folder on the way, at any
// moment. Only those of the player and of root lead on.
Descriptor Follow(const fs::path& path) {
    constexpr int MostLinks = 40;
    constexpr uid_t Nobody = 65534;  // who root is within a sandbox
    std::vector<std::string> steps;  // the next one last
    const auto goOn = [&](const fs::path& way) {
        const std::vector<fs::path> further(way.begin(), way.end());  // "/" first, which leads back to the root
        for (const fs::path& step : further | std::views::reverse)
            if (!step.empty()) steps.push_back(step.string());
    };
    goOn(path);
    Descriptor place(::open(path.is_absolute() ? "/" : ".", OnlyFolders));
    for (int links = 0; place.number >= 0 && !steps.empty();) {
        const std::string step = std::move(steps.back());
        steps.pop_back();
        // As a folder at first: only then the system mounts a disk that waits to be entered.
        Descriptor next(::openat(place.number, step.c_str(), OnlyFolders | O_NOFOLLOW));
        if (next.number < 0 && errno == ENOTDIR)
            next = Descriptor(::openat(place.number, step.c_str(), O_PATH | O_NOFOLLOW | O_CLOEXEC));
        const struct stat about = next.About();
        if (!S_ISLNK(about.st_mode)) {
            place = std::move(next);
            continue;
        }
        std::array<char, 4096> target{};
        const ssize_t size = ::readlinkat(next.number, "", target.data(), target.size());
        if (size <= 0 || ++links > MostLinks) return errno = ELOOP, Descriptor(-1);
        const std::string_view text(target.data(), static_cast<std::size_t>(size));
        if (IsAnotherUsers(about) && about.st_uid != Nobody)
            throw std::runtime_error(
                format("on the way to {}\nlies a link to {}\nthat another user has made", path.string(), text));
        goOn(text);
    }
    return place;
}

// From now on the link leads to the game's folder itself, which is only there while its disk is: of a disk that isn't
// connected an empty folder may stay, where he would begin anew. Two starts at once both lead it from where it led.
void LeadOn(const fs::path& link, const fs::path& target) {
    std::error_code error;
    const fs::path next = link.string() + std::string(TemporaryEnding);
    if (fs::is_symlink(next, error)) fs::remove(next, error);  // a start that was killed here left it
    fs::create_symlink(target / link.filename(), next, error);
    if (!error) fs::rename(next, link, error);
}

// Anybody may have made a link, and it may lead to anything. So behind one the game keeps to a folder of its own name:
// the one that it leads to, or one in there. Throws where that holds other things.
Descriptor OpenOwn(const std::string& path) {
    std::error_code error;
    struct stat about{};
    RequireAnswer([&] { return ::lstat(path.c_str(), &about) == 0; });
    RequireAnswers();
    const bool isLink = S_ISLNK(about.st_mode);
    const fs::path written = isLink ? fs::read_symlink(path, error) : fs::path();
    if (!isLink) MakeFolder(path);
    Descriptor folder(-1);
    RequireAnswer([&] { return (folder = Follow(path)).number >= 0; });
    RequireAnswers();
    const auto refuse = [&](const fs::path& target, std::string_view reason) {
        throw std::runtime_error(format("{}\nleads to {}, {}", path, target.string(), reason));
    };
    if (folder.number < 0 && isLink) refuse(written, "and there is no such folder.\nIs its disk connected?");
    const std::string name = fs::path(path).filename();
    fs::path target = fs::read_symlink(PathOf(folder), error);
    const bool isWithin = isLink && target.filename() != name;
    if (isWithin) {
        if (HasOwnList(PathOf(folder)))
            refuse(target, "where careers lie.\nCall that folder " + name + ", and they go on.");
        target /= name;
        ::mkdirat(folder.number, name.c_str(), S_IRWXU);
        folder = Descriptor(::openat(folder.number, name.c_str(), O_PATH | O_NOFOLLOW | O_CLOEXEC));
    }
    if (folder.number < 0) throw std::runtime_error(format("{} can't be opened: {}", path, LastError().message()));
    if (IsAnotherUsers(folder.About())) throw std::runtime_error(path + " belongs to another user");
    if (isLink && !(S_ISDIR(folder.About().st_mode) && IsGames(PathOf(folder))))
        refuse(target, "where other things lie.\nLet it lead to another folder.");
    if (isWithin) LeadOn(path, written);
    return folder;
}

// Whether a second game of the player may be that process: only one that has the folder, or the file, open.
bool IsOpenIn(const std::string& process, const struct stat& opened) {
    const std::string files = "/proc/" + process + "/fd";
    if (ToInt(process) <= 0 || ToInt(process) == ::getpid() || About(files).st_uid != ::geteuid()) return false;
    return std::ranges::any_of(Entries(files), [&](const Entry& file) {
        const struct stat about = About(files + "/" + file.name);
        return about.st_ino == opened.st_ino && about.st_dev == opened.st_dev;
    });
}

// Whoever could open the folder while its rights let him can lock it for ever: another user keeps nobody out. Nor does
// the number of a process that locked it and has ended, which one of the player's own may have now.
bool IsLockedByAnotherUser(const Descriptor& locked) {
    const struct stat about = locked.About();
    const std::string number = format(":{}", about.st_ino);
    bool isAnothers = false;
    for (const std::string& lock : Split(Read("/proc/locks").value_or(""), '\n')) {
        const std::vector<std::string> words = Split(lock, ' ');  // "7: FLOCK  ADVISORY  WRITE 4711 08:02:131073 0 EOF"
        const std::size_t end = words.size();
        if (end < 4 || !words[end - 3].ends_with(number)) continue;
        if (IsOpenIn(words[end - 4], about)) return false;
        isAnothers = true;
    }
    return isAnothers;
}

// Beside another user's lock the game has none of its own, so a second one asks who has the folder open.
bool IsOpenInOwnProcess() {
    const auto hasIt = [&](const Entry& process) { return IsOpenIn(process.name, g_data.descriptor.About()); };
    return std::ranges::any_of(Entries("/proc"), hasIt);
}

// Only this computer knows the lock of a folder on the network. That of a file is the server's. Its name is that of a
// passing file, which takes no part in careers. A disk may refuse such a file, or locks: then there is none.
void LockForAllComputers() {
    const std::string name = "Lock" + std::string(TemporaryEnding);
    const auto lock = [&](int access) {
        const int how = access | O_CREAT | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC;
        g_data.sharedLock = Descriptor(::openat(g_data.descriptor.number, name.c_str(), how, 0600));
        return ::flock(g_data.sharedLock.number, LOCK_EX | LOCK_NB) == 0;
    };
    // Only disks on the network want it open for writing. Another one could not be made read-only meanwhile.
    const bool isLocked = lock(O_RDONLY) || (errno == EBADF && lock(O_RDWR));
    if (!isLocked && errno == EWOULDBLOCK && !IsLockedByAnotherUser(g_data.sharedLock))
        throw std::runtime_error("it is running on another computer, with the careers in " + g_data.path);
}

// Far more than the game makes: somebody may have made a hundred thousand.
std::vector<Entry> SomeEntries(const std::string& folder) {
    constexpr std::size_t Most = 1000;
    std::vector<Entry> entries = Entries(folder);
    entries.resize(std::min(entries.size(), Most));
    return entries;
}

}  // namespace

Patience::Patience() { ++g_patience; }
Patience::~Patience() { --g_patience; }

void GiveUp() { g_isSilent = g_isGivenUp = true; }

void RequireAnswers() {
    if (g_isGivenUp)
        throw std::runtime_error(
            "the careers in " + g_data.path +
            "\nwere played on another computer meanwhile.\nStart the game again to go on with them.");
    if (g_isSilent) throw std::runtime_error(g_data.path + "\nlies on a disk that doesn't answer.\nIs it connected?");
}

void RequireRights(const std::string& folder) {
    const auto refuse = [&](const std::string& path) {
        throw std::runtime_error(
            format("{}\nis there, but you may not read it.\nIf it came back from a backup, this "
                   "makes it yours again:\nsudo chown -R \"$USER\" \"{}\"",
                   path, folder));
    };
    const Descriptor opened = OpenFolder(folder + "/");
    const auto isClosed = [&](const char* name) {
        return ::faccessat(opened.number, name, R_OK, AT_EACCESS) != 0 && errno == EACCES;
    };
    if (opened.number < 0 ? errno == EACCES : isClosed(".")) refuse(folder);
    for (const auto& [name, kind] : SomeEntries(folder))
        if (kind == S_IFREG && isClosed(name.c_str()) && ::fchmodat(opened.number, name.c_str(), 0600, 0) != 0)
            refuse(folder + "/" + name);
}

void EnterDataFolder(const std::string& path) {
    g_isSilent = g_isDamaged = g_isGivenUp = g_mayRefuseForAMoment = false;
    g_data = {.path = path};
    g_data.descriptor = OpenOwn(path);
    g_data.lock = Descriptor(::openat(OpenFolder(path + "/").number, ".", O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    if (g_data.lock.number < 0) throw std::runtime_error(format("{} can't be opened: {}", path, LastError().message()));
    if (::flock(g_data.lock.number, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK &&
        (!IsLockedByAnotherUser(g_data.lock) || IsOpenInOwnProcess()))
        throw std::runtime_error("it is running already, with the careers in " + path);
    RequireRights(path);
    for (const Entry& entry : SomeEntries(path))
        if (entry.name.ends_with(ListEnding))  // others, such as "lost+found", are none of the game's
            RequireRights(path + "/" + entry.name.substr(0, entry.name.size() - ListEnding.size()));
    const std::string list = path + OwnList;
    if (About(list).st_mode == 0) Replace(list, "\n", Flush::Yes);
    LockForAllComputers();  // last: a folder that holds no more than the lock would be none of the game's
    g_mayRefuseForAMoment = true;
}

void LeaveDataFolder() { g_data = {.path = g_data.path}; }

bool IsInDataFolder(const std::string& path) {
    const std::size_t size = g_data.path.size();
    return size > 0 && path.size() > size && path[size] == '/' && path.starts_with(g_data.path);
}

struct stat About(const std::string& path) {
    struct stat about{};
    RequireAnswer([&] { return (about = Place(path).About()).st_mode != 0; });
    return about;
}

bool MayBe(const std::string& path, mode_t kind) {
    mode_t found = 0;
    const bool isKnown = HasAnswered([&] { return (found = Place(path).Kind()) != 0; });
    return isKnown || g_isSilent ? found == kind : true;
}

int OpenToRead(const std::string& path) {
    Descriptor file(-1);
    RequireAnswer([&] { return (file = Place(path).Open(O_RDONLY)).number >= 0; });
    return std::exchange(file.number, -1);
}

std::optional<std::string> Read(const std::string& path) {
    std::optional<std::string> content;
    // A part of the disk that is damaged stays silent too: then the file can't be read, but others can. The game waits
    // for one only, since each is read several times.
    const bool isKnown = HasAnswered([&] { return (content = ReadOnce(path)).has_value() || g_isDamaged; });
    if (!isKnown && g_patience > 0) g_isDamaged = true;
    return content;
}

std::vector<Entry> Entries(const std::string& folder) {
    std::vector<Entry> found;
    int opened = -1;
    RequireAnswer([&] {
        const Descriptor place = OpenFolder(folder + "/");
        if (place.number >= 0) opened = ::openat(place.number, ".", O_RDONLY | O_DIRECTORY | O_CLOEXEC);
        return opened >= 0;
    });
    const std::unique_ptr<DIR, int (*)(DIR*)> entries(opened < 0 ? nullptr : ::fdopendir(opened), ::closedir);
    const int links = IsInDataFolder(folder + "/") ? AT_SYMLINK_NOFOLLOW : 0;
    while (const dirent* entry = entries ? ::readdir(entries.get()) : nullptr) {
        const std::string name = entry->d_name;
        if (name == "." || name == "..") continue;
        auto kind = static_cast<mode_t>(DTTOIF(entry->d_type));  // which not every disk tells
        struct stat about{};
        if ((kind == 0 || kind == S_IFLNK) && ::fstatat(opened, name.c_str(), &about, links) == 0)
            kind = about.st_mode & S_IFMT;
        found.push_back({name, kind});
    }
    return found;
}

std::error_code Replace(const std::string& path, std::string_view content, Flush flush, mode_t mode) {
    Place place = PlaceToWrite(path);
    const std::string name = place.name;
    place.name += TemporaryEnding;
    // Never what is there already: it may have another name elsewhere.
    const auto make = [&] { return place.Open(O_WRONLY | O_CREAT | O_EXCL, mode); };
    Descriptor file = make();
    if (file.number < 0 && errno == EEXIST) {
        MakeRoomForFile(place, path + std::string(TemporaryEnding));
        if (place.Kind() == S_IFREG) place.Unlink();
        file = make();
    }
    if (file.number < 0) return LastError();
    const int folder = place.folder.number;
    if (Write(file, content) && (flush == Flush::No || ::fdatasync(file.number) == 0) &&
        ::renameat(folder, place.name.c_str(), folder, name.c_str()) == 0)
        return flush == Flush::No ? std::error_code() : FlushNames(place.folder);
    const std::error_code error = LastError();
    place.Unlink();
    return error;
}

std::error_code Append(const std::string& path, std::string_view content) {
    const Place place = PlaceToWrite(path);
    if (place.isInside && place.About().st_nlink > 1) SetAside(path, "the file has another name elsewhere");
    const Descriptor file = place.Open(O_WRONLY | O_CREAT | O_APPEND, 0644);
    return file.number >= 0 && Write(file, content) ? std::error_code() : LastError();
}

std::error_code MakeFolder(const std::string& path) {
    if (path.empty()) return {};
    if (path.ends_with('/')) return MakeFolder(FolderOf(path));  // the environment may say "/home/ann/"
    const mode_t kind = Place(path).Kind();
    if (kind == S_IFDIR) return {};
    if (kind != 0 && IsInDataFolder(path)) SetAside(path, "a folder belongs there");
    if (const std::error_code error = MakeFolder(FolderOf(path))) return error;
    const Place place(path);
    if (::mkdirat(place.folder.number, place.name.c_str(), S_IRWXU) == 0) return {};
    const std::error_code error = LastError();
    return place.Kind() == S_IFDIR ? std::error_code() : error;  // another thread may have made it
}

std::error_code FlushFile(const std::string& path) {
    const Descriptor file(OpenToRead(path));
    if (file.number < 0) return ErrorUnlessMissing();
    return ::fdatasync(file.number) == 0 ? std::error_code() : LastError();
}

std::error_code FlushFolder(const std::string& path) { return FlushNames(OpenFolder(path + "/")); }

std::error_code Rename(const std::string& from, const std::string& to) {
    const Place old(from), place = PlaceToWrite(to);
    const int renamed = ::renameat(old.folder.number, old.name.c_str(), place.folder.number, place.name.c_str());
    return renamed == 0 ? std::error_code() : LastError();
}

std::error_code Remove(const std::string& path) {
    std::error_code error;
    if (!IsInDataFolder(path + "/")) {
        fs::remove_all(path, error);
        return error;
    }
    const mode_t kind = Place(path).Kind();
    if (kind == 0) return ErrorUnlessMissing();
    if (kind == S_IFDIR)
        for (const Entry& entry : Entries(path))
            if (const std::error_code one = Remove(path + "/" + entry.name)) error = one;
    if (error || path == g_data.path) return error;
    if (kind == S_IFDIR) return RemoveEmptyFolder(path);
    if (kind != S_IFREG) return std::make_error_code(std::errc::operation_not_permitted);
    return Place(path).Unlink() ? error : LastError();
}

std::error_code RemoveEmptyFolder(const std::string& path) {
    return Place(path).Unlink(AT_REMOVEDIR) || errno == ENOENT ? std::error_code() : LastError();
}

std::string SetAside(const std::string& path, std::string_view reason) {
    constexpr off_t Most = 1 << 20, Block = 4096;
    const struct stat damaged = About(path);
    off_t size = damaged.st_size;
    std::string aside, latest;
    // In growing steps, since somebody may have made thousands.
    for (unsigned long long number = 1; aside.empty(); number += 1 + number / 8) {
        const std::string next = format("{}.damaged-{}", path, number);
        const struct stat there = About(next);
        // Who sends damaged files for ever fills no disk: the latest gives way then. The first may be the player's own.
        if (there.st_mode == 0) aside = size > Most && S_ISREG(damaged.st_mode) && !latest.empty() ? latest : next;
        if (!S_ISREG(there.st_mode)) continue;
        size += std::max(there.st_size, Block);
        if (number > 1) latest = next;
    }
    if (const std::error_code error = Rename(path, aside)) {
        LogError("{} is damaged ({}) and can't be set aside: {}", path, reason, error.message());
        return {};
    }
    LogWarning("{} is damaged ({}); it is kept as {}", path, reason, aside);
    return aside;
}

}  // namespace engine::disk
