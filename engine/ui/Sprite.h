#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {

struct SpriteImage;

enum class FillDirection { LeftToRight, TopToBottom, Round };

// A picture by name, or a whole look of the theme by its shape. Pictures with borders keep them when stretched.
// <sprite name="Base" shape="card" size="1064 424"/>  <sprite sprite="1f4b0" size="88 88"/>
class Sprite : public Widget {
public:
    const std::string& SpriteName() const { return m_sprite; }
    // Unknown names draw nothing, after a warning. An empty one is fine.
    void SetSprite(std::string_view name);
    const std::string& ShapeName() const { return m_shape; }
    void SetShape(std::string_view name);

    // How much of it is seen, 0 to 1.
    float Fill() const { return m_fill; }
    void SetFill(float amount);

    void Draw(Brush& brush) override;
    void DescribeFields(FieldList& fields) override;

private:
    void DrawImage(Brush& brush, const SpriteImage& image, const Rect& place, const Paint& paint) const;
    void DrawRound(Brush& brush, const SpriteImage& image, const Rect& place, const Paint& paint) const;

    std::string m_sprite, m_shape;
    float m_fill = 1;
    FillDirection m_fillDirection = FillDirection::LeftToRight;
    bool m_flipped = false, m_plain = false;
};

}  // namespace engine
