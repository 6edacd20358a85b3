#pragma once

#include <condition_variable>
#include <future>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>

namespace engine {

// What makes Files::Together all or none. The file "Unfinished" in the data folder holds every change that may not be
// on the disk yet; the next start repeats it, when this player's game wrote it. One thread writes that file first, then
// the files themselves, flushes them, and removes it. Each has a number, and "Finished" holds that of the last one that
// was done: a backup or a power cut may bring an old one back.
//
// Changes that can't be written stay in memory and are tried again with every later one, so the disk always holds a
// whole state, if an older one.
class Journal {
public:
    using Text = std::shared_future<std::string>;  // made by whoever first needs it, as a rule the writing thread
    using Content = std::optional<Text>;           // none: the file is removed
    using Changes = std::map<std::string, Content>;
    static Text Made(std::string_view text);

    // Forgets the folder and what it could not write, once the thread is at rest.
    void Close();
    // Finishes what was left in this one, if it is sealed with the key.
    void Open(const std::string& folder, const std::string& key);
    void Commit(const Changes& changes);
    // Returns when a kill loses nothing of what was committed, or with the reason why it can't be written.
    std::error_code Wait();
    // Returns when all is on the disk, or can't get there.
    void Settle();
    // For a file or folder that is changed behind the journal's back: the next start must not undo that.
    void Forget(const std::string& path);

    bool Holds(const std::string& path) const;
    // What a file will hold once it is written; none when the disk is right.
    std::optional<Content> FindUnwritten(const std::string& path) const;
    std::error_code Error() const;

    static bool EraseBelow(Changes& changes, const std::string& path);

private:
    std::string Path() const { return m_folder + "/Unfinished"; }
    std::string FinishedPath() const { return m_folder + "/Finished"; }
    long long LastFinished() const;
    std::string SealOf(std::string_view text) const;
    std::string Write(const Changes& changes) const;
    std::optional<Changes> Parse(const std::string& text) const;
    void Start();  // under the lock
    void Work() noexcept;
    std::error_code Store(const Changes& unflushed, const Changes& newest) const;
    std::error_code Finish(const Changes& written);

    mutable std::mutex m_mutex;
    std::condition_variable m_hasStored;
    std::string m_folder, m_key;
    Changes m_unwritten, m_unflushed;
    long long m_commits = 0, m_storedCommits = 0, m_number = 0;
    std::error_code m_error;
    bool m_isWorking = false;
    std::shared_future<void> m_thread;  // last, so that it ends before the others go
};

}  // namespace engine
