#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/graphics/Pixels.h"

namespace engine {

// Pixels in memory: red, green, blue, alpha, a byte each, straight alpha, the top row first.
struct Picture {
    int width = 0, height = 0;
    Pixels pixels;

    Picture() = default;
    Picture(int width, int height);  // clear
    std::uint8_t* At(int x, int y) { return pixels.data() + (std::size_t(y) * width + x) * 4; }
    const std::uint8_t* At(int x, int y) const { return const_cast<Picture*>(this)->At(x, y); }

    // From the bytes of a PNG, WebP, JPEG or SVG file; none when they can't be read. An SVG is drawn `scale` times its
    // own size; others keep theirs.
    static std::optional<Picture> Decode(std::string_view bytes, float scale = 1);
    // Whether it would read these bytes as an SVG. A small one can take for ever, so only the game's own are drawn.
    static bool IsDrawing(std::string_view bytes) { return bytes.substr(0, 1024).contains("<svg"); }
    // From somebody else: only PNG, JPEG and WebP, and none with a longer side, which is seen before it is unpacked.
    static std::optional<Picture> DecodeForeign(std::string_view bytes, int longestSide);
    // How many pixels it would go through for that, some of them several times; 0 for a drawing.
    static std::uint64_t CountPixels(std::string_view bytes);

    std::string EncodePng() const;
    bool SavePng(const std::string& diskPath) const;
    Picture Resized(int newWidth, int newHeight) const;  // averages when it gets smaller
    Picture Cut(int x, int y, int cutWidth, int cutHeight) const;
};

}  // namespace engine
