#include "engine/storage/Journal.h"

#include <cstdlib>
#include <set>
#include <utility>

#include "engine/core/Log.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Files.h"

namespace engine {

Journal::Text Journal::Made(std::string_view text) {
    std::promise<std::string> made;
    made.set_value(std::string(text));
    return made.get_future().share();
}

// The digest of the rest; then each file as "size path below the folder", a line break, and its content. A file to be
// removed has the size -1.
std::string Journal::Write(const Changes& changes) const {
    std::string text;
    for (const auto& [path, content] : changes)
        text += format("{} {}\n{}", content ? std::ssize(content->get()) : -1, path.substr(m_folder.size() + 1),
                       content ? content->get() : "");
    return Sha256Hex(text) + text;
}

std::optional<Journal::Changes> Journal::Parse(const std::string& text) const {
    constexpr std::size_t DigestSize = 64;
    if (text.size() < DigestSize || !text.starts_with(Sha256Hex(std::string_view(text).substr(DigestSize)))) return {};
    Changes changes;
    for (std::size_t place = DigestSize; place < text.size();) {
        const std::size_t blank = text.find(' ', place), lineEnd = text.find('\n', place);
        const long long size = std::strtoll(text.c_str() + place, nullptr, 10);
        const std::string name = text.substr(blank + 1, lineEnd - blank - 1);
        if (lineEnd == std::string::npos || !Files::StaysBelow(name)) return {};  // somebody has sent it
        Content content;
        if (size >= 0) content = Made(std::string_view(text).substr(lineEnd + 1, static_cast<std::size_t>(size)));
        place = lineEnd + 1 + (content ? content->get().size() : 0);
        changes[m_folder + "/" + name] = std::move(content);
    }
    return changes;
}

void Journal::Open(const std::string& folder) {
    m_folder = folder;
    const std::optional<std::string> text = disk::Read(Path());
    if (!text) return;
    if (std::optional<Changes> left = Parse(*text))
        Commit(std::move(*left));
    else
        LogWarning("{} is damaged: the last change is lost", Path());
    Settle();
}

void Journal::Close() {
    Wait();
    const std::lock_guard lock(m_mutex);
    m_writing.clear();
    m_error.clear();
}

void Journal::Commit(Changes changes) {
    const std::lock_guard lock(m_mutex);
    changes.merge(m_waiting);  // which keeps what is newer
    m_waiting = std::move(changes);
    if (!std::exchange(m_isWorking, true)) m_thread = std::async([this] { Work(); });
}

void Journal::Work() noexcept {
    std::unique_lock lock(m_mutex);
    do {
        m_waiting.merge(m_writing);
        m_writing = std::exchange(m_waiting, {});
        const Changes changes = m_writing;
        lock.unlock();
        const std::error_code error = Store(changes);
        lock.lock();
        m_error = error;
        if (!error) m_writing.clear();
    } while (!m_waiting.empty());
    m_isWorking = false;
}

std::error_code Journal::Store(const Changes& changes) const {
    std::string at = Path();
    std::error_code error = disk::Replace(at, Write(changes), disk::Flush::Yes);
    std::set<std::string> touched;
    for (const auto& [path, content] : changes) {
        if (error) break;
        at = path;
        error = content ? disk::Replace(path, content->get(), disk::Flush::No) : disk::RemoveFile(path);
        touched.insert({path, path.substr(0, path.rfind('/'))});
    }
    for (const std::string& path : touched)
        if (!error) error = disk::FlushToDisk(at = path);
    // That it is gone must last, too: it would undo what is written without it.
    if (!error) error = disk::RemoveFile(at = Path());
    if (!error) error = disk::FlushToDisk(m_folder);
    if (error && !m_error) LogError("{} can't be written: {}", at, error.message());
    if (!error && m_error) LogInfo("{} can be written again", m_folder);
    return error;
}

void Journal::Wait() const {
    std::unique_lock lock(m_mutex);
    const std::shared_future<void> thread = m_thread;
    lock.unlock();
    if (thread.valid()) thread.wait();
}

std::error_code Journal::Settle() {
    if (Error()) Commit({});  // which tries it again
    Wait();
    return Error();
}

void Journal::EraseBelow(Changes& changes, const std::string& path) {
    std::erase_if(changes, [&](const auto& one) { return one.first == path || one.first.starts_with(path + "/"); });
}

void Journal::Forget(const std::string& path) {
    if (!Settle()) return;
    std::unique_lock lock(m_mutex);
    EraseBelow(m_writing, path);
    lock.unlock();
    Settle();  // or the next start would find it in "Unfinished"
}

std::optional<Journal::Content> Journal::FindUnwritten(const std::string& path) const {
    const std::lock_guard lock(m_mutex);
    for (const Changes* changes : {&m_waiting, &m_writing})
        if (const auto found = changes->find(path); found != changes->end()) return std::make_optional(found->second);
    return std::nullopt;
}

std::error_code Journal::Error() const {
    const std::lock_guard lock(m_mutex);
    return m_error;
}

}  // namespace engine
