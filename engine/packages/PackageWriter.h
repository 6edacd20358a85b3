#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

// Builds a package, as the content server gives it out:
//   PackageWriter writer("GameResPackage");
//   writer.Add("Assets/ArtRes/GameRes/data/Data_Packs.txt", text);
//   writer.Write("build/packages/GameResPackage");
class PackageWriter {
public:
    explicit PackageWriter(std::string package) : m_package(std::move(package)) {}

    // Files of one bundle are downloaded together, and again when one of them changes. Without a name a file joins
    // those of its folder.
    void Add(std::string path, std::string content, std::string bundle = "");

    // Writes what is not there yet and removes what the new version no longer uses; the version file comes last, so the
    // folder always holds a whole version. Equal content gives the same version. None comes back after an error line.
    std::optional<std::string> Write(const std::string& folder) const;

private:
    struct File {
        std::string path, content;
    };
    std::string m_package;
    std::map<std::string, std::vector<File>> m_bundles;
};

}  // namespace engine
