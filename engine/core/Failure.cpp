#include "engine/core/Failure.h"

#include <map>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace engine {

std::string ClassName(const std::type_info& type) {
    // "N8kickvane9PlayerMNGE": the last name in it.
    const std::string_view name = type.name();
    std::string last(name);
    for (std::size_t at = 0; at < name.size();) {
        if (name[at] < '0' || name[at] > '9') {
            ++at;
            continue;
        }
        std::size_t length = 0;
        while (at < name.size() && name[at] >= '0' && name[at] <= '9') length = length * 10 + (name[at++] - '0');
        last = name.substr(at, length);
        at += length;
    }
    return last;
}

void ThrowAbsent(const std::type_info& type, std::string_view why) {
    throw AbsentError(format("there is no {}: {}", ClassName(type), why));
}

void LogFailure(std::string_view who) {
    std::string line;
    try {
        throw;
    } catch (const std::exception& error) {
        line = format("{}: {}", who, error.what());
    } catch (...) {
        line = format("{}: failed with an unknown error", who);
    }
    constexpr std::int64_t QuietFrames = 10;  // a physics step doesn't come in every frame
    static std::map<std::string, std::int64_t> lastFrames;
    const std::int64_t now = Clock::FrameNumber();
    std::erase_if(lastFrames, [now](const auto& last) { return now < last.second || now - last.second > QuietFrames; });
    if (lastFrames.insert_or_assign(line, now).second) Log(LogLevel::Error, line);
}

}  // namespace engine
