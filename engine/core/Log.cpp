#include "engine/core/Log.h"

#include <cstdio>
#include <mutex>

namespace engine {
namespace {

// Worker threads log too, so the listener is guarded; recursive, because a listener may log itself.
std::recursive_mutex g_mutex;
LogListener g_listener;
bool g_echo = true;

}  // namespace

std::string Visible(std::string_view text) {
    std::string visible;
    for (const char32_t sign : CodePoints(text))
        if (sign == '\n')
            visible += "\\n";
        else if (sign < 0x20 || (sign >= 0x7F && sign < 0xA0))
            visible += fmt::format("\\x{:02X}", static_cast<unsigned>(sign));
        else
            visible += FromCodePoints({&sign, 1});
    return visible;
}

const char* LogPrefix(LogLevel level) {
    switch (level) {
        case LogLevel::Debug:
            return "debug: ";
        case LogLevel::Info:
            return "";
        case LogLevel::Warning:
            return "warning: ";
        case LogLevel::Error:
            return "error: ";
        case LogLevel::Fatal:
            return "fatal: ";
    }
    return "";
}

void Log(LogLevel level, std::string_view text) {
    constexpr int Longest = 4000;  // a damaged file's text may be part of the reason
    const std::string line = Visible(TextStart(text, Longest));
    const std::lock_guard lock(g_mutex);
    if (g_echo) std::fprintf(stderr, "%s%s\n", LogPrefix(level), line.c_str());
    if (g_listener) {
        const auto listener = g_listener;
        listener(level, line);
    }
}

void SetLogListener(LogListener listener) {
    const std::lock_guard lock(g_mutex);
    g_listener = std::move(listener);
}

void SetLogEcho(bool toStandardError) { g_echo = toStandardError; }

}  // namespace engine
