/*
 * Gives callers file access by path, where a failed read, write, move or delete ends in a
 * std::system_error that carries the path. The Try readers differ: they report a missing file by
 * their result. Whole-file writes, copies included, end in WriteAllBytesAtomic, while appending
 * works on the file in place. Text is read as bytes first and then passed through AsText; on
 * writing, text and bytes are treated alike. The asynchronous methods run their synchronous
 * counterparts on a worker and hold their own copies of the arguments.
 */
#include "game/Persistence/FileIOSystem.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <system_error>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Waits.h"

namespace kickvane {
namespace {

namespace fs = std::filesystem;

[[noreturn]] void Fail(const std::string& path, std::error_code error) { throw std::system_error(error, path); }

// Drops a leading UTF-8 byte order mark, so the bytes EF BB BF 41 become "A". Pure ASCII is
// returned as it is; other text is decoded to code points and encoded again. The result can
// therefore differ from the bytes on disk, and whoever needs those must use ReadAllBytes.
std::string AsText(std::string bytes) {
    if (bytes.starts_with("\xEF\xBB\xBF")) bytes.erase(0, 3);
    // Without the cast, a platform with signed char would see 0xC3 as -61, which is below 0x80,
    // and take the text for ASCII.
    const bool plain = std::ranges::all_of(bytes, [](char c) { return static_cast<unsigned char>(c) < 0x80; });
    return plain ? bytes : engine::FromCodePoints(engine::CodePoints(bytes));
}

void Append(const std::string& path, std::string_view content) {
    // Streams don't promise to set errno. It is cleared so that no older error gets reported, and
    // EIO stands in when it is still 0 after a failure.
    errno = 0;
    std::ofstream file(path, std::ios::binary | std::ios::app);
    file.write(content.data(), static_cast<std::streamsize>(content.size()));
    // Closing writes out what is still buffered, so a full disk may show up only here. The test
    // has to come after it, and it also catches a failed opening or write.
    file.close();
    if (!file) Fail(path, {errno ? errno : EIO, std::generic_category()});
}

// The whole name must fit, with upper and lower case distinct: '*' stands for any run of
// characters, also none, and '?' for exactly one. For "a.txt" and "*.txt" the star is first tried
// as nothing, which fails at 'a'; then it swallows the 'a' and ".txt" fits.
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
// The overload with an error code is used so that a missing or unreachable path gives false
// instead of an exception.
bool FileIOEntity::IsDirectoryExists(const std::string& path) const {
    std::error_code error;
    return fs::is_directory(path, error);
}

// Creates missing folders along the whole path; one that exists already is no error. An empty name
// is let through because a bare file name such as "a.txt" has an empty parent.
void FileIOEntity::EnsureDirectory(const std::string& folder) const {
    std::error_code error;
    if (!folder.empty()) fs::create_directories(folder, error);
    if (error) Fail(folder, error);
}
void FileIOEntity::EnsureParentDirectory(const std::string& path) const {
    EnsureDirectory(fs::path(path).parent_path().string());
}
// A missing folder counts as deleted. Without recursive, a folder that still holds something is an
// error, since fs::remove takes only empty ones.
void FileIOEntity::DeleteDirectory(const std::string& folder, bool recursive) const {
    if (!IsDirectoryExists(folder)) return;
    std::error_code error;
    if (recursive)
        error = engine::Files::TryRemove(folder);
    else
        fs::remove(folder, error);
    if (error) Fail(folder, error);
}

std::string FileIOEntity::ReadAllBytes(const std::string& path) const {
    errno = 0;
    std::optional<std::string> content = engine::Files::Read(path);
    if (!content) Fail(path, {errno ? errno : EIO, std::generic_category()});
    return std::move(*content);
}
std::string FileIOEntity::ReadAllText(const std::string& path) const { return AsText(ReadAllBytes(path)); }
// On failure the output is emptied, so nothing of its former content is left. An empty file gives
// the same empty output; the result alone tells the two apart.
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
    // Without ensureParent a missing folder is reported before anything is written. With it, the
    // folder is left to engine::Files::TryWriteAtomic.
    if (!ensureParent && !IsDirectoryExists(fs::path(path).parent_path().string()))
        Fail(path, std::make_error_code(std::errc::no_such_file_or_directory));
    WriteAllBytesAtomic(path, bytes);
}
void FileIOEntity::WriteAllText(const std::string& path, std::string_view text, bool ensureParent) const {
    WriteAllBytes(path, text, ensureParent);
}
void FileIOEntity::AppendAllText(const std::string& path, std::string_view text, bool ensureParent) const {
    if (ensureParent) EnsureParentDirectory(path);
    Append(path, text);
}

void FileIOEntity::WriteAllBytesAtomic(const std::string& path, std::string_view bytes) const {
    if (const std::error_code error = engine::Files::TryWriteAtomic(path, bytes)) Fail(path, error);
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
// The flag and the content come back as a pair, because an output parameter of the caller would
// have to outlive the job on the worker.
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
    // Captured by value: the parameters end when this function returns, which may be before the
    // worker has run the job.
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
    if (const std::error_code error = engine::Files::TryRemove(path)) Fail(path, error);
}
// The target's folder is made first, as a rename creates none; it stays even if the move is then
// refused. A rename can't cross file systems, so such a move fails with an error that names the
// source.
void FileIOEntity::MoveFile(const std::string& from, const std::string& to, bool overwrite) const {
    EnsureParentDirectory(to);
    if (!overwrite && fs::exists(to)) Fail(to, std::make_error_code(std::errc::file_exists));
    std::error_code error;
    fs::rename(from, to, error);
    if (error) Fail(from, error);
}
void FileIOEntity::CopyFile(const std::string& from, const std::string& to, bool overwrite) const {
    if (!overwrite && fs::exists(to)) Fail(to, std::make_error_code(std::errc::file_exists));
    // The source is read completely into memory before the target is touched. If reading fails,
    // the exception leaves an existing target as it was.
    WriteAllBytesAtomic(to, ReadAllBytes(from));
}

// The pattern is held against the file name without its folders, so a recursive search for "*.txt"
// also finds "a/b.txt". An empty pattern fits no named file.
std::vector<std::string> FileIOEntity::EnumerateFiles(const std::string& folder, std::string_view pattern,
                                                      bool recursive) const {
    std::vector<std::string> paths = engine::Files::List(folder, recursive);
    std::erase_if(paths,
                  [&](const std::string& path) { return !Matches(fs::path(path).filename().string(), pattern); });
    return paths;
}
std::int64_t FileIOEntity::GetFileSize(const std::string& path) const { return engine::Files::Size(path); }
engine::DateTime FileIOEntity::GetLastWriteTimeUtc(const std::string& path) const {
    std::error_code error;
    const auto time = fs::last_write_time(path, error);
    if (error) return {};
    // The file clock may count from another moment than 1970, hence the conversion to the system
    // clock. The double keeps fractions of a second. A time that can't be read has already given a
    // default DateTime.
    const std::chrono::duration<double> sinceEpoch = fs::file_time_type::clock::to_sys(time).time_since_epoch();
    return engine::DateTime::FromUnixSeconds(sinceEpoch.count());
}

}  // namespace kickvane
