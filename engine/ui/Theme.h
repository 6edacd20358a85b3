#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Math.h"

namespace engine {

// A colour that may change from top to bottom. Files write "#RRGGBB", "#A6EC2B>#1E9E22", or a name of the theme: "ink",
// "green".
struct Paint {
    Color top, bottom;
    Paint() = default;
    Paint(Color color) : top(color), bottom(color) {}
    Paint(Color top, Color bottom) : top(top), bottom(bottom) {}
    bool operator==(const Paint&) const = default;
    bool IsFlat() const { return top == bottom; }
    Paint operator*(const Color& tint) const { return {top * tint, bottom * tint}; }
};
bool ReadField(std::string_view text, Paint& paint);

// How a label writes: <style name="title" face="head" size="76" color="navy"/>.
struct TextStyle {
    std::string face = "text";
    float size = 44;
    Paint paint;
    Color shadow = Clear;  // hard, straight down
    float shadowDrop = 0;  // page units
    Color outline = Clear;
    float outlineWidth = 0;
    float line = 1.2F;  // distance of lines, in sizes
};

// One picture of a shape, drawn over those before it.
struct ShapeLayer {
    std::string sprite;
    Paint paint;
    float grow = 0;  // larger than the widget on each side
    Vector2 move;
    bool tinted = true;  // by the widget's own colour; shadows aren't
};

// A look that many widgets share: <shape name="card"><layer sprite="glow" .../><layer sprite="card" .../></shape>.
struct Shape {
    std::vector<ShapeLayer> layers;
    std::string pressed;   // shape of a button that is held down
    std::string disabled;  // and of one that is switched off
};

// Colours, gradients, text styles and shapes by name, all from one file. Unknown names are an error line and the default.
class Theme {
public:
    static void Load(std::string_view address = "Theme/Theme");
    static const TextStyle& Style(std::string_view name);
    static const Shape& GetShape(std::string_view name);
    static const Shape* FindShape(std::string_view name);
    static const TextStyle* FindStyle(std::string_view name);
    static const Paint* FindPaint(std::string_view name);
    static Color GetColor(std::string_view name);  // "ink", "#313B3D"
};

}  // namespace engine
