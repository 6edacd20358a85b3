#include "engine/packages/PackageWriter.h"

#include <algorithm>
#include <set>

#include "engine/core/Log.h"
#include "engine/packages/PackageManifest.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Gzip.h"

namespace engine {
namespace {

std::string FolderOf(const std::string& path) {
    const std::size_t slash = path.rfind('/');
    return slash == std::string::npos ? std::string() : path.substr(0, slash);
}

// Pictures and sounds hardly shrink; unpacked they are read without a detour.
constexpr double WorthPacking = 0.9;

}  // namespace

void PackageWriter::Add(std::string path, std::string content, std::string bundle) {
    if (bundle.empty()) bundle = FolderOf(path);
    m_bundles[bundle].push_back({std::move(path), std::move(content)});
}

std::optional<std::string> PackageWriter::Write(const std::string& folder) const {
    PackageManifest manifest;
    manifest.package = m_package;
    std::set<std::string> kept;
    const auto write = [&](const std::string& name, const std::string& content) {
        kept.insert(folder + "/" + name);
        return Files::Size(folder + "/" + name) == static_cast<long long>(content.size()) ||
               Files::WriteAtomic(folder + "/" + name, content);
    };

    for (const auto& [group, unsorted] : m_bundles) {
        std::vector<const File*> files;
        for (const File& file : unsorted) files.push_back(&file);
        std::ranges::sort(files, {}, &File::path);
        std::string bytes;
        for (const File* file : files) {
            const std::string packed = Gzip(file->content, 9);
            const bool isPacked =
                static_cast<double>(packed.size()) < static_cast<double>(file->content.size()) * WorthPacking;
            const std::string& stored = isPacked ? packed : file->content;
            PackageFile entry;
            entry.path = file->path;
            entry.bundle = static_cast<int>(manifest.bundles.size());
            entry.offset = static_cast<long long>(bytes.size());
            entry.storedSize = static_cast<long long>(stored.size());
            entry.size = static_cast<long long>(file->content.size());
            entry.digest = PackageManifest::DigestOf(stored);
            entry.isPacked = isPacked;
            manifest.files.push_back(std::move(entry));
            bytes += stored;
        }
        const std::string digest = Sha256Hex(bytes);
        manifest.bundles.push_back({digest.substr(0, 32) + ".bundle", static_cast<long long>(bytes.size()), digest});
        if (!write(manifest.bundles.back().name, bytes)) return {};
    }

    const std::string text = manifest.Write();
    const std::string version = PackageManifest::VersionOf(text);
    std::string error;
    if (!PackageManifest::Read(text, m_package, version, error)) {
        LogError("{}", error);
        return {};
    }
    if (!write(PackageManifest::FileName(m_package, version), text)) return {};
    const std::string versionFile = folder + "/" + PackageManifest::VersionFileName(m_package);
    if (!Files::WriteAtomic(versionFile, version)) return {};
    kept.insert(versionFile);
    for (const std::string& path : Files::List(folder))
        if (!kept.contains(path)) Files::Remove(path);
    return version;
}

}  // namespace engine
