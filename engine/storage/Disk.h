#pragma once

#include <sys/types.h>

#include <optional>
#include <string>
#include <string_view>
#include <system_error>

// The system's calls behind Files and its journal. Nothing else uses them: they know nothing of what is kept in memory.
namespace engine::disk {

constexpr std::string_view TemporaryEnding = ".tmp";

std::optional<std::string> Read(const std::string& path);

enum class Flush { Yes, No };
// Through a temporary file, so that a kill leaves the old or the new one whole. Makes the folder when it is missing.
std::error_code Replace(const std::string& path, std::string_view content, Flush flush, mode_t mode = 0644);
// Waits until a file is on the disk. A missing one is no error.
std::error_code FlushFile(const std::string& path);

}  // namespace engine::disk
