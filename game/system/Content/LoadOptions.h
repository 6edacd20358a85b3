#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace kickvane {

// Told while a load goes on: its part from 0 to 1, the things loaded, and how many there are.
using Progression = std::function<void(float progress, float currentCount, float totalCount)>;

constexpr std::uint8_t MAX_RETRY_COUNT = 3;

//   Resource->LoadAssetAsync<Template>(address, {.groupId = 3})
struct LoadOptions {
    std::optional<int> groupId = {};  // counts the load for this group too, which can be unloaded as a whole
    std::string packageName = {};     // the current package without one
    std::uint32_t priority = 0;       // of waiting loads the highest goes first
    Progression progression = {};
    std::uint8_t maxRetryCount = MAX_RETRY_COUNT;
};

}  // namespace kickvane
