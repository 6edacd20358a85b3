#include "app/LogFile.h"

#include <fmt/chrono.h>

#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <utility>

#include "engine/storage/Files.h"

namespace {

// A fault that comes in every frame must not fill the disk.
constexpr std::size_t LargestFile = 4 << 20;

}  // namespace

LogFile::LogFile(std::string folder)
    : m_folder(std::move(folder)), m_printsAll(std::getenv("KICKVANE_LOG") != nullptr) {
    engine::SetLogEcho(false);
    engine::SetLogListener([this](engine::LogLevel level, const std::string& line) { Write(level, line); });
}

LogFile::~LogFile() { engine::SetLogListener({}); }

void LogFile::Write(engine::LogLevel level, std::string line) {
    line = engine::LogPrefix(level) + line + '\n';
    if (m_printsAll || level >= engine::LogLevel::Warning) std::fputs(line.c_str(), stderr);
    if (std::exchange(m_isWriting, true)) return;  // that the log itself can't be written
    const std::string path = m_folder + "/Log.txt";
    if (m_size == 0) engine::Files::Move(path, m_folder + "/Log-before.txt");
    line = fmt::format("{:%H:%M:%S} {}", fmt::localtime(std::time(nullptr)), line);
    engine::Files::Append(path, line);
    m_size = m_size > LargestFile ? 0 : m_size + line.size();
    m_isWriting = false;
}
