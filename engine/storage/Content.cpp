#include "engine/storage/Content.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <utility>

#include "engine/core/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

class FolderSource : public ContentSource {
public:
    explicit FolderSource(std::string folder) : m_folder(std::move(folder)) {}
    std::vector<std::string> List() const override {
        std::vector<std::string> paths;
        std::error_code error, unknown;
        constexpr auto Options = fs::directory_options::skip_permission_denied;
        for (fs::recursive_directory_iterator entry(m_folder, Options, error), end; !error && entry != end;
             entry.increment(error))
            if (entry->is_regular_file(unknown))
                paths.push_back(entry->path().lexically_relative(m_folder).generic_string());
        if (error) LogWarning("The folder {} can't be read whole: {}", m_folder, error.message());
        return paths;
    }
    std::optional<std::string> Read(const std::string& path) const override {
        std::ifstream file(DiskPath(path), std::ios::binary);
        if (!file) return {};
        std::error_code error;
        const auto size = fs::file_size(DiskPath(path), error);
        if (error) return {};
        std::string bytes;
        bytes.resize_and_overwrite(size, [&](char* room, std::size_t) {
            file.read(room, static_cast<std::streamsize>(size));
            return static_cast<std::size_t>(file.gcount());
        });
        return bytes;
    }
    std::string DiskPath(const std::string& path) const override { return m_folder + "/" + path; }

private:
    std::string m_folder;
};

struct Mounted {
    std::shared_ptr<ContentSource> source;
    std::vector<std::string> paths;
};
struct Index {
    std::vector<Mounted> mounted;
    std::map<std::string, std::shared_ptr<ContentSource>, std::less<>> files;    // full path -> source
    std::map<std::string, std::vector<std::string>, std::less<>> withoutEnding;  // "a/b" -> "a/b.xml", "a/b.png"
};
Index g_index;

std::string WithoutEnding(const std::string& path) {
    const std::size_t dot = path.rfind('.'), slash = path.rfind('/');
    return dot == std::string::npos || (slash != std::string::npos && dot < slash) ? path : path.substr(0, dot);
}

void Add(Mounted mounted) {
    for (const std::string& path : mounted.paths) {
        if (!g_index.files.contains(path)) g_index.withoutEnding[WithoutEnding(path)].push_back(path);
        g_index.files[path] = mounted.source;
    }
    g_index.mounted.push_back(std::move(mounted));
}

}  // namespace

void Content::Mount(std::shared_ptr<ContentSource> source) {
    std::vector<std::string> paths = source->List();
    Add({std::move(source), std::move(paths)});
}

void Content::MountFolder(const std::string& folder) { Mount(std::make_shared<FolderSource>(folder)); }
void Content::UnmountAll() { g_index = {}; }
void Content::Unmount(const ContentSource* source) {
    for (Mounted& other : std::exchange(g_index, {}).mounted)
        if (other.source.get() != source) Add(std::move(other));
}

std::optional<std::string> Content::Resolve(std::string_view address, std::vector<std::string> endings) {
    for (const std::string& ending : endings) {
        const std::string path = std::string(address) + ending;
        if (g_index.files.contains(path)) return path;
    }
    if (g_index.files.contains(address)) return std::string(address);
    const auto found = g_index.withoutEnding.find(address);
    if (found == g_index.withoutEnding.end() || found->second.empty()) return {};
    if (found->second.size() > 1 && endings.empty())
        LogWarning("the address {} means several files: {} and {}", address, found->second[0], found->second[1]);
    return endings.empty() || found->second.size() == 1 ? std::optional(found->second.front()) : std::nullopt;
}

std::optional<std::string> Content::Read(std::string_view address, std::vector<std::string> endings) {
    const std::optional<std::string> path = Resolve(address, std::move(endings));
    return path ? g_index.files.at(*path)->Read(*path) : std::nullopt;
}

std::optional<std::string> Content::ReadOriginal(std::string_view address) {
    const std::optional<std::string> path = Resolve(address);
    for (const Mounted& mounted : g_index.mounted)
        if (auto bytes = path ? mounted.source->Read(*path) : std::nullopt) return bytes;
    return {};
}

std::function<std::optional<std::string>()> Content::Reader(std::string_view address,
                                                            std::vector<std::string> endings) {
    const std::optional<std::string> path = Resolve(address, std::move(endings));
    if (!path) return [] { return std::optional<std::string>(); };
    return [source = g_index.files.at(*path), path = *path] { return source->Read(path); };
}

void Content::GiveUp(const std::string& path) {
    if (g_index.files.erase(path) > 0) std::erase(g_index.withoutEnding[WithoutEnding(path)], path);
}

std::string Content::DiskPath(std::string_view address) {
    const std::optional<std::string> path = Resolve(address);
    return path ? g_index.files.at(*path)->DiskPath(*path) : std::string();
}

std::vector<std::string> Content::List(std::string_view start) {
    std::vector<std::string> paths;
    for (auto at = g_index.files.lower_bound(start); at != g_index.files.end() && at->first.starts_with(start); ++at)
        paths.push_back(at->first);
    return paths;
}

}  // namespace engine
