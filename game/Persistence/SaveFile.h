#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/Json.h"

namespace kickvane {

// An enciphered JSON file of the career, with the one rule for damaged ones: a file that can't be read is set aside
// under another name, never overwritten; then its copy with "_bkp" after the name is taken; then there is none, and the
// owner starts fresh.
//   SaveFile file(SingleSaveProfilePaths::GetProfileFilePath("Contract.txt"));
//   file.Write(JsonSerializer::SerializeContract(contract));
class SaveFile {
public:
    explicit SaveFile(std::string path) : m_path(std::move(path)) {}

    // None also for a missing or empty file.
    std::optional<engine::Json> Read() const;
    // The same for texts that are not plain JSON once deciphered: the check raises an error for a damaged one.
    std::optional<std::string> ReadText(void (*check)(const std::string&)) const;

    enum class Backup { None, Renew };  // Renew: the copy is written after the file itself
    enum class End { LineFeed, Nothing };
    bool Write(const engine::Json& json, Backup backup = Backup::None, End end = End::LineFeed) const;
    bool WriteText(std::string_view text, Backup backup = Backup::None, End end = End::LineFeed) const;

    const std::string& Path() const { return m_path; }
    std::string BackupPath() const { return m_path + "_bkp"; }

private:
    std::string m_path;
};

}  // namespace kickvane
