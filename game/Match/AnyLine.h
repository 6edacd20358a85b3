#pragma once

#include <string>

#include "engine/core/Random.h"

namespace kickvane {

// The key of one of a commentary line's wordings, which are numbered from 1.
inline std::string AnyLine(const char* key, int variants) {
    return key + std::to_string(engine::Random::Int(1, variants + 1));
}

}  // namespace kickvane
