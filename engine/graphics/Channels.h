#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/graphics/Picture.h"

namespace engine {

// A picture without the channels that tell nothing: those that are empty or full all over, or the same as another.
// Masks and grey pictures take a half or a quarter of the room, and lose nothing.
struct Channels {
    static constexpr int Empty = 4, Full = 5;

    int width = 0, height = 0;
    int count = 4;                        // bytes a pixel: 1, 2 or 4
    std::array<int, 4> from{0, 1, 2, 3};  // which of them red, green, blue and alpha are; or Empty, or Full
    std::vector<std::uint8_t> bytes;

    static Channels All(Picture picture);
    static Channels Fewest(Picture picture);
};

}  // namespace engine
