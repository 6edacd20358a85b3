#include "engine/storage/Files.h"

#include <pwd.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <ranges>
#include <stdexcept>
#include <utility>

#include "engine/core/Log.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Journal.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"

namespace engine {
namespace {

std::string g_dataFolder;
Journal g_journal;
// What each living Together keeps, the outermost first.
thread_local std::vector<Journal::Changes> g_kept;

thread_local bool g_isGathering = false;  // then the first of them is the Gathering's

// Whether a change waits in memory: all of a Together's, and what a frame gathers of the files that it has changed
// already. Others go to the disk at once, since somebody may open them there in the same frame.
bool IsKept(const std::string& path) {
    if (g_isGathering && g_kept.size() == 1) return g_kept.front().contains(path);
    return !g_kept.empty() && disk::IsInDataFolder(path);
}

void CommitOutermost() {
    if (g_kept.front().empty()) return;
    if (g_kept.size() == 1) Settings::SaveChangesOfThisThread();
    g_journal.Commit(std::exchange(g_kept.front(), {}));
    if (!g_isGathering) g_journal.Settle();
}

// What counts in place of the file on the disk, if anything.
std::optional<Journal::Content> FindInMemory(const std::string& path) {
    for (const Journal::Changes& changes : std::views::reverse(g_kept))
        if (const auto kept = changes.find(path); kept != changes.end()) return std::make_optional(kept->second);
    return g_journal.FindUnwritten(path);
}

// Before a change that goes to the disk at once, and must not overtake those that are complete.
void ForgetChanges(const std::string& path) {
    if (g_isGathering) CommitOutermost();
    for (Journal::Changes& changes : g_kept) Journal::EraseBelow(changes, path);
    g_journal.Forget(path);
}

// Never a place that another user could have prepared.
std::string HomeFolder() {
    const char* home = std::getenv("HOME");
    const passwd* user = home && *home == '/' ? nullptr : ::getpwuid(::getuid());
    if (user) home = user->pw_dir;
    if (!home || *home != '/') throw std::runtime_error("there is no home folder; HOME can name one");
    return home;
}

}  // namespace

bool Files::StaysBelow(std::string_view name) {
    if (name.find_first_of(std::string_view("\\\0", 2)) != std::string_view::npos) return false;
    return std::ranges::none_of(Split(name, '/'),
                                [](const std::string& part) { return part.empty() || part == "." || part == ".."; });
}

std::string Files::DefaultDataFolder() {
    const char* folder = std::getenv("XDG_DATA_HOME");
    return (folder && *folder == '/' ? folder : HomeFolder() + "/.local/share") + "/kickvane";
}

std::string Files::OwnFolder() {
    return DataFolder() == DefaultDataFolder() ? HomeFolder() + "/.local/state/kickvane" : DataFolder();
}

const std::string& Files::DataFolder() {
    if (g_dataFolder.empty()) SetDataFolder(DefaultDataFolder());
    return g_dataFolder;
}

void Files::SetDataFolder(std::string folder) {
    while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
    g_journal.Close();
    Settings::Forget();
    g_dataFolder = std::move(folder);
    try {
        disk::EnterDataFolder(g_dataFolder);
        Secrets::LoadKey();
        g_journal.Open(g_dataFolder);
        disk::RequireReadable();
    } catch (const std::exception&) {  // he might mend it while a new career waits to be saved over his own
        disk::LeaveDataFolder();
        throw;
    }
}

Files::Together::Together() : m_exceptionsBefore(std::uncaught_exceptions()) {
    DataFolder();
    g_kept.emplace_back();
}

Files::Together::~Together() {
    if (std::uncaught_exceptions() > m_exceptionsBefore) {
        g_kept.pop_back();
        return;
    }
    if (g_kept.size() == 1)
        CommitOutermost();
    else
        for (auto& [path, content] : g_kept.back()) g_kept[g_kept.size() - 2][path] = std::move(content);
    g_kept.pop_back();
}

Files::Gathering::Gathering() : m_isOutermost(g_kept.empty()) {
    if (!m_isOutermost) return;
    g_kept.emplace_back();
    g_isGathering = true;
}

Files::Gathering::~Gathering() {
    if (!m_isOutermost) return;
    CommitOutermost();
    g_kept.pop_back();
    g_isGathering = false;
}

std::error_code Files::SaveError() { return g_journal.Error(); }

void Files::Settle() {
    if (g_isGathering) CommitOutermost();
    g_journal.Settle();
}

std::string Files::ProgramFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

// The desktop writes its folders' names, in his language, into a small shell script.
std::string Files::PicturesFolder() {
    if (DataFolder() != DefaultDataFolder()) return DataFolder() + "/Pictures";
    const std::string home = HomeFolder();
    constexpr std::string_view Start = "XDG_PICTURES_DIR=\"";
    for (const std::string& line : Split(Read(home + "/.config/user-dirs.dirs").value_or(""), '\n'))
        if (line.starts_with(Start) && line.ends_with('"'))
            return ReplaceAll(line.substr(Start.size(), line.size() - Start.size() - 1), "$HOME", home);
    return home + "/Pictures";
}

bool Files::Exists(const std::string& path) {
    if (const auto content = FindInMemory(path)) return content->has_value();
    return S_ISREG(disk::About(path).st_mode);
}

bool Files::FolderExists(const std::string& path) { return S_ISDIR(disk::About(path).st_mode); }

std::optional<std::string> Files::Read(const std::string& path) {
    const auto content = FindInMemory(path);
    if (!content) return disk::Read(path);
    return *content ? std::optional((*content)->get()) : std::nullopt;
}

long long Files::Size(const std::string& path) {
    if (const auto content = FindInMemory(path)) return *content ? std::ssize((*content)->get()) : 0;
    const struct stat about = disk::About(path);
    return S_ISREG(about.st_mode) ? about.st_size : 0;
}

double Files::ChangedAt(const std::string& path) {
    const timespec time = disk::About(path).st_mtim;
    return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
}

int Files::OpenToRead(const std::string& path) { return disk::OpenToRead(path); }

std::error_code Files::TryWriteAtomic(const std::string& path, std::string_view content) {
    if (disk::IsInDataFolder(path) && !StaysBelow(std::string_view(path).substr(g_dataFolder.size() + 1)))
        return std::make_error_code(std::errc::invalid_argument);
    if (IsKept(path)) {
        g_kept.back()[path] = Journal::Made(content);
        return {};
    }
    if (!g_journal.FindUnwritten(path)) return disk::Replace(path, content, disk::Flush::Yes);
    g_journal.Commit({{path, Journal::Made(content)}});
    return g_journal.Settle();
}

bool Files::WriteAtomic(const std::string& path, std::string_view content) {
    const std::error_code error = TryWriteAtomic(path, content);
    if (error) LogError("{} can't be written: {}", path, error.message());
    return !error;
}

void Files::WriteLater(const std::string& path, std::function<std::string()> make) {
    if (!IsKept(path)) return void(WriteAtomic(path, make()));
    g_kept.back()[path] = std::async(std::launch::deferred, std::move(make)).share();
}

void Files::Copy(const std::string& from, const std::string& to) {
    const auto content = FindInMemory(from);
    if (content && *content && IsKept(to))
        g_kept.back()[to] = *content;
    else if (const auto text = Read(from); text && text != Read(to))
        WriteAtomic(to, *text);
}

std::error_code Files::Append(const std::string& path, std::string_view text) { return disk::Append(path, text); }

bool Files::MakeFolder(const std::string& folder) {
    const std::error_code error = disk::MakeFolder(folder);
    if (error) LogError("the folder {} can't be made: {}", folder, error.message());
    return !error;
}

std::error_code Files::Move(const std::string& from, const std::string& to) { return disk::Rename(from, to); }

std::error_code Files::TryRemove(const std::string& path) {
    if (IsKept(path) && Exists(path)) {
        g_kept.back()[path].reset();
        return {};
    }
    if (IsKept(path) && !FolderExists(path)) return {};
    ForgetChanges(path);
    return disk::RemoveAll(path);
}

std::error_code Files::TryRemoveEmptyFolder(const std::string& path) {
    Settle();  // what is to be removed there may be all that it holds
    return disk::RemoveEmptyFolder(path);
}

bool Files::Remove(const std::string& path) {
    const std::error_code error = TryRemove(path);
    if (error) LogError("{} can't be removed: {}", path, error.message());
    return !error;
}

std::string Files::SetAside(const std::string& path, std::string_view reason) {
    ForgetChanges(path);
    std::string aside;
    for (int number = 1; aside.empty() || disk::About(aside).st_mode != 0; ++number)
        aside = format("{}.damaged-{}", path, number);
    if (const std::error_code error = disk::Rename(path, aside)) {
        LogError("{} is damaged ({}) and can't be set aside: {}", path, reason, error.message());
        return {};
    }
    LogWarning("{} is damaged ({}); it is kept as {}", path, reason, aside);
    return aside;
}

std::vector<std::string> Files::List(const std::string& folder, bool withSubfolders) {
    if (disk::IsInDataFolder(folder + "/")) g_journal.Settle();
    std::vector<std::string> paths, folders{folder};
    while (!folders.empty()) {
        const std::string at = std::move(folders.back());
        folders.pop_back();
        for (const auto& [name, isFile, isFolder] : disk::Entries(at)) {
            if (isFile && !name.ends_with(disk::TemporaryEnding)) paths.push_back(at + "/" + name);
            if (isFolder && withSubfolders) folders.push_back(at + "/" + name);
        }
    }
    std::ranges::sort(paths);
    return paths;
}

}  // namespace engine
