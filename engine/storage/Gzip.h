#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Level 1 is quick, 9 packs tightest.
std::string Gzip(std::string_view bytes, int level = 6);
// None for bytes that are not whole gzip data, or that would unpack to more than the limit.
std::optional<std::string> Gunzip(std::string_view bytes, std::size_t limit);

}  // namespace engine
