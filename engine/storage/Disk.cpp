#include "engine/storage/Disk.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>

namespace engine::disk {
namespace {

constexpr off_t LargestFile = 32 << 20;  // far above what the game writes: a larger one would only fill the memory

std::error_code LastError() { return {errno, std::generic_category()}; }

struct Descriptor {
    int number;
    explicit Descriptor(int opened) : number(opened) {}
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() {
        if (number >= 0) ::close(number);
    }
};

// Never what is there already, which may be a link to another file.
int MakeAnew(const std::string& path, mode_t mode) {
    const auto make = [&] { return ::open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, mode); };
    const int made = make();
    return made < 0 && errno == EEXIST && ::unlink(path.c_str()) == 0 ? make() : made;
}

std::error_code WriteWhole(const std::string& path, std::string_view content, Flush flush, mode_t mode) {
    const Descriptor file(MakeAnew(path, mode));
    if (file.number < 0 || ::fchmod(file.number, mode) != 0) return LastError();
    while (!content.empty()) {
        const ssize_t written = ::write(file.number, content.data(), content.size());
        if (written < 0 && errno != EINTR) return LastError();
        if (written > 0) content.remove_prefix(static_cast<std::size_t>(written));
    }
    return flush == Flush::No || ::fdatasync(file.number) == 0 ? std::error_code() : LastError();
}

}  // namespace

std::optional<std::string> Read(const std::string& path) {
    const Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
    struct stat about{};
    if (file.number < 0 || ::fstat(file.number, &about) != 0 || about.st_size > LargestFile) return {};
    std::string content;
    content.resize(static_cast<std::size_t>(about.st_size) + 1);  // one more, to see the end at once
    std::size_t size = 0;
    while (true) {
        const ssize_t got = ::read(file.number, content.data() + size, content.size() - size);
        if (got == 0) break;
        if (got < 0 && errno != EINTR) return {};
        if (got > 0) size += static_cast<std::size_t>(got);
        if (size == content.size()) content.resize(content.size() * 2);
    }
    content.resize(size);
    return content;
}

std::error_code Replace(const std::string& path, std::string_view content, Flush flush, mode_t mode) {
    std::error_code error;
    if (const auto folder = std::filesystem::path(path).parent_path(); !folder.empty())
        std::filesystem::create_directories(folder, error);
    if (error) return error;
    const std::string temporary = path + std::string(TemporaryEnding);
    error = WriteWhole(temporary, content, flush, mode);
    if (!error && ::rename(temporary.c_str(), path.c_str()) != 0) error = LastError();
    if (error) ::unlink(temporary.c_str());
    return error;
}

std::error_code FlushFile(const std::string& path) {
    const Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
    return file.number < 0 || ::fdatasync(file.number) == 0 ? std::error_code() : LastError();
}

}  // namespace engine::disk
