#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Somewhere that content files come from: a folder, or the packages that the game has fetched.
class ContentSource {
public:
    virtual ~ContentSource() = default;
    // Paths of all files, relative, with "/" and the file's ending.
    virtual std::vector<std::string> List() const = 0;
    virtual std::optional<std::string> Read(const std::string& path) const = 0;
    // Where the file lies on disk, for a message or to see whether it changed; empty when it is no file of its own.
    virtual std::string DiskPath(const std::string& path) const = 0;
};

// All content by its address ("Assets/ArtRes/Prefabs/Launch/UIRoot", with or without the file's ending). Sources
// mounted later are asked first.
class Content {
public:
    static void Mount(std::shared_ptr<ContentSource> source);
    static void MountFolder(const std::string& folder);
    static void Unmount(const ContentSource* source);
    static void UnmountAll();

    // The full path with ending that an address means; none when there is no such file. Two files that differ only in
    // their ending need it in the address, but for endings given here, which win: {".xml"}.
    static std::optional<std::string> Resolve(std::string_view address, std::vector<std::string> endings = {});
    static bool Has(std::string_view address) { return Resolve(address).has_value(); }
    static std::optional<std::string> Read(std::string_view address, std::vector<std::string> endings = {});
    // As it came with the game, whatever a server has sent since: of the first source that has it.
    static std::optional<std::string> ReadOriginal(std::string_view address);
    // Finds the file now; the call reads it, on any thread.
    static std::function<std::optional<std::string>()> Reader(std::string_view address,
                                                              std::vector<std::string> endings = {});
    static std::string DiskPath(std::string_view address);
    // One that turned out to be broken counts as missing until something is mounted: it would take as long each time.
    static void GiveUp(const std::string& path);
    // All full paths that start so, sorted.
    static std::vector<std::string> List(std::string_view start);
};

}  // namespace engine
