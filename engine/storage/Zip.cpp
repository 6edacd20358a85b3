#include "engine/storage/Zip.h"

#include <zip.h>

#include <cstdio>
#include <filesystem>
#include <memory>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

Archive Open(const std::string& path, int flags) {
    int error = 0;
    Archive archive(zip_open(path.c_str(), flags, &error), zip_discard);
    if (!archive) LogError("{} can't be opened as a zip archive (error {})", path, error);
    return archive;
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
    const std::string temporary = zipFile + ".tmp";
    if (!Files::MakeFolder(fs::path(zipFile).parent_path().string())) return false;
    Archive archive = Open(temporary, ZIP_CREATE | ZIP_TRUNCATE);
    if (!archive) return false;
    for (const std::string& path : Files::List(folder, true)) {
        const std::string name = fs::relative(path, folder).generic_string();
        if (path == zipFile || (takes && !takes(name))) continue;
        zip_source_t* source = zip_source_file(archive.get(), path.c_str(), 0, -1);
        const zip_int64_t place = source ? zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
        if (place < 0) {
            LogError("{} can't be added to {}: {}", path, zipFile, zip_strerror(archive.get()));
            zip_source_free(source);
            return false;
        }
        zip_set_file_compression(archive.get(), static_cast<zip_uint64_t>(place), ZIP_CM_DEFLATE,
                                 static_cast<zip_uint32_t>(level));
    }
    zip_t* finished = archive.release();
    if (zip_close(finished) != 0) {
        LogError("{} can't be written: {}", zipFile, zip_strerror(finished));
        zip_discard(finished);
        return false;
    }
    return std::rename(temporary.c_str(), zipFile.c_str()) == 0;
}

bool UnzipInto(const std::string& zipFile, const std::string& folder) {
    const Archive archive = Open(zipFile, ZIP_RDONLY);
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
