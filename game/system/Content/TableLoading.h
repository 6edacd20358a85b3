#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace kickvane {

// The text of a data table, through the asset loader and with its retries; an address below "Resources/" is one that
// the game brings along. None when it can't be loaded; the log says why.
std::optional<std::string> LoadTableText(std::string_view address);

}  // namespace kickvane
