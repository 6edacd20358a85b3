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
    const std::lock_guard lock(g_mutex);
    if (g_echo) std::fprintf(stderr, "%s%.*s\n", LogPrefix(level), static_cast<int>(text.size()), text.data());
    if (g_listener) {
        const auto listener = g_listener;
        listener(level, std::string(text));
    }
}

void SetLogListener(LogListener listener) {
    const std::lock_guard lock(g_mutex);
    g_listener = std::move(listener);
}

void SetLogEcho(bool toStandardError) { g_echo = toStandardError; }

}  // namespace engine
