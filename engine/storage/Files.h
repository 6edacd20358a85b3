#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace engine {

// Whole files. Paths are full paths as text; texts are written as they are, in UTF-8 without a mark at the start.
//
// A path below the data folder leads nowhere else, whatever lies there. See Disk.h.
class Files {
public:
    // Where the player's data lies, without "/" at the end. Made when it is first asked for; the XDG data folder unless
    // the host or a test has set another one.
    static const std::string& DataFolder();
    // Only its name: nothing is made or finished. Throws std::runtime_error when the user has no home.
    static std::string DefaultDataFolder();
    // Also finishes what a kill interrupted, see Together. Throws std::runtime_error when another game has the folder,
    // or when it can't be used.
    static void SetDataFolder(std::string folder);

    // For what is the player's alone, and never travels with his careers. It is the same wherever the game is started
    // from, so it follows no variable. Who sets another data folder has all in it.
    static std::string OwnFolder();
    static std::string ProgramFolder();  // where the running program lies
    // Where the player keeps his pictures. Who sets another data folder finds them there too.
    static std::string PicturesFolder();

    // Whether a name from outside, put behind a folder, leads to a place below it.
    static bool StaysBelow(std::string_view name);

    static bool Exists(const std::string& path);  // a file, not a folder
    static std::optional<std::string> Read(const std::string& path);
    // Size in bytes, 0 for a missing file.
    static long long Size(const std::string& path);
    static bool FolderExists(const std::string& path);
    static double ChangedAt(const std::string& path);  // in seconds since 1970, 0 when nothing is there
    static int OpenToRead(const std::string& path);    // a descriptor for the caller to close; -1 for a missing file

    // Temporary file, flush to disk, rename: a kill at any moment leaves the old or the new file whole. Makes the
    // folder when it is missing. A failure is logged with the file's name and leaves the old file untouched.
    static bool WriteAtomic(const std::string& path, std::string_view content);
    // The same without a log line, for callers with messages of their own.
    static std::error_code TryWriteAtomic(const std::string& path, std::string_view content);
    // For a text that takes long to make. Within a Together the thread that writes it makes it, or who reads it before.
    static void WriteLater(const std::string& path, std::function<std::string()> make);
    // Nothing happens when there is no such file.
    static void Copy(const std::string& from, const std::string& to);

    static bool MakeFolder(const std::string& folder);
    // These two work on the disk at once, for logs and the like, and know nothing of what a Together keeps.
    static std::error_code Append(const std::string& path, std::string_view text);
    static std::error_code Move(const std::string& from, const std::string& to);  // over what is there
    // A file, or a folder with all files in it. A missing one is no error.
    static bool Remove(const std::string& path);
    static std::error_code TryRemove(const std::string& path);
    static std::error_code TryRemoveEmptyFolder(const std::string& path);
    // Renames a damaged file so that nothing overwrites it ("Profiles" -> "Profiles.damaged-1"), logs a warning with
    // the reason, and returns the new path; empty when it could not be renamed.
    static std::string SetAside(const std::string& path, std::string_view reason);
    // Full paths of the files in a folder, sorted, leaving out temporary ones; none for a missing folder.
    static std::vector<std::string> List(const std::string& folder, bool withSubfolders = false);

    // While one lives, the files that this thread writes or removes below the data folder are kept in memory. At the
    // end of the outermost one they change together, and changed settings with them: after a kill or on a full disk
    // either all of them are new or none. That waits for the disk once, however many they are. What is kept is dropped
    // when an exception leaves the block. Read, Exists and Size know what is kept. Never hold one across a co_await.
    //   const Files::Together together;  player.Pay(price); shop.Give(thing);
    class Together {
    public:
        Together();
        ~Together();
        Together(const Together&) = delete;
        Together& operator=(const Together&) = delete;

    private:
        int m_exceptionsBefore;
    };
    // Makes one change of all Togethers that end while it lives, and doesn't wait for the disk; other writes do. Every
    // frame has one, so what a tap saves is stored whole.
    class Gathering {
    public:
        Gathering();
        ~Gathering();
        Gathering(const Gathering&) = delete;
        Gathering& operator=(const Gathering&) = delete;

    private:
        bool m_isOutermost;
    };
    // Why the last Together is not on the disk; none when it is. It is read from memory then, and the next one tries it
    // again.
    static std::error_code SaveError();
    // Waits until the folder is at rest, as before it is copied.
    static void Settle();
};

}  // namespace engine
