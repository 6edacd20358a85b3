#pragma once

#include <cerrno>
#include <limits>
#include <string_view>

// A disk that doesn't answer so many questions about a name. Who waits for it sleeps no real time.
class SilentDisk {
public:
    explicit SilentDisk(std::string_view name, int questions = std::numeric_limits<int>::max(), int error = EHOSTDOWN);
    ~SilentDisk();
    SilentDisk(const SilentDisk&) = delete;
    SilentDisk& operator=(const SilentDisk&) = delete;

    double slept = 0;
};
