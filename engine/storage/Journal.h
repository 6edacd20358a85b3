#pragma once

#include <future>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>

namespace engine {

// What makes Files::Together all or none, with a thread of its own: README.md tells how. What can't be written stays in
// memory and goes with the next change.
class Journal {
public:
    using Text = std::shared_future<std::string>;  // made by whoever first needs it, as a rule the writing thread
    using Content = std::optional<Text>;           // none: the file is removed
    using Changes = std::map<std::string, Content>;
    static Text Made(std::string_view text);

    void Open(const std::string& folder);  // finishes what was left there
    void Close();                          // forgets what could not be written
    void Commit(Changes changes);
    // Returns when all is on the disk, or why it can't get there.
    std::error_code Settle();
    // For a file or folder that is changed behind the journal's back.
    void Forget(const std::string& path);

    // What a file will hold once it is written; none when the disk is right.
    std::optional<Content> FindUnwritten(const std::string& path) const;
    std::error_code Error() const;

    static void EraseBelow(Changes& changes, const std::string& path);

private:
    std::string Path() const { return m_folder + "/Unfinished"; }
    std::string Write(const Changes& changes) const;
    std::optional<Changes> Parse(const std::string& text) const;
    void Work() noexcept;
    void Wait() const;
    std::error_code Store(const Changes& changes) const;

    mutable std::mutex m_mutex;
    std::string m_folder;
    Changes m_waiting, m_writing;
    std::error_code m_error;
    bool m_isWorking = false;
    std::shared_future<void> m_thread;  // last, so that it ends before the others go
};

}  // namespace engine
