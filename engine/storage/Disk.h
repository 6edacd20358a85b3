#pragma once

#include <sys/stat.h>

#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

// The system's calls behind Files and its journal. Others only use Patience, and leave the data folder at the very end:
// the rest knows nothing of what is kept in memory.
//
// Whoever sends a folder of careers may put anything into it. So the data folder is opened once, and all that lies
// below its path is reached through it: the system refuses to leave it, and follows no link in it. A file is a regular
// one; whatever else is found in its place is never opened for long, written, or removed. Other paths are the system's
// own.
namespace engine::disk {

// A disk on the network may be silent for a moment, and must not pass for an empty one: a new career would take the
// place of his own. While one of these lives, its thread asks such a disk again for some seconds. If it stays silent,
// nothing in the data folder is found or written until it is entered again, and the game ends with its next frame.
class Patience {
public:
    Patience();
    ~Patience();
    Patience(const Patience&) = delete;
    Patience& operator=(const Patience&) = delete;
};
// Throws std::runtime_error when it has stayed silent, or was given up.
void RequireAnswers();
// Another computer has the careers now: this one reads and writes nothing there any more, and the game ends.
void GiveUp();

constexpr std::string_view TemporaryEnding = ".tmp";
// The list of what was written in the data folder, see BackedFile. By this name, and the empty line that it begins
// with, the game knows a folder as its own.
constexpr const char* OwnList = "/Written";
// That of a folder in it lies beside the folder, with this behind its name.
constexpr std::string_view ListEnding = ".written";

// Makes and opens the folder. It is the player's alone: it belongs to no other user, who can't look into it either, and
// no second game gets it, on this or another computer, which would save its old state over the newer one. It may be a
// link to another disk: there the game keeps to a folder of the same name. Throws std::runtime_error where it must not
// begin, as where his careers can't be reached.
void EnterDataFolder(const std::string& path);
// From now on nothing there can be reached.
void LeaveDataFolder();
// What root brings back from a backup may be closed to the player. Throws std::runtime_error, naming it, before it
// passes for damaged or missing and a new one takes its place.
void RequireRights(const std::string& folder);
bool IsInDataFolder(const std::string& path);

// All zero when nothing is there.
struct stat About(const std::string& path);
// Whether a file or folder, S_IFREG or S_IFDIR, is there. So it is while the disk doesn't say that it isn't.
bool MayBe(const std::string& path, mode_t kind);
std::optional<std::string> Read(const std::string& path);
int OpenToRead(const std::string& path);  // a descriptor, -1 when there is no such file
struct Entry {
    std::string name;
    mode_t kind;  // S_IFREG, S_IFDIR or another
};
std::vector<Entry> Entries(const std::string& folder);

// --- These move aside what isn't the file or folder that belongs to the path.

enum class Flush { Yes, No };
// Through a temporary file, so that a kill leaves the old or the new one whole. Makes the folder when it is missing.
std::error_code Replace(const std::string& path, std::string_view content, Flush flush, mode_t mode = 0644);
std::error_code Append(const std::string& path, std::string_view content);
std::error_code MakeFolder(const std::string& path);

// These wait for the disk. A flushed file stays, and so does its name. But not every disk keeps the order of changes:
// after a power cut a file may be back that was removed, or renamed after its flush, until its folder is flushed too.
// A missing one is no error.
std::error_code FlushFile(const std::string& path);
std::error_code FlushFolder(const std::string& path);
std::error_code Rename(const std::string& from, const std::string& to);
// A file, or a folder with all files in it. A missing one is no error.
std::error_code Remove(const std::string& path);
std::error_code RemoveEmptyFolder(const std::string& path);
// Renames what is damaged or in the way, so that nothing overwrites it ("Profiles" -> "Profiles.damaged-1"), and logs
// it with the reason. The new path is empty when it could not be renamed.
std::string SetAside(const std::string& path, std::string_view reason);

}  // namespace engine::disk
