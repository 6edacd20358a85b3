#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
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
    Pixels bytes;

    static Channels All(Picture picture);
    static Channels Fewest(Picture picture);

    // How the packing tool stores pictures, in files that end with ".pixels": they read many times quicker than a PNG.
    std::string Pack() const;
    // From any picture file's bytes, silent. A vector drawing is drawn `scale` times its own size.
    static std::optional<Channels> Decode(std::string_view bytes, float scale = 1);
    // By address in Content, where packed ones come first; none, after an error line, when it can't be read.
    static std::optional<Channels> Load(std::string_view address, float scale = 1);
    static const std::vector<std::string>& FileEndings();

    // Multiplies the colours by alpha.
    void Premultiply();
    // Red, green, blue and alpha of a whole row.
    void CopyRow(int y, std::uint8_t* to) const;
};

}  // namespace engine
