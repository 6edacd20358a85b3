#pragma once

#include <sys/stat.h>

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

// The system's calls behind Files and its journal; the rest of the game uses Files, which knows what waits in memory.
//
// The data folder is opened once, and all that lies below its path is reached through it: the system refuses to leave
// it, and follows no link in it. Other paths are the system's own.
namespace engine::disk {

constexpr std::string_view TemporaryEnding = ".tmp";

// Makes, opens and locks the folder, which may be a link to another one. Throws a Refusal where it can't be used.
void EnterDataFolder(const std::string& path);
void LeaveDataFolder();  // nothing there can be reached any more
bool IsInDataFolder(const std::string& path);
// What is there and can't be read must not pass for missing: a new career would take its place. So from then on nothing
// in the data folder is written, and this throws the Refusal, with which the game ends.
void RequireReadable();

// Names the path, what is wrong with it, and the remedy.
struct Refusal : std::runtime_error {
    Refusal(const std::string& path, std::error_code error);
};

struct stat About(const std::string& path);  // all zero when nothing is there
std::optional<std::string> Read(const std::string& path);
int OpenToRead(const std::string& path);  // a descriptor, -1 when there is no such file
struct Entry {
    std::string name;
    bool isFile, isFolder;
};
std::vector<Entry> Entries(const std::string& folder);

enum class Flush { Yes, No };
// Through a temporary file, so that a kill leaves the old or the new one whole. Makes the folder when it is missing.
std::error_code Replace(const std::string& path, std::string_view content, Flush flush, mode_t mode = 0644);
std::error_code Append(const std::string& path, std::string_view content);
std::error_code MakeFolder(const std::string& path, mode_t mode = 0777);
std::error_code Rename(const std::string& from, const std::string& to);
// Waits until a file's content, or the names in a folder, are on the disk. A missing one is no error, here and below.
std::error_code FlushToDisk(const std::string& path);
std::error_code RemoveFile(const std::string& path);
std::error_code RemoveEmptyFolder(const std::string& path);
std::error_code RemoveAll(const std::string& path);  // with all that lies in it

}  // namespace engine::disk
