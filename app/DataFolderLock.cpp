#include "app/DataFolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <stdexcept>

namespace fs = std::filesystem;

// A folder that can't be made or locked doesn't keep the game from starting: it tells the player when a save fails.
DataFolderLock::DataFolderLock(const std::string& folder) {
    std::error_code ignored;
    fs::create_directories(folder, ignored);
    fs::permissions(folder, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, ignored);
    m_descriptor = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (m_descriptor < 0 || ::flock(m_descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    ::close(m_descriptor);
    throw std::runtime_error("it is running already, with the careers in " + folder);
}

DataFolderLock::~DataFolderLock() {
    if (m_descriptor >= 0) ::close(m_descriptor);
}
