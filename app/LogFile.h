#pragma once

#include <cstddef>
#include <mutex>
#include <string>

#include "engine/core/Log.h"

// While it lives the whole log goes into "Log.txt" in a folder, and only warnings and errors to the terminal; all of it
// with KICKVANE_LOG in the environment. The log before it is kept as "Log-before.txt". It begins with the first line,
// when the data folder is open.
class LogFile {
public:
    explicit LogFile(std::string folder);
    ~LogFile();
    LogFile(const LogFile&) = delete;
    LogFile& operator=(const LogFile&) = delete;

    // Lines show dots in its place: players pass their logs on.
    void Hide(std::string secret);

private:
    void Write(engine::LogLevel level, std::string line);

    std::string m_folder, m_secret;
    std::mutex m_secretMutex;  // other threads log too
    std::size_t m_size = 0;    // of what this file has got; 0 before its first line
    bool m_printsAll, m_isWriting = false;
};
