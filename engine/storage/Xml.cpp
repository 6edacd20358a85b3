#include "engine/storage/Xml.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace engine {

bool ReadXml(pugi::xml_document& document, std::string_view text, std::string_view file, std::size_t largest) {
    if (text.size() > largest) {
        LogError("{}: it has more than {} bytes", file, largest);
        return false;
    }
    const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result) LogXmlFault(file, text, result.offset, result.description());
    return static_cast<bool>(result);
}

void LogXmlFault(std::string_view file, std::string_view text, std::ptrdiff_t offset, std::string_view fault) {
    const auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(text));
    LogError("{}:{}: {}", file, 1 + std::count(text.begin(), end, '\n'), fault);
}

}  // namespace engine
