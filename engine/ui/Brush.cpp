#include "engine/ui/Brush.h"

#include <algorithm>

namespace engine {

void Brush::Clear(float pixelsPerUnit) {
    m_vertices.clear();
    m_batches.clear();
    m_material = nullptr;
    m_pixelsPerUnit = pixelsPerUnit;
    m_atlasGeneration = Atlas::Generation();
}

bool Brush::IsStale(float pixelsPerUnit) const {
    return m_pixelsPerUnit != pixelsPerUnit || m_atlasGeneration != Atlas::Generation();
}

void Brush::Corners(const std::shared_ptr<Texture>& texture, const std::array<CanvasVertex, 4>& corners) {
    if (m_batches.empty() || m_batches.back().texture != texture || m_batches.back().material != m_material)
        m_batches.push_back({texture, m_material, 0});
    ++m_batches.back().quads;
    m_vertices.insert(m_vertices.end(), corners.begin(), corners.end());
}

void Brush::Quad(const Region& region, const Rect& place, const Paint& paint) {
    const PackedColor top = paint.top, bottom = paint.bottom;
    const float right = place.x + place.width, up = place.y + place.height;
    Corners(region.texture, {CanvasVertex{{place.x, place.y}, {region.from.x, region.to.y}, bottom},
                             {{place.x, up}, region.from, top},
                             {{right, up}, {region.to.x, region.from.y}, top},
                             {{right, place.y}, region.to, bottom}});
}

void Brush::Quad(const Region& region, const Rect& place, const Paint& paint, const Rect& part) {
    const Vector2 size = region.to - region.from;
    const Region cut{region.texture, region.from + Vector2{size.x * part.x, size.y * part.y},
                     region.from + Vector2{size.x * (part.x + part.width), size.y * (part.y + part.height)}};
    Quad(cut, place, paint);
}

void Brush::Sliced(const SpriteImage& image, const Rect& place, const Paint& paint, bool flipped, float drawn) {
    const auto& [left, top, right, bottom] = image.borders;
    // Borders keep their size while there is room, then share it.
    const float shrinkX = std::min(1.0F, place.width / std::max(1.0F, left + right));
    const float shrinkY = std::min(1.0F, place.height / std::max(1.0F, top + bottom));
    const std::array x{0.0F, left * shrinkX, place.width - right * shrinkX, place.width};
    const std::array y{0.0F, top * shrinkY, place.height - bottom * shrinkY, place.height};
    const std::array u{0.0F, left / image.size.x, 1 - right / image.size.x, 1.0F};
    const std::array v{0.0F, top / image.size.y, 1 - bottom / image.size.y, 1.0F};
    const auto paintAt = [&](float down) {
        return paint.IsFlat() ? paint.top : Lerp(paint.top, paint.bottom, down / std::max(1.0F, place.height));
    };
    for (std::size_t row = 0; row < 3; ++row) {
        if (y[row + 1] - y[row] <= 0) continue;
        const Paint band{paintAt(y[row]), paintAt(y[row + 1])};
        for (std::size_t column = 0; column < 3; ++column) {
            const float whole = x[column + 1] - x[column], width = std::min(whole, drawn * place.width - x[column]);
            if (width <= 0) continue;
            Rect part{u[column], v[row], (u[column + 1] - u[column]) * width / whole, v[row + 1] - v[row]};
            float from = place.x + x[column];
            if (flipped) {
                from = place.x + place.width - x[column + 1];
                part.x += part.width;
                part.width = -part.width;
            }
            Quad(image.region, {from, place.y + place.height - y[row + 1], width, y[row + 1] - y[row]}, band, part);
        }
    }
}

}  // namespace engine
