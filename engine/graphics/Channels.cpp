#include "engine/graphics/Channels.h"

#include <bit>
#include <cstring>
#include <utility>

namespace engine {

Channels Channels::All(Picture picture) {
    return {.width = picture.width, .height = picture.height, .bytes = std::move(picture.pixels)};
}

Channels Channels::Fewest(Picture picture) {
    // A byte for each channel: the bits that are set somewhere, clear somewhere, and unlike those of the channel
    // that lies 1, 2 and 3 further on.
    std::uint32_t set = 0, clear = 0;
    std::array<std::uint32_t, 3> unlike{};
    const std::size_t pixels = picture.pixels.size() / 4;
    const std::uint8_t* const all = picture.pixels.data();
    for (std::size_t i = 0; i < pixels; ++i) {
        std::uint32_t pixel = 0;
        std::memcpy(&pixel, all + i * 4, 4);
        set |= pixel;
        clear |= ~pixel;
        unlike[0] |= pixel ^ (pixel >> 8);
        unlike[1] |= pixel ^ (pixel >> 16);
        unlike[2] |= pixel ^ (pixel >> 24);
    }
    static_assert(std::endian::native == std::endian::little);
    const auto isNever = [](std::uint32_t bits, std::size_t channel) { return (bits >> (channel * 8) & 255) == 0; };

    Channels result{.width = picture.width, .height = picture.height};
    std::vector<std::size_t> kept;
    for (std::size_t channel = 0; channel < 4; ++channel) {
        std::size_t twin = 0;
        while (twin < channel && !isNever(unlike[channel - twin - 1], twin)) ++twin;
        if (isNever(set, channel)) {
            result.from[channel] = Empty;
        } else if (isNever(clear, channel)) {
            result.from[channel] = Full;
        } else if (twin < channel) {
            result.from[channel] = result.from[twin];
        } else {
            result.from[channel] = static_cast<int>(kept.size());
            kept.push_back(channel);
        }
    }
    if (kept.empty() || kept.size() > 2) return All(std::move(picture));  // chips keep three channels as four

    const std::size_t count = kept.size();
    result.count = static_cast<int>(count);
    result.bytes.resize(pixels * count);
    for (std::size_t place = 0; place < count; ++place) {
        const std::uint8_t* source = all + kept[place];
        std::uint8_t* target = result.bytes.data() + place;
        for (std::size_t i = 0; i < pixels; ++i) target[i * count] = source[i * 4];
    }
    return result;
}

}  // namespace engine
