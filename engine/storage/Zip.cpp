#include "engine/storage/Zip.h"

#include <zip.h>

#include <list>
#include <memory>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;
using Source = std::unique_ptr<zip_source_t, decltype(&zip_source_free)>;

// An archive in memory; a new one when the bytes are empty. They must outlive it.
Archive Open(const std::string& path, const Source& bytes, int flags) {
    zip_error_t error{};
    zip_source_keep(bytes.get());  // the archive frees it too
    Archive archive(zip_open_from_source(bytes.get(), flags, &error), zip_discard);
    if (archive) return archive;
    LogError("{} can't be opened as a zip archive ({})", path, zip_error_strerror(&error));
    zip_source_free(bytes.get());
    return archive;
}

std::string ReadAll(const Source& source) {
    zip_stat_t about;
    if (zip_source_stat(source.get(), &about) != 0 || zip_source_open(source.get()) != 0) return {};
    std::string bytes(about.size, '\0');
    const bool isWhole =
        zip_source_read(source.get(), bytes.data(), about.size) == static_cast<zip_int64_t>(about.size);
    zip_source_close(source.get());
    return isWhole ? bytes : std::string();
}

bool Unpack(zip_t* archive, zip_uint64_t place, const std::string& path) {
    constexpr zip_uint64_t Largest = 32 << 20;  // as of any file of the player's data
    zip_stat_t about;
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> entry(zip_fopen_index(archive, place, 0), zip_fclose);
    if (!entry || zip_stat_index(archive, place, 0, &about) != 0 || about.size > Largest) return false;
    std::string content;
    char part[1 << 16];
    zip_int64_t got = 0;
    while (content.size() <= about.size && (got = zip_fread(entry.get(), part, sizeof part)) > 0)
        content.append(part, static_cast<std::size_t>(got));
    return got == 0 && content.size() == about.size && Files::WriteAtomic(path, content);
}

}  // namespace

bool ZipFolder(const std::string& folder, const std::string& zipFile,
               const std::function<bool(const std::string&)>& takes, int level) {
    std::list<std::string> contents;
    const Source packed(zip_source_buffer_create(nullptr, 0, 0, nullptr), zip_source_free);
    Archive archive = Open(zipFile, packed, ZIP_CREATE | ZIP_TRUNCATE);
    if (!archive) return false;
    for (const std::string& path : Files::List(folder, true)) {
        const std::string name = path.substr(folder.size() + 1);
        if (path == zipFile || (takes && !takes(name))) continue;
        const std::string& content = contents.emplace_back(Files::Read(path).value_or(""));
        zip_source_t* source = zip_source_buffer(archive.get(), content.data(), content.size(), 0);
        const zip_int64_t place = source ? zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
        if (place < 0) {
            LogError("{} can't be added to {}: {}", path, zipFile, zip_strerror(archive.get()));
            zip_source_free(source);
            return false;
        }
        zip_set_file_compression(archive.get(), static_cast<zip_uint64_t>(place), ZIP_CM_DEFLATE,
                                 static_cast<zip_uint32_t>(level));
    }
    zip_t* whole = archive.release();
    if (zip_close(whole) != 0) {  // else it is gone
        LogError("{} can't be written: {}", zipFile, zip_strerror(whole));
        zip_discard(whole);
        return false;
    }
    return Files::WriteAtomic(zipFile, ReadAll(packed));
}

bool UnzipInto(const std::string& zipFile, const std::string& folder) {
    const std::string bytes = Files::Read(zipFile).value_or("");
    const Source source(zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr), zip_source_free);
    const Archive archive = Open(zipFile, source, ZIP_RDONLY);
    if (!archive) return false;
    const auto count = static_cast<zip_uint64_t>(zip_get_num_entries(archive.get(), 0));
    const auto name = [&](zip_uint64_t place) { return std::string(zip_get_name(archive.get(), place, 0)); };
    for (zip_uint64_t i = 0; i < count; ++i)
        if (const std::string entry = name(i); !Files::StaysBelow(entry.substr(0, entry.find_last_not_of('/') + 1))) {
            LogError("{} is refused: its entry \"{}\" leaves the folder", zipFile, name(i));
            return false;
        }
    for (zip_uint64_t i = 0; i < count; ++i) {
        const std::string path = folder + "/" + name(i);
        if (path.ends_with('/') ? Files::MakeFolder(path) : Unpack(archive.get(), i, path)) continue;
        LogError("{} is damaged at its entry \"{}\"", zipFile, name(i));
        return false;
    }
    return true;
}

}  // namespace engine
