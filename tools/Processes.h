#pragma once

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <span>
#include <system_error>

// Work for several processes, since each has only one world of the game.

// So many of T, all zero, that processes begun later write into for this one. It stays to the end of the program.
template <typename T>
std::span<T> SharedMemory(std::size_t count) {
    void* memory = ::mmap(nullptr, count * sizeof(T), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::system_error(errno, std::generic_category());
    return {static_cast<T*>(memory), count};
}

// Calls work(0), work(1) … each in a process of its own. False when one of them has failed.
bool InProcesses(std::size_t count, const auto& work) {
    for (std::size_t process = 0; process < count; ++process) {
        if (::fork() != 0) continue;
        work(process);
        std::_Exit(0);
    }
    bool failed = false;
    for (int status = 0; ::wait(&status) > 0;) failed |= status != 0;
    return !failed;
}
