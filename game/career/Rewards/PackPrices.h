#pragma once

#include <string>

namespace kickvane {

// What offers and the piggy bank cost, in coins; empty for what isn't sold.
std::string PackPriceOf(const std::string& storeId);

}  // namespace kickvane
