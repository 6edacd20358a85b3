#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/Json.h"

namespace kickvane {

// The text of a data table, through the asset loader and with its retries; an address below "Resources/" is one that
// the game brings along. None when it can't be loaded; the log says why.
std::optional<std::string> LoadTableText(std::string_view address);

// For those in JSON. A server may send any: no price and no gift is negative, and none comes near a million.
constexpr engine::JsonLimits TableLimits{.text = 5'000, .items = 1'000, .least = 0, .most = 1'000'000};

}  // namespace kickvane
