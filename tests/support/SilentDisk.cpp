#include "tests/support/SilentDisk.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cerrno>
#include <cstdarg>
#include <ctime>
#include <string>

static SilentDisk* s_current = nullptr;
static std::string s_name;
static int s_questions = 0, s_error = 0;

SilentDisk::SilentDisk(std::string_view name, int questions, int error) {
    s_name = name;
    s_questions = questions;
    s_error = error;
    s_current = this;
}
SilentDisk::~SilentDisk() { s_current = nullptr; }

static bool Answers(std::string_view name) {
    if (!s_current || name != s_name || s_questions == 0) return true;
    --s_questions;
    errno = s_error;
    return false;
}

// In place of the system's, for the whole program.
extern "C" int fstatat(int folder, const char* name, struct stat* about, int how) noexcept {
    return Answers(name) ? static_cast<int>(syscall(SYS_newfstatat, folder, name, about, how)) : -1;
}
extern "C" int openat(int folder, const char* name, int how, ...) {
    va_list more;
    va_start(more, how);
    const mode_t mode = how & O_CREAT ? va_arg(more, mode_t) : 0;
    va_end(more);
    return Answers(name) ? static_cast<int>(syscall(SYS_openat, folder, name, how, mode)) : -1;
}
extern "C" int nanosleep(const timespec* time, timespec* left) {
    if (!s_current) return static_cast<int>(syscall(SYS_nanosleep, time, left));
    s_current->slept += static_cast<double>(time->tv_sec) + 1e-9 * static_cast<double>(time->tv_nsec);
    return 0;
}
