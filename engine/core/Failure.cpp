#include "engine/core/Failure.h"

#include <stdexcept>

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
    throw std::logic_error(format("there is no {}: {}", ClassName(type), why));
}

}  // namespace engine
