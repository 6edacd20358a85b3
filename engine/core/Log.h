#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Text.h"

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error, Fatal };

// "warning: " and so on; nothing for plain information.
const char* LogPrefix(LogLevel level);

// One line to the log. It names the thing and the file it is about; control characters in their names are written out.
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
