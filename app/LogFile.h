#pragma once

#include <cstddef>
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

private:
    void Write(engine::LogLevel level, std::string line);

    std::string m_folder;
    std::size_t m_size = 0;  // of what this file has got; 0 before its first line
    bool m_printsAll, m_isWriting = false;
};
