#include "engine/storage/Journal.h"

#include <cstdlib>
#include <filesystem>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

constexpr std::size_t DigestSize = 64;

namespace fs = std::filesystem;

std::error_code RemoveFile(const std::string& path) {
    std::error_code error;
    fs::remove(path, error);
    return error;
}

// Not where a copied folder has a folder, or a file in the place of the folder: every later change would fail on it.
bool CanLieAt(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(fs::status(path, error)) || error == std::errc::no_such_file_or_directory;
}

}  // namespace

// The digest of the rest; then each file as "size path below the folder", a line break, and its content. A file to be
// removed has the size -1.
std::string Journal::Text() const {
    std::string text;
    for (const auto& [path, content] : m_unflushed)
        text += format("{} {}\n{}", content ? std::ssize(*content) : -1, path.substr(m_folder.size() + 1),
                       content.value_or(""));
    return Sha256Hex(text) + text;
}

std::optional<Journal::Changes> Journal::Parse(const std::string& text) const {
    if (text.size() < DigestSize || !text.starts_with(Sha256Hex(text.substr(DigestSize)))) return {};
    Changes changes;
    for (std::size_t place = DigestSize; place < text.size();) {
        const std::size_t blank = text.find(' ', place), lineEnd = text.find('\n', place);
        if (lineEnd == std::string::npos || blank > lineEnd) return {};
        const long long size = std::strtoll(text.c_str() + place, nullptr, 10);
        const std::string name = text.substr(blank + 1, lineEnd - blank - 1);
        if (!Files::StaysBelow(name)) return {};
        Content content;
        if (size >= 0) content = text.substr(lineEnd + 1, static_cast<std::size_t>(size));
        place = lineEnd + 1 + (content ? content->size() : 0);
        const std::string path = m_folder + "/" + name;
        if (CanLieAt(path))
            changes[path] = std::move(content);
        else
            LogWarning("{} isn't written: no file can lie there", path);
    }
    return changes;
}

void Journal::Open(const std::string& folder) {
    std::unique_lock lock(m_mutex);
    const std::shared_future<void> flusher = m_flusher;
    lock.unlock();
    if (flusher.valid()) flusher.wait();
    lock.lock();
    m_folder = folder;
    m_unflushed.clear();
    m_error.clear();
    std::error_code error;
    if (!fs::exists(Path(), error)) return;
    const std::optional<std::string> text = disk::Read(Path());
    std::optional<Changes> left = text ? Parse(*text) : std::nullopt;
    if (!left) {
        LogWarning("{} is damaged; the files stay as they are", Path());
        fs::remove_all(Path(), error);
        return;
    }
    m_unflushed = std::move(*left);
    Store(m_unflushed);
    lock.unlock();
    Settle();
}

std::error_code Journal::Commit(const Changes& changes) {
    const std::lock_guard lock(m_mutex);
    for (const auto& [path, content] : changes) m_unflushed[path] = content;
    return Store(changes);
}

std::error_code Journal::Store(const Changes& newest) {
    ++m_commits;
    std::string failed = Path();
    std::error_code error = disk::Replace(Path(), Text(), disk::Flush::Yes);
    for (const auto& [path, content] : m_error ? m_unflushed : newest) {
        if (error) break;
        failed = path;
        error = content ? disk::Replace(path, *content, disk::Flush::No) : RemoveFile(path);
    }
    if (error && !m_error) LogError("{} can't be written: {}", failed, error.message());
    if (!error && m_error) LogInfo("{} can be written again", m_folder);
    m_error = error;
    if (!error && !std::exchange(m_isFlushing, true))
        m_flusher = std::async(std::launch::async, [this] { FlushFiles(); });
    return error;
}

void Journal::FlushFiles() {
    std::unique_lock lock(m_mutex);
    while (!m_error) {
        const long long commits = m_commits;
        std::vector<std::string> paths;
        for (const auto& [path, content] : m_unflushed) paths.push_back(path);
        lock.unlock();
        std::error_code error;
        for (const std::string& path : paths)
            if (!error) error = disk::FlushFile(path);
        lock.lock();
        if (error) m_error = error;
        if (m_error || commits != m_commits) continue;
        RemoveFile(Path());
        m_unflushed.clear();
        break;
    }
    m_isFlushing = false;
}

void Journal::Settle() {
    std::unique_lock lock(m_mutex);
    if (m_error) Store({});
    const std::shared_future<void> flusher = m_flusher;
    lock.unlock();
    if (flusher.valid()) flusher.wait();
}

bool Journal::EraseBelow(Changes& changes, const std::string& path) {
    const std::string folder = path + "/";
    return std::erase_if(changes, [&](const auto& one) { return one.first == path || one.first.starts_with(folder); });
}

void Journal::Forget(const std::string& path) {
    const std::lock_guard lock(m_mutex);
    if (EraseBelow(m_unflushed, path)) Store({});
}

bool Journal::Holds(const std::string& path) const {
    const std::lock_guard lock(m_mutex);
    return m_unflushed.contains(path);
}

std::optional<Journal::Content> Journal::FindUnwritten(const std::string& path) const {
    const std::lock_guard lock(m_mutex);
    const auto found = m_error ? m_unflushed.find(path) : m_unflushed.end();
    if (found == m_unflushed.end()) return std::nullopt;
    return std::make_optional(found->second);
}

std::error_code Journal::Error() const {
    const std::lock_guard lock(m_mutex);
    return m_error;
}

}  // namespace engine
