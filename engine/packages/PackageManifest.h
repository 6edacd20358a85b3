#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// One downloaded file. It holds content files one behind the other.
struct PackageBundle {
    std::string name;  // a plain file name
    long long size = 0;
    std::string sha256;

    // Why the bytes, which begin with some to skip, are not what the manifest promised; empty when they are.
    std::string FaultOf(std::string_view bytes, long long skippedBytes) const;
};

struct PackageFile {
    std::string path;  // the full content address with ending
    int bundle = 0;
    long long offset = 0;
    long long storedSize = 0;
    long long size = 0;  // differs from storedSize when the file is packed with gzip
    std::string digest;  // of the stored bytes, see DigestOf
    bool isPacked = false;
};

// What one version of a package consists of. The version is the start of the manifest's own SHA-256, so a manifest that
// was cut or changed on its way does not match its version.
struct PackageManifest {
    std::string package;
    std::vector<PackageBundle> bundles;
    std::vector<PackageFile> files;

    std::string Write() const;
    // Refuses, with one sentence that says why: other versions, names that would leave the cache, and files that lie
    // outside their bundle.
    static std::optional<PackageManifest> Read(std::string_view text, std::string_view package,
                                               std::string_view version, std::string& error);

    static std::string VersionOf(std::string_view manifestText) { return DigestOf(manifestText); }
    static std::string DigestOf(std::string_view bytes);  // the start of their SHA-256
    // Names on the content server and in the cache.
    static std::string VersionFileName(std::string_view package);  // "GameResPackage.version": the current version
    static std::string FileName(std::string_view package, std::string_view version);
};

}  // namespace engine
