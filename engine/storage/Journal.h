#pragma once

#include <future>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <system_error>

namespace engine {

// What makes Files::Together all or none. The file "Unfinished" in the data folder holds every change that may not be
// on the disk yet. It is the only one that the caller waits for: the files themselves are flushed on a thread of their
// own, which then removes it. The next start repeats what it still holds.
//
// Changes that can't be written stay in memory and are tried again with every later one, so the disk always holds a
// whole state, if an older one.
class Journal {
public:
    using Content = std::optional<std::string>;  // none: the file is removed
    using Changes = std::map<std::string, Content>;

    // Forgets the folder before, and finishes what was left in this one.
    void Open(const std::string& folder);
    std::error_code Commit(const Changes& changes);
    // Returns when all is on the disk, or can't get there.
    void Settle();
    // For a file or folder that is changed behind the journal's back: the next start must not undo that.
    void Forget(const std::string& path);

    bool Holds(const std::string& path) const;
    // What a file would hold if it could be written; none when the disk is right.
    std::optional<Content> FindUnwritten(const std::string& path) const;
    std::error_code Error() const;

    static bool EraseBelow(Changes& changes, const std::string& path);

private:
    std::string Path() const { return m_folder + "/Unfinished"; }
    std::string Text() const;
    std::optional<Changes> Parse(const std::string& text) const;
    std::error_code Store(const Changes& newest);
    void FlushFiles();

    mutable std::mutex m_mutex;
    std::string m_folder;
    Changes m_unflushed;
    long long m_commits = 0;
    std::error_code m_error;
    bool m_isFlushing = false;
    std::shared_future<void> m_flusher;  // last, so that its thread ends before the others go
};

}  // namespace engine
