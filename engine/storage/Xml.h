#pragma once

#include <cstddef>
#include <pugixml.hpp>
#include <string_view>

namespace engine {

// Content may come from a server, and a few bytes of XML take a hundred times as much memory. So a text that is many
// times larger than any there is counts as damaged. False after an error line.
bool ReadXml(pugi::xml_document& document, std::string_view text, std::string_view file,
             std::size_t largest = 256 << 10);

// An error line with the file and the line that a place in its text lies in.
void LogXmlFault(std::string_view file, std::string_view text, std::ptrdiff_t offset, std::string_view fault);

}  // namespace engine
