#include "engine/ui/Sprite.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/ui/Brush.h"

namespace engine {

ENGINE_WIDGET(Sprite, "sprite");

void Sprite::SetSprite(std::string_view name) {
    if (name == m_sprite) return;
    m_sprite = name;
    if (!name.empty() && !Sprites::Has(name)) LogWarning("{}: there is no sprite \"{}\"", Object().Path(), name);
    MarkChanged();
}

void Sprite::SetShape(std::string_view name) {
    if (name == m_shape) return;
    m_shape = name;
    if (!name.empty() && !Theme::FindShape(name)) LogWarning("{}: there is no shape \"{}\"", Object().Path(), name);
    MarkChanged();
}

void Sprite::SetFill(float amount) {
    if (amount != std::exchange(m_fill, amount)) MarkChanged();
}

void Sprite::DescribeFields(FieldList& fields) {
    Widget::DescribeFields(fields);
    PictureName sprite = m_sprite;
    fields("sprite", sprite);
    m_sprite = sprite;
    engine::ShapeName shape = m_shape;
    fields("shape", shape);
    m_shape = shape;
    fields("fill", m_fill);
    fields("fillDirection", m_fillDirection);
    fields("flipped", m_flipped);
    fields("plain", m_plain);
}

void Sprite::Draw(Brush& brush) {
    const Rect own = LocalRect();
    if (const Shape* shape = m_shape.empty() ? nullptr : Theme::FindShape(m_shape)) {
        for (const ShapeLayer& layer : shape->layers) {
            const SpriteImage* image = Sprites::Find(layer.sprite);
            if (!image) continue;
            const Rect place{own.x - layer.grow + layer.move.x, own.y - layer.grow + layer.move.y,
                             own.width + 2 * layer.grow, own.height + 2 * layer.grow};
            const Paint paint = layer.inLipColor       ? Paint(GetPaint().lip)
                                : layer.paint == Clear ? ShownPaint()
                                                       : Tinted(layer.paint);
            DrawImage(brush, *image, place, paint);
        }
    }
    if (m_sprite.empty()) return;
    const SpriteImage* image = Sprites::Find(m_sprite);
    if (!image) return;
    if (m_fillDirection == FillDirection::Round && m_fill < 1)
        DrawRound(brush, *image, own, ShownPaint());
    else
        DrawImage(brush, *image, own, ShownPaint());
}

void Sprite::DrawImage(Brush& brush, const SpriteImage& image, const Rect& place, const Paint& paint) const {
    if (m_fill <= 0) return;
    const bool isWhole = m_fill >= 1 || m_fillDirection == FillDirection::Round;
    if (image.IsSliced() && !m_plain && (isWhole || (m_fillDirection == FillDirection::LeftToRight && !m_flipped)))
        return brush.Sliced(image, place, paint, m_flipped, isWhole ? 1 : m_fill);
    if (isWhole) return brush.Quad(image.region, place, paint, m_flipped ? Rect{1, 0, -1, 1} : Rect{0, 0, 1, 1});
    // The part of the whole that is seen: place and picture are cut alike.
    Rect part{0, 0, 1, 1};  // from the upper left
    (m_fillDirection == FillDirection::LeftToRight ? part.width : part.height) = m_fill;
    const Rect seen{place.x + part.x * place.width, place.y + (1 - part.y - part.height) * place.height,
                    part.width * place.width, part.height * place.height};
    const Paint cut{Lerp(paint.top, paint.bottom, part.y), Lerp(paint.top, paint.bottom, part.y + part.height)};
    if (m_flipped) part = {1 - part.x, part.y, -part.width, part.height};
    brush.Quad(image.region, seen, cut, part);
}

// Clockwise from the top: triangles from the middle to points on the edge of the rectangle.
void Sprite::DrawRound(Brush& brush, const SpriteImage& image, const Rect& place, const Paint& paint) const {
    constexpr int Parts = 32;
    const Vector2 uvSize = image.region.to - image.region.from;
    const auto vertex = [&](Vector2 at) {  // 0 to 1, from the upper left
        return CanvasVertex{{place.x + at.x * place.width, place.y + (1 - at.y) * place.height},
                            image.region.from + Vector2{at.x * uvSize.x, at.y * uvSize.y},
                            Lerp(paint.top, paint.bottom, at.y)};
    };
    const auto onEdge = [](float turn) {
        const float angle = turn * 2 * std::numbers::pi_v<float>;
        const float x = std::sin(angle), y = -std::cos(angle), longest = std::max(std::abs(x), std::abs(y));
        return Vector2{0.5F + 0.5F * x / longest, 0.5F + 0.5F * y / longest};
    };
    const CanvasVertex middle = vertex({0.5F, 0.5F});
    for (int i = 0; i < Parts; ++i) {
        const float from = static_cast<float>(i) / Parts, to = std::min(m_fill, static_cast<float>(i + 1) / Parts);
        if (from >= m_fill) break;
        const CanvasVertex end = vertex(onEdge(to));
        brush.Corners(image.region.texture, {middle, vertex(onEdge(from)), end, end});
    }
}

}  // namespace engine
