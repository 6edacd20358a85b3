#pragma once

#include <array>

#include "engine/core/Random.h"

namespace kickvane {

// One of what only looks different each time, and never the same twice running.
template <typename T, std::size_t Count>
const T& Another(const std::array<T, Count>& all) {
    static std::size_t last = 0;
    last = (last + static_cast<std::size_t>(engine::LooksRandom().Int(1, Count))) % Count;
    return all[last];
}

}  // namespace kickvane
