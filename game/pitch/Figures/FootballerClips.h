#pragma once

#include <string_view>

#include "engine/figures/Clip.h"

namespace kickvane {

// All clips of the footballers of plays, by name.
class FootballerClips {
public:
    // None, after an error line, when there is no such clip.
    static const engine::Clip* Find(std::string_view name, const engine::Skeleton& skeleton);
};

}  // namespace kickvane
