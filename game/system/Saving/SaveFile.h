#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/BackedFile.h"
#include "engine/storage/Json.h"

namespace kickvane {

// An enciphered JSON file with its copy; engine::BackedFile has the rule for damaged ones.
//   SaveFile file(SingleSaveProfilePaths::GetProfileFilePath("Contract.txt"));
//   file.Write(JsonSerializer::SerializeContract(contract));
class SaveFile {
public:
    using Found = engine::BackedFile::Found;
    explicit SaveFile(std::string path) : m_file(std::move(path)) {}

    // Hands the document over; what "take" raises makes the file count as damaged.
    Found Load(const std::function<void(const engine::Json&)>& take) const;
    std::optional<engine::Json> Read() const;
    // The document in what such a file holds. Raises an error for a damaged one.
    static engine::Json Decode(const std::string& stored);

    enum class End { LineFeed, Nothing };
    bool Write(const engine::Json& json, End end = End::LineFeed) const;
    bool WriteText(std::string_view text, End end = End::LineFeed) const;
    void Remove() const { m_file.Remove(); }
    // It was written once, and neither it nor its copy can be read any more. Load says the same, and tells him.
    bool IsLost() const;
    // How often any was written, and written or loaded.
    static int Writes();
    static int Changes();

private:
    engine::BackedFile m_file;
};

}  // namespace kickvane
