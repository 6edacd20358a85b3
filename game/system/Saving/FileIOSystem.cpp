#include "game/system/Saving/FileIOSystem.h"

#include <algorithm>
#include <system_error>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Waits.h"

namespace kickvane {
namespace {

[[noreturn]] void Fail(const std::string& path, std::error_code error) { throw std::system_error(error, path); }

std::string AsText(std::string bytes) {
    if (bytes.starts_with("\xEF\xBB\xBF")) bytes.erase(0, 3);
    const bool plain = std::ranges::all_of(bytes, [](char c) { return static_cast<unsigned char>(c) < 0x80; });
    return plain ? bytes : engine::FromCodePoints(engine::CodePoints(bytes));
}

std::string FolderOf(const std::string& path) { return path.substr(0, std::min(path.rfind('/'), path.size())); }

void Check(const std::string& path, std::error_code error) {
    if (error) Fail(path, error);
}

bool Matches(std::string_view name, std::string_view pattern) {
    if (pattern.empty()) return name.empty();
    if (pattern[0] == '*')
        return Matches(name, pattern.substr(1)) || (!name.empty() && Matches(name.substr(1), pattern));
    return !name.empty() && (pattern[0] == '?' || pattern[0] == name[0]) && Matches(name.substr(1), pattern.substr(1));
}

}  // namespace

const FileIOEntity& FileIOSystem::Instance() {
    static const FileIOEntity instance;
    return instance;
}

bool FileIOEntity::IsFileExists(const std::string& path) const { return engine::Files::Exists(path); }
bool FileIOEntity::IsDirectoryExists(const std::string& path) const { return engine::Files::FolderExists(path); }

void FileIOEntity::EnsureDirectory(const std::string& folder) const {
    if (!engine::Files::MakeFolder(folder)) Fail(folder, std::make_error_code(std::errc::not_a_directory));
}
void FileIOEntity::EnsureParentDirectory(const std::string& path) const { EnsureDirectory(FolderOf(path)); }
void FileIOEntity::DeleteDirectory(const std::string& folder, bool recursive) const {
    if (!IsDirectoryExists(folder)) return;
    Check(folder, recursive ? engine::Files::TryRemove(folder) : engine::Files::TryRemoveEmptyFolder(folder));
}

std::string FileIOEntity::ReadAllBytes(const std::string& path) const {
    errno = 0;
    std::optional<std::string> content = engine::Files::Read(path);
    if (!content) Fail(path, {errno ? errno : EIO, std::generic_category()});
    return std::move(*content);
}
std::string FileIOEntity::ReadAllText(const std::string& path) const { return AsText(ReadAllBytes(path)); }
bool FileIOEntity::TryReadAllBytes(const std::string& path, std::string& bytes) const {
    std::optional<std::string> content = engine::Files::Read(path);
    const bool exists = content.has_value();
    bytes = std::move(content).value_or("");
    return exists;
}
bool FileIOEntity::TryReadAllText(const std::string& path, std::string& text) const {
    const bool isThere = TryReadAllBytes(path, text);
    text = AsText(std::move(text));
    return isThere;
}

void FileIOEntity::WriteAllBytes(const std::string& path, std::string_view bytes, bool ensureParent) const {
    if (!ensureParent && !IsDirectoryExists(FolderOf(path)))
        Fail(path, std::make_error_code(std::errc::no_such_file_or_directory));
    WriteAllBytesAtomic(path, bytes);
}
void FileIOEntity::WriteAllText(const std::string& path, std::string_view text, bool ensureParent) const {
    WriteAllBytes(path, text, ensureParent);
}
void FileIOEntity::AppendAllText(const std::string& path, std::string_view text, bool ensureParent) const {
    if (!ensureParent && !IsDirectoryExists(FolderOf(path)))
        Fail(path, std::make_error_code(std::errc::no_such_file_or_directory));
    engine::Files::Settle();
    Check(path, engine::Files::Append(path, text));
}

void FileIOEntity::WriteAllBytesAtomic(const std::string& path, std::string_view bytes) const {
    Check(path, engine::Files::TryWriteAtomic(path, bytes));
}
void FileIOEntity::WriteAllTextAtomic(const std::string& path, std::string_view text, bool ensureParent) const {
    WriteAllBytes(path, text, ensureParent);
}

engine::Task<std::string> FileIOEntity::ReadAllBytesAsync(std::string path) const {
    return engine::OnWorker([this, path = std::move(path)] { return ReadAllBytes(path); });
}
engine::Task<std::string> FileIOEntity::ReadAllTextAsync(std::string path) const {
    return engine::OnWorker([this, path = std::move(path)] { return ReadAllText(path); });
}
engine::Task<std::pair<bool, std::string>> FileIOEntity::TryReadAllBytesAsync(std::string path) const {
    return engine::OnWorker([this, path = std::move(path)] {
        std::pair<bool, std::string> result;
        result.first = TryReadAllBytes(path, result.second);
        return result;
    });
}
engine::Task<std::pair<bool, std::string>> FileIOEntity::TryReadAllTextAsync(std::string path) const {
    return engine::OnWorker([this, path = std::move(path)] {
        std::pair<bool, std::string> result;
        result.first = TryReadAllText(path, result.second);
        return result;
    });
}
engine::Task<> FileIOEntity::WriteAllBytesAsync(std::string path, std::string bytes, bool ensureParent) const {
    return engine::OnWorker([=, this] { WriteAllBytes(path, bytes, ensureParent); });
}
engine::Task<> FileIOEntity::WriteAllTextAsync(std::string path, std::string text, bool ensureParent) const {
    return WriteAllBytesAsync(std::move(path), std::move(text), ensureParent);
}
engine::Task<> FileIOEntity::WriteAllBytesAtomicAsync(std::string path, std::string bytes) const {
    return engine::OnWorker([=, this] { WriteAllBytesAtomic(path, bytes); });
}
engine::Task<> FileIOEntity::WriteAllTextAtomicAsync(std::string path, std::string text, bool ensureParent) const {
    return engine::OnWorker([=, this] { WriteAllTextAtomic(path, text, ensureParent); });
}

void FileIOEntity::DeleteFile(const std::string& path) const {
    if (!IsFileExists(path)) return;
    Check(path, engine::Files::TryRemove(path));
}
void FileIOEntity::MoveFile(const std::string& from, const std::string& to, bool overwrite) const {
    if (!overwrite && IsFileExists(to)) Fail(to, std::make_error_code(std::errc::file_exists));
    EnsureParentDirectory(to);
    engine::Files::Settle();
    Check(from, engine::Files::Move(from, to));
}
void FileIOEntity::CopyFile(const std::string& from, const std::string& to, bool overwrite) const {
    if (!overwrite && IsFileExists(to)) Fail(to, std::make_error_code(std::errc::file_exists));
    WriteAllBytesAtomic(to, ReadAllBytes(from));
}

std::vector<std::string> FileIOEntity::EnumerateFiles(const std::string& folder, std::string_view pattern,
                                                      bool recursive) const {
    std::vector<std::string> paths = engine::Files::List(folder, recursive);
    std::erase_if(paths, [&](const std::string& path) { return !Matches(path.substr(path.rfind('/') + 1), pattern); });
    return paths;
}
std::int64_t FileIOEntity::GetFileSize(const std::string& path) const { return engine::Files::Size(path); }
engine::DateTime FileIOEntity::GetLastWriteTimeUtc(const std::string& path) const {
    const double seconds = engine::Files::ChangedAt(path);
    return seconds == 0 ? engine::DateTime() : engine::DateTime::FromUnixSeconds(seconds);
}

}  // namespace kickvane
