#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Whole files by their full paths, for callers that want errors raised; a career's are SaveFiles. Operations that begin
// with Try answer false for any failure; the others raise std::system_error with the path and the system's reason.
// Texts are UTF-8 without a mark at the start; bytes that are no UTF-8 read as U+FFFD. The Async forms work on another
// thread and come back to the main thread.
class FileIOEntity {
public:
    bool IsFileExists(const std::string& path) const;
    bool IsDirectoryExists(const std::string& path) const;
    void EnsureDirectory(const std::string& folder) const;  // with those above it; an empty path is fine
    void EnsureParentDirectory(const std::string& path) const;
    void DeleteDirectory(const std::string& folder, bool recursive) const;  // a missing one is fine

    std::string ReadAllText(const std::string& path) const;
    bool TryReadAllText(const std::string& path, std::string& text) const;
    void WriteAllText(const std::string& path, std::string_view text, bool ensureParent = true) const;
    void AppendAllText(const std::string& path, std::string_view text, bool ensureParent = true) const;
    void WriteFile(const std::string& path, std::string_view text) const { WriteAllText(path, text); }
    std::string ReadAllBytes(const std::string& path) const;
    bool TryReadAllBytes(const std::string& path, std::string& bytes) const;
    void WriteAllBytes(const std::string& path, std::string_view bytes, bool ensureParent = true) const;

    // As the two above, which are just as safe: whatever happens meanwhile, the path holds the old or the new content
    // whole.
    void WriteAllBytesAtomic(const std::string& path, std::string_view bytes) const;
    void WriteAllTextAtomic(const std::string& path, std::string_view text, bool ensureParent = true) const;

    engine::Task<std::string> ReadAllBytesAsync(std::string path) const;
    engine::Task<std::string> ReadAllTextAsync(std::string path) const;
    engine::Task<std::pair<bool, std::string>> TryReadAllBytesAsync(std::string path) const;
    engine::Task<std::pair<bool, std::string>> TryReadAllTextAsync(std::string path) const;
    engine::Task<> WriteAllBytesAsync(std::string path, std::string bytes, bool ensureParent = true) const;
    engine::Task<> WriteAllTextAsync(std::string path, std::string text, bool ensureParent = true) const;
    engine::Task<> WriteAllBytesAtomicAsync(std::string path, std::string bytes) const;
    engine::Task<> WriteAllTextAtomicAsync(std::string path, std::string text, bool ensureParent = true) const;

    void DeleteFile(const std::string& path) const;  // a missing one is fine
    void MoveFile(const std::string& from, const std::string& to, bool overwrite) const;
    void CopyFile(const std::string& from, const std::string& to, bool overwrite) const;
    // Full paths of the files whose name matches a pattern with "*" and "?", sorted; none for a missing folder.
    std::vector<std::string> EnumerateFiles(const std::string& folder, std::string_view pattern, bool recursive) const;
    std::int64_t GetFileSize(const std::string& path) const;              // 0 for a missing file
    engine::DateTime GetLastWriteTimeUtc(const std::string& path) const;  // the start of year 1 for a missing file
};

class FileIOSystem {
public:
    static const FileIOEntity& Instance();
};

}  // namespace kickvane
