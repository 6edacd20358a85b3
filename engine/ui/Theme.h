#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Math.h"

namespace engine {

class FieldList;

// A colour that may change from top to bottom. Files write "#RRGGBB", "#A6EC2B>#1E9E22", or a name of the theme: "ink",
// "green", "deep 0.5" with an alpha. Those of the theme also know what goes with them.
struct Paint {
    Color top, bottom;
    Color lip = Clear;         // the edge below a ribbon or button
    Color text = White;        // readable on it
    Color textShadow = Clear;  // of that text
    Paint() = default;
    Paint(Color color) : top(color), bottom(color) {}
    Paint(Color top, Color bottom) : top(top), bottom(bottom) {}
    bool operator==(const Paint&) const = default;
    bool IsFlat() const { return top == bottom; }
};
bool ReadField(std::string_view text, Paint& paint);

// How a label writes: <style name="title" face="head" size="76" color="navy"/>.
struct TextStyle {
    std::string face = "text";
    float size = 44;
    Paint paint;
    Paint shadow = Clear;  // hard, straight down
    Paint outline = Clear;
    float outlineWidth = 0;
    float line = 1.2F;  // distance of lines, in sizes
};

// One picture of a shape, drawn over those before it.
struct ShapeLayer {
    std::string sprite;
    Paint paint = Clear;  // clear: the widget's own
    bool inLipColor = false;
    float grow = 0;  // larger than the widget on each side
    Vector2 move;

    void DescribeFields(FieldList& fields);
};

// A look that many widgets share: <shape name="card"><layer sprite="glow" .../><layer sprite="card" .../></shape>.
struct Shape {
    std::vector<ShapeLayer> layers;
    std::string pressed;   // shape of a button that is held down
    std::string disabled;  // and of one that is switched off
    float sink = 0;        // how far a pressed button's children go down
    float lift = 0;        // how far above the centre a button's label stands
};

// How high a screen lies among the others. Files write a name of the theme: <storey name="offer" depth="100"/>.
struct Storey {
    int depth = 0;
};
bool ReadField(std::string_view text, Storey& storey);

// Colours, text styles, storeys and shapes by name, all from one file: "Theme/Theme". Unknown names are an error line
// and a default.
class Theme {
public:
    static const TextStyle& Style(std::string_view name);
    static const TextStyle* FindStyle(std::string_view name);
    static const Shape* FindShape(std::string_view name);
    static const Paint* FindPaint(std::string_view name);
    // A paint in any of its forms; white after an error line.
    static Paint GetPaint(std::string_view text);
};

}  // namespace engine
