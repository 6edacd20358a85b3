#include "engine/packages/PackageManifest.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

namespace engine {
namespace {

constexpr int Format = 2;
constexpr std::size_t DigestLength = 16;
// Of a bundle or an unpacked file, and of all bundles: several times what there is. Ten are on their way at once.
constexpr long long LargestSize = 24 << 20, LargestPackage = 256 << 20;
constexpr std::size_t MostBundles = 256;  // all are open while the game runs

bool IsPlainName(std::string_view name) {
    return !name.empty() && !name.starts_with('.') && name.find_first_of("/\\") == std::string_view::npos &&
           name.find('\0') == std::string_view::npos;
}

std::string FaultOf(const PackageManifest& manifest) {
    if (manifest.bundles.size() > MostBundles) return "it has too many bundles";
    long long total = 0;
    for (const PackageBundle& bundle : manifest.bundles) {
        if (!IsPlainName(bundle.name)) return format("the name \"{}\" would leave the cache", bundle.name);
        if (bundle.size < 0 || bundle.size > LargestSize || bundle.sha256.size() != 64)
            return format("{} has no valid size or digest", bundle.name);
        total += bundle.size;
    }
    if (total > LargestPackage) return "its bundles would fill the disk";
    long long unpacked = 0;
    for (const PackageFile& file : manifest.files) {
        if (!Files::StaysBelow(file.path)) return format("the name \"{}\" would leave the cache", file.path);
        if (file.bundle < 0 || static_cast<std::size_t>(file.bundle) >= manifest.bundles.size())
            return format("{} lies in no bundle", file.path);
        const long long bundleSize = manifest.bundles[static_cast<std::size_t>(file.bundle)].size;
        if (file.offset < 0 || file.storedSize < 0 || file.size < 0 || file.size > LargestSize ||
            file.offset > bundleSize - file.storedSize)
            return format("{} lies outside its bundle", file.path);
        unpacked += std::max(file.size, file.storedSize);
    }
    // Many names for the same bytes would do it, and each is read.
    if (unpacked > LargestPackage) return "its files are too large together";
    return {};
}

}  // namespace

std::string PackageBundle::FaultOf(std::string_view bytes, long long skippedBytes) const {
    if (std::ssize(bytes) != size + skippedBytes)
        return format("{} has {} bytes instead of {}", name, bytes.size(), size + skippedBytes);
    if (Sha256Hex(bytes.substr(static_cast<std::size_t>(skippedBytes))) != sha256)
        return format("{} has another digest than its manifest says", name);
    return {};
}

std::string PackageManifest::Write() const {
    Json bundleList = Json::List(), fileList = Json::List();
    for (const PackageBundle& bundle : bundles)
        bundleList.Add(Json::List().Add(bundle.name).Add(bundle.size).Add(bundle.sha256));
    for (const PackageFile& file : files)
        fileList.Add(Json::List()
                         .Add(file.path)
                         .Add(file.bundle)
                         .Add(file.offset)
                         .Add(file.storedSize)
                         .Add(file.size)
                         .Add(file.digest)
                         .Add(file.isPacked));
    Json json;
    json.Set("format", Format).Set("package", package).Set("bundles", bundleList).Set("files", fileList);
    return ReplaceAll(json.WriteTyped(), "],[", "],\n[") + "\n";
}

std::optional<PackageManifest> PackageManifest::Read(std::string_view text, std::string_view package,
                                                     std::string_view version, std::string& error) {
    const auto refuse = [&](const std::string& reason) {
        error = format("The manifest of {} {} is refused: {}.", package, version, reason);
        return std::nullopt;
    };
    if (VersionOf(text) != version) return refuse("it is cut or changed, its digest does not match the version");
    const std::optional<Json> json = Json::Parse(text);
    if (!json || (*json)["format"].Int() != Format) return refuse("this game does not know its format");
    if ((*json)["package"].Text() != package) return refuse("it belongs to another package");

    PackageManifest manifest;
    manifest.package = package;
    try {
        for (const Json& row : (*json)["bundles"].Items())
            manifest.bundles.push_back({row[0].Text(), row[1].Long(), row[2].Text()});
        manifest.files.reserve(static_cast<std::size_t>((*json)["files"].Count()));
        for (const Json& row : (*json)["files"].Items())
            manifest.files.push_back({row[0].Text(), row[1].Int(), row[2].Long(), row[3].Long(), row[4].Long(),
                                      row[5].Text(), row[6].Flag()});
    } catch (const JsonError& error) {
        return refuse(error.what());
    }
    if (const std::string fault = FaultOf(manifest); !fault.empty()) return refuse(fault);
    return manifest;
}

std::string PackageManifest::DigestOf(std::string_view bytes) { return Sha256Hex(bytes).substr(0, DigestLength); }
std::string PackageManifest::VersionFileName(std::string_view package) { return format("{}.version", package); }
std::string PackageManifest::FileName(std::string_view package, std::string_view version) {
    return format("{}_{}.json", package, version);
}

}  // namespace engine
