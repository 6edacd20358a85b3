#pragma once

#include <fstream>
#include <mutex>
#include <string>

#include "engine/core/Log.h"

// While it lives the whole log goes into "Log.txt" in a folder, and only warnings and errors to the terminal; all of it
// with KICKVANE_LOG in the environment. The log before it is kept as "Log-before.txt".
class LogFile {
public:
    explicit LogFile(std::string folder);
    ~LogFile();
    LogFile(const LogFile&) = delete;
    LogFile& operator=(const LogFile&) = delete;

    // Lines show dots in its place: players pass their logs on.
    void Hide(std::string secret);

private:
    void BeginFile();
    void Write(engine::LogLevel level, std::string line);

    std::string m_folder, m_secret;
    std::mutex m_secretMutex;  // other threads log too
    std::ofstream m_file;
    bool m_printsAll;
};
