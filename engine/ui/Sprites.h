#pragma once

#include <string_view>

#include "engine/graphics/Atlas.h"

namespace engine {

// A picture by name, ready for drawing.
struct SpriteImage {
    Region region;
    Vector2 size;     // page units
    Vector4 borders;  // left, top, right, bottom: what a stretched sprite keeps as it is; all 0 for a plain one
    bool IsSliced() const { return borders != Vector4{}; }
};

// All sprites of the game by name, whatever sheet they lie in. Sources:
// - sheets made by the packing tool, "Sheets/NAME.json" with a file of pictures one after the other beside it:
//     {"pictures": "Sheets/Icons.pictures", "scale": 1, "sprites": {"1f4b0": {"bytes": [start, length]},
//                                                                  "tab": {"bytes": [...], "borders": [30, 30, 30,
//                                                                  10]}}}
//   borders in page units, scale in pixels for one page unit;
// - shapes: "Theme/Shapes/NAME.svg" (one unit of it is one page unit, "Borders.json" has their borders), or the same
//   drawn ahead by the packing tool, ".pixels".
class Sprites {
public:
    // Pixels for one unit of a shape. Some larger than a usual window shows them, so that they stay sharp in a tall
    // one.
    static constexpr float ShapeScale = 1.5F;

    static bool Has(std::string_view name);
    // None for an unknown name; the caller says what it was needed for. "SHEET/NAME" asks one sheet only.
    static const SpriteImage* Find(std::string_view name);
};

}  // namespace engine
