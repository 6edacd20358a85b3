#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Text.h"

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error, Fatal };

// "warning: " and so on; nothing for plain information.
const char* LogPrefix(LogLevel level);

// Names may come from others: with their control characters written out a line stays a line, and commands a terminal
// nothing.
std::string Visible(std::string_view text);

// One line to the log, made visible. It names the thing and the file it is about.
void Log(LogLevel level, std::string_view text);

template <typename... Args>
void LogDebug(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Debug, fmt::format(text, std::forward<Args>(args)...));
}
template <typename... Args>
void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Info, fmt::format(text, std::forward<Args>(args)...));
}
template <typename... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <typename... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}

// Where lines go besides the standard error stream; tests collect warnings here. An empty function takes it back.
using LogListener = std::function<void(LogLevel, const std::string&)>;
void SetLogListener(LogListener listener);
void SetLogEcho(bool toStandardError);

}  // namespace engine
