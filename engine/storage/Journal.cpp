#include "engine/storage/Journal.h"

#include <chrono>
#include <cstdlib>
#include <set>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Disk.h"

namespace engine {
namespace {

constexpr std::size_t SealSize = 64;

std::error_code RemoveFile(const std::string& path) {
    return disk::MayBe(path, S_IFREG) ? disk::Remove(path) : std::error_code();
}

}  // namespace

Journal::Text Journal::Made(std::string_view text) {
    std::promise<std::string> made;
    made.set_value(std::string(text));
    return made.get_future().share();
}

// A text can't be lengthened under its seal, since the key comes last.
std::string Journal::SealOf(std::string_view text) const { return Sha256Hex(Sha256Hex(text) + m_key); }

// The seal of the rest; then each file as "size path below the folder", a line break, and its content. A file to be
// removed has the size -1. The journal's number stands there as what "Finished" will hold.
std::string Journal::Write(const Changes& changes) const {
    Changes all = changes;
    all[FinishedPath()] = Made(std::to_string(m_number));
    std::string text;
    for (const auto& [path, content] : all)
        text += format("{} {}\n{}", content ? std::ssize(content->get()) : -1, path.substr(m_folder.size() + 1),
                       content ? content->get() : "");
    return SealOf(text) + text;
}

std::optional<Journal::Changes> Journal::Parse(const std::string& text) const {
    if (text.size() < SealSize || !text.starts_with(SealOf(std::string_view(text).substr(SealSize)))) return {};
    Changes changes;
    for (std::size_t place = SealSize; place < text.size();) {
        const std::size_t blank = text.find(' ', place), lineEnd = text.find('\n', place);
        const long long size = std::strtoll(text.c_str() + place, nullptr, 10);
        const std::string name = text.substr(blank + 1, lineEnd - blank - 1);
        Content content;
        if (size >= 0) content = Made(std::string_view(text).substr(lineEnd + 1, static_cast<std::size_t>(size)));
        place = lineEnd + 1 + (content ? content->get().size() : 0);
        changes[m_folder + "/" + name] = std::move(content);
    }
    return changes;
}

// -1 for none.
long long Journal::LastFinished() const {
    constexpr long long Highest = 1'000'000'000'000;  // no game gets there
    const long long last = std::strtoll(disk::Read(FinishedPath()).value_or("-1").c_str(), nullptr, 10);
    return last < Highest ? last : -1;
}

void Journal::Close() {
    std::unique_lock lock(m_mutex);
    const std::shared_future<void> thread = m_thread;
    lock.unlock();
    if (thread.valid()) thread.wait();
    lock.lock();
    m_unwritten.clear();
    m_unflushed.clear();
    m_error.clear();
}

void Journal::Open(const std::string& folder, const std::string& key) {
    {
        const std::lock_guard lock(m_mutex);
        m_folder = folder;
        m_key = key;
        m_number = LastFinished() + 1;
        if (disk::About(Path()).st_mode == 0) return;
        const std::optional<std::string> text = disk::Read(Path());
        std::optional<Changes> left = text ? Parse(*text) : std::nullopt;
        if (!left) return void(disk::SetAside(Path(), "or another player's"));
        const auto number = left->extract(FinishedPath());
        if ((number ? std::stoll(number.mapped()->get()) : 0) < m_number) return void(RemoveFile(Path()));
        m_unwritten = std::move(*left);
        Start();
    }
    Settle();
}

void Journal::Commit(const Changes& changes) {
    std::unique_lock lock(m_mutex);
    for (const auto& [path, content] : changes) m_unwritten[path] = content;
    ++m_commits;
    Start();
    const std::shared_future<void> thread = m_thread;
    lock.unlock();
    if (thread.wait_for(std::chrono::seconds(0)) == std::future_status::deferred) thread.wait();
}

void Journal::Start() {
    // When the system gives no new thread, whoever waits for this one does the work.
    constexpr auto How = std::launch::async | std::launch::deferred;
    if (!std::exchange(m_isWorking, true)) m_thread = std::async(How, [this] { Work(); });
}

void Journal::Work() noexcept {
    std::unique_lock lock(m_mutex);
    while (true) {
        const long long commits = m_commits;
        const Changes newest = m_unwritten;
        Changes all = newest;
        all.insert(m_unflushed.begin(), m_unflushed.end());
        lock.unlock();
        std::error_code error = Store(all, newest);
        lock.lock();
        m_error = error;
        m_storedCommits = commits;
        m_hasStored.notify_all();
        if (commits != m_commits) continue;
        if (error) break;

        m_unwritten.clear();
        m_unflushed = all;
        lock.unlock();
        error = Finish(all);
        lock.lock();
        if (error) {
            m_error = error;
            m_unwritten.merge(m_unflushed);  // which keeps what is newer
        } else {
            RemoveFile(Path());
            m_unflushed.clear();
        }
        if (commits == m_commits) break;
    }
    m_isWorking = false;
}

std::error_code Journal::Store(const Changes& unflushed, const Changes& newest) const {
    // While this computer slept, the lock may have gone to another one, where he has played on.
    if (LastFinished() >= m_number) disk::GiveUp();
    std::string at = Path();
    std::error_code error = disk::Replace(at, Write(unflushed), disk::Flush::Yes);
    for (const auto& [path, content] : newest) {
        if (error) break;
        at = path;
        error = content ? disk::Replace(path, content->get(), disk::Flush::No) : RemoveFile(path);
    }
    if (error && !m_error) LogError("{} can't be written: {}", at, error.message());
    if (!error && m_error) LogInfo("{} can be written again", m_folder);
    return error;
}

std::error_code Journal::Finish(const Changes& written) {
    std::error_code error;
    std::set<std::string> foldersOfRemoved;
    for (const auto& [path, content] : written) {
        if (!content) foldersOfRemoved.insert(path.substr(0, path.rfind('/')));
        if (content && !error) error = disk::FlushFile(path);
    }
    for (const std::string& folder : foldersOfRemoved)
        if (!error) error = disk::FlushFolder(folder);
    if (!error) error = disk::Replace(FinishedPath(), std::to_string(m_number++), disk::Flush::No);
    return error ? error : disk::FlushFile(FinishedPath());
}

std::error_code Journal::Wait() {
    std::unique_lock lock(m_mutex);
    m_hasStored.wait(lock, [this, commits = m_commits] { return m_storedCommits >= commits; });
    return m_error;
}

void Journal::Settle() {
    std::unique_lock lock(m_mutex);
    if (!m_unwritten.empty()) Start();
    const std::shared_future<void> thread = m_thread;
    lock.unlock();
    if (thread.valid()) thread.wait();
}

bool Journal::EraseBelow(Changes& changes, const std::string& path) {
    const std::string folder = path + "/";
    return std::erase_if(changes, [&](const auto& one) { return one.first == path || one.first.starts_with(folder); });
}

void Journal::Forget(const std::string& path) {
    Settle();
    std::unique_lock lock(m_mutex);
    const bool wasUnwritten = EraseBelow(m_unwritten, path), wasUnflushed = EraseBelow(m_unflushed, path);
    if (!wasUnwritten && !wasUnflushed) return;
    Start();
    lock.unlock();
    Settle();
}

bool Journal::Holds(const std::string& path) const {
    const std::lock_guard lock(m_mutex);
    return m_unwritten.contains(path) || m_unflushed.contains(path);
}

std::optional<Journal::Content> Journal::FindUnwritten(const std::string& path) const {
    const std::lock_guard lock(m_mutex);
    const auto found = m_unwritten.find(path);
    if (found == m_unwritten.end()) return std::nullopt;
    return std::make_optional(found->second);
}

std::error_code Journal::Error() const {
    const std::lock_guard lock(m_mutex);
    return m_error;
}

}  // namespace engine
