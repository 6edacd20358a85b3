#include "engine/storage/Files.h"

#include <algorithm>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <ranges>
#include <utility>

#include "engine/core/Log.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Journal.h"
#include "engine/storage/Settings.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

std::string g_dataFolder;
Journal g_journal;
// What each living Together keeps, the outermost first.
thread_local std::vector<Journal::Changes> g_kept;

thread_local bool g_isGathering = false;  // then the first of them is the Gathering's

// Whether a change waits in memory: all of a Together's, and what a frame gathers of the files that it has changed
// already. Others go to the disk at once, since somebody may open them there in the same frame.
bool IsKept(const std::string& path) {
    if (g_isGathering && g_kept.size() == 1) return g_kept.front().contains(path);
    return !g_kept.empty() && path.starts_with(g_dataFolder + "/");
}

void CommitOutermost() {
    if (g_kept.front().empty()) return;
    if (g_kept.size() == 1) Settings::SaveChangesOfThisThread();
    g_journal.Commit(std::exchange(g_kept.front(), {}));
    if (!g_isGathering) g_journal.Wait();
}

// What counts in place of the file on the disk, if anything.
std::optional<Journal::Content> FindInMemory(const std::string& path) {
    for (const Journal::Changes& changes : std::views::reverse(g_kept))
        if (const auto kept = changes.find(path); kept != changes.end()) return std::make_optional(kept->second);
    return g_journal.FindUnwritten(path);
}

// The game makes files and folders only. Anything else came along with a copied folder: a link would lead what the game
// reads, writes and removes to another place, and a pipe would keep it waiting; a folder in the place of a temporary
// file would let no file be written. What can't be removed ends the start.
void RemoveLinks(const std::string& folder) {
    std::error_code error;
    const auto letIn = [](const fs::path& path) {  // a folder may hide what is in it
        std::error_code ignored;
        fs::permissions(path, fs::perms::owner_all, fs::perm_options::add, ignored);
    };
    letIn(folder);
    fs::recursive_directory_iterator at(folder, fs::directory_options::skip_permission_denied, error);
    if (error) return;  // there is none
    for (const fs::recursive_directory_iterator end; at != end; at.increment(error)) {
        const fs::file_status status = at->symlink_status();
        if (fs::is_directory(status)) letIn(at->path());
        const bool isFolder = fs::is_directory(status) && at->path().extension() != disk::TemporaryEnding;
        if (isFolder || fs::is_regular_file(status) || !fs::exists(status)) continue;
        at.disable_recursion_pending();
        fs::remove_all(at->path());
        LogWarning("{} is removed: it is neither a file nor a folder of the game", at->path().string());
    }
    if (error) throw fs::filesystem_error("the data can't be looked through", folder, error);
}

// Before a change that goes to the disk at once, and must not overtake those that are complete.
void ForgetChanges(const std::string& path) {
    if (g_isGathering) CommitOutermost();
    for (Journal::Changes& changes : g_kept) Journal::EraseBelow(changes, path);
    g_journal.Forget(path);
}

// A copied folder may also hold a folder where a file belongs, or a file in the place of a folder.
void MakeRoom(const std::string& path) {
    if (!path.starts_with(g_dataFolder + "/")) return;
    std::error_code error;
    for (std::size_t end = path.find('/', g_dataFolder.size() + 1); end != std::string::npos;
         end = path.find('/', end + 1))
        if (const std::string folder = path.substr(0, end); fs::is_regular_file(folder, error))
            Files::SetAside(folder, "a folder belongs there");
    if (fs::is_directory(path, error)) Files::SetAside(path, "a file belongs there");
}

}  // namespace

bool Files::StaysBelow(std::string_view name) {
    if (name.find_first_of(std::string_view("\\\0", 2)) != std::string_view::npos) return false;
    return std::ranges::none_of(Split(name, '/'),
                                [](const std::string& part) { return part.empty() || part == "." || part == ".."; });
}

std::string Files::DefaultDataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return std::string(data) + "/kickvane";
    const char* home = std::getenv("HOME");
    return std::string(home && *home ? home : "/tmp") + "/.local/share/kickvane";
}

