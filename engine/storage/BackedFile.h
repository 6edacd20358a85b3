#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A file with a copy beside it, and the one rule for damage: a missing, empty or damaged file comes back from its copy;
// what can't be read is set aside, never overwritten; and what is lost after all is noted, so that the player is told.
class BackedFile {
public:
    explicit BackedFile(std::string path, std::string_view copyEnding = "_bkp")
        : m_path(std::move(path)), m_copyPath(m_path + std::string(copyEnding)) {}

    enum class Found { Yes, Nothing, Lost };  // Nothing: neither was ever written
    // Hands the content over; what "take" raises makes it count as damaged, and it is called again with the copy's.
    // Only an AbsentError goes on to the caller.
    Found Load(const std::function<void(const std::string&)>& take) const;
    // Both in one Files::Together. False when the disk has refused, see Files::SaveError.
    bool Write(std::string_view content) const;
    void Remove() const;
    bool WasWritten() const;  // and not removed since
    // The files of a folder that "isOwn" takes by their names, in one Files::Together. Copies go with their file, and
    // so does what was set aside or replaced. When the folder has been set aside, a new one may begin.
    static void RemoveAll(const std::string& folder, const std::function<bool(std::string_view)>& isOwn);

    const std::string& Path() const { return m_path; }
    const std::string& CopyPath() const { return m_copyPath; }

    // Paths of the files that were lost and not yet told of. Who finds a loss in another way adds it.
    static std::vector<std::string>& Losses();

private:
    std::string m_path, m_copyPath;
};

}  // namespace engine
