#pragma once

#include <functional>
#include <string>

namespace engine {

// Packs all files of a folder with their relative paths; the filter may leave some out. False after an error line.
bool ZipFolder(const std::string& folder, const std::string& zipFile,
               const std::function<bool(const std::string& relativePath)>& takes = {}, int level = 9);
// Unpacks over what is there. An entry that would land outside the folder refuses the whole archive.
bool UnzipInto(const std::string& zipFile, const std::string& folder);

}  // namespace engine
