#include "app/LogFile.h"

#include <fmt/chrono.h>

#include <cstdio>
#include <cstdlib>
#include <ctime>

namespace {

// A fault that comes in every frame must not fill the disk.
constexpr std::streamoff LargestFile = 4 << 20;

}  // namespace

LogFile::LogFile(std::string folder)
    : m_folder(std::move(folder)), m_printsAll(std::getenv("KICKVANE_LOG") != nullptr) {
    BeginFile();
    engine::SetLogEcho(false);
    engine::SetLogListener([this](engine::LogLevel level, const std::string& line) { Write(level, line); });
}

LogFile::~LogFile() { engine::SetLogListener({}); }

void LogFile::Hide(std::string secret) {
    const std::lock_guard lock(m_secretMutex);
    m_secret = std::move(secret);
}

void LogFile::BeginFile() {
    const std::string path = m_folder + "/Log.txt";
    std::rename(path.c_str(), (m_folder + "/Log-before.txt").c_str());
    std::remove(path.c_str());  // where it couldn't be renamed: it may be a link, to be written through
    m_file = std::ofstream(path);
}

void LogFile::Write(engine::LogLevel level, std::string line) {
    if (const std::lock_guard lock(m_secretMutex); !m_secret.empty())
        for (std::size_t at; (at = line.find(m_secret)) != std::string::npos;) line.replace(at, m_secret.size(), "...");
    line = engine::LogPrefix(level) + line + '\n';
    if (m_printsAll || level >= engine::LogLevel::Warning) std::fputs(line.c_str(), stderr);
    m_file << fmt::format("{:%H:%M:%S} ", fmt::localtime(std::time(nullptr))) << line << std::flush;
    if (m_file.tellp() > LargestFile) BeginFile();
}
