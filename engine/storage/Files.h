#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace engine {

// Whole files. Paths are full paths as text; texts are written as they are, in UTF-8 without a mark at the start.
class Files {
public:
    // Where the player's data lies, without "/" at the end. Made when it is first asked for; the XDG data folder unless
    // the host or a test has set another one.
    static const std::string& DataFolder();
    // Also finishes what a kill interrupted, see Together.
    static void SetDataFolder(std::string folder);

    // Where the player keeps his pictures. Who sets another data folder finds them there too.
    static std::string PicturesFolder();

    static bool Exists(const std::string& path);  // a file, not a folder
    static std::optional<std::string> Read(const std::string& path);
    // Size in bytes, 0 for a missing file.
    static long long Size(const std::string& path);

    // Temporary file, flush to disk, rename: a kill at any moment leaves the old or the new file whole. Makes the
    // folder when it is missing. A failure is logged with the file's name and leaves the old file untouched.
    static bool WriteAtomic(const std::string& path, std::string_view content);
    // For the second copy of a file that was just written: quicker, because it does not wait for the disk. A kill still
    // leaves it whole; only a power cut may lose it, and then the first one is there.
    static bool WriteCopy(const std::string& path, std::string_view content);
    // The same without a log line, for callers with messages of their own. Only the owner may read a private file.
    enum class Access { Normal, Private };
    static std::error_code TryWriteAtomic(const std::string& path, std::string_view content,
                                          Access access = Access::Normal);

    static bool MakeFolder(const std::string& folder);
    // A file, or a folder with all that it holds. A missing one is no error.
    static bool Remove(const std::string& path);
    // Renames a damaged file so that nothing overwrites it ("Profiles" -> "Profiles.damaged-1"), logs a warning with
    // the reason, and returns the new path; empty when it could not be renamed.
    static std::string SetAside(const std::string& path, std::string_view reason);
    // Full paths of the files in a folder, sorted, leaving out temporary ones; none for a missing folder.
    static std::vector<std::string> List(const std::string& folder, bool withSubfolders = false);

    // While one lives, what this thread writes below the data folder is kept in memory. At its end all files change
    // together: after a kill at any moment either all of them are new or none. Read and Exists know what is kept.
    //   const Files::Together together;  player.Pay(price); shop.Give(thing);
    class Together {
    public:
        Together();
        ~Together();
        Together(const Together&) = delete;
        Together& operator=(const Together&) = delete;
    };
};

}  // namespace engine