const std::string& Files::DataFolder() {
    if (g_dataFolder.empty()) SetDataFolder(DefaultDataFolder());
    return g_dataFolder;
}

void Files::SetDataFolder(std::string folder) {
    while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
    MakeFolder(folder);
    RemoveLinks(folder);
    g_dataFolder = std::move(folder);
    g_journal.Open(g_dataFolder);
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
    if (const auto content = FindInMemory(path)) return content->has_value();
    std::error_code error;
    return fs::is_regular_file(path, error);
}

std::optional<std::string> Files::Read(const std::string& path) {
    const auto content = FindInMemory(path);
    if (!content) return disk::Read(path);
    return *content ? std::optional((*content)->get()) : std::nullopt;
}

long long Files::Size(const std::string& path) {
    if (const auto content = FindInMemory(path)) return *content ? std::ssize((*content)->get()) : 0;
    std::error_code error;
    const auto size = fs::file_size(path, error);
    return error ? 0 : static_cast<long long>(size);
}

std::error_code Files::TryWriteAtomic(const std::string& path, std::string_view content, Access access) {
    MakeRoom(path);
    if (access == Access::Private) return disk::Replace(path, content, disk::Flush::Yes, 0600);
    if (IsKept(path)) {
        g_kept.back()[path] = Journal::Made(content);
        return {};
    }
    g_journal.Wait();  // this one comes after all earlier changes
    if (!g_journal.Holds(path)) return disk::Replace(path, content, disk::Flush::Yes);
    g_journal.Commit({{path, Journal::Made(content)}});  // and for the next start after its own
    return g_journal.Wait();
}

bool Files::WriteAtomic(const std::string& path, std::string_view content) {
    const std::error_code error = TryWriteAtomic(path, content);
    if (error) LogError("{} can't be written: {}", path, error.message());
    return !error;
}

void Files::WriteLater(const std::string& path, std::function<std::string()> make) {
    if (!IsKept(path)) return void(WriteAtomic(path, make()));
    MakeRoom(path);
    g_kept.back()[path] = std::async(std::launch::deferred, std::move(make)).share();
}

void Files::Copy(const std::string& from, const std::string& to) {
    const auto content = FindInMemory(from);
    if (content && *content && IsKept(to))
        g_kept.back()[to] = *content;
    else if (const auto text = Read(from); text && text != Read(to))
        WriteAtomic(to, *text);
}

bool Files::MakeFolder(const std::string& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) LogError("the folder {} can't be made: {}", folder, error.message());
    return !error;
}

std::error_code Files::TryRemove(const std::string& path) {
    std::error_code error;
    if (IsKept(path) && Exists(path)) {
        g_kept.back()[path].reset();
        return error;
    }
    if (IsKept(path) && !fs::is_directory(path, error)) return {};
    ForgetChanges(path);
    if (g_dataFolder.starts_with(path)) Settle();  // or the journal goes while the folder is walked
    fs::remove_all(path, error);
    return error;
}

bool Files::Remove(const std::string& path) {
    const std::error_code error = TryRemove(path);
    if (error) LogError("{} can't be removed: {}", path, error.message());
    return !error;
}

std::string Files::SetAside(const std::string& path, std::string_view reason) {
    std::error_code error;
    std::string aside;
    for (int number = 1; aside.empty() || fs::exists(aside, error); ++number)
        aside = format("{}.damaged-{}", path, number);
    ForgetChanges(path);
    fs::rename(path, aside, error);
    if (error) {
        LogError("{} is damaged ({}) and can't be set aside: {}", path, reason, error.message());
        return {};
    }
    LogWarning("{} is damaged ({}); it is kept as {}", path, reason, aside);
    return aside;
}

std::vector<std::string> Files::List(const std::string& folder, bool withSubfolders) {
    if (g_dataFolder.starts_with(folder))
        Settle();  // the journal comes and goes
    else
        g_journal.Wait();
    std::vector<std::string> paths;
    const auto collect = [&paths](auto entries) {
        for (const fs::directory_entry& entry : entries)
            if (entry.is_regular_file() && entry.path().extension() != disk::TemporaryEnding)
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
