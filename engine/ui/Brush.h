#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/graphics/Canvas.h"
#include "engine/ui/Sprites.h"
#include "engine/ui/Theme.h"

namespace engine {

class Material;

// Takes what a widget draws, in the space of its object.
class Brush {
public:
    // The part of the picture between two corners, 0 to 1 from the upper left, stretched over the rectangle.
    void Quad(const Region& region, const Rect& place, const Paint& paint);
    void Quad(const Region& region, const Rect& place, const Paint& paint, const Rect& part);
    // Nine parts when the picture has borders; they shrink where there is no room for them. Of the whole only so much
    // is drawn, from the left.
    void Sliced(const SpriteImage& image, const Rect& place, const Paint& paint, bool flipped = false, float drawn = 1);
    void Corners(const std::shared_ptr<Texture>& texture, const std::array<CanvasVertex, 4>& corners);
    void SetMaterial(std::shared_ptr<Material> material) { m_material = std::move(material); }
    float PixelsPerUnit() const { return m_pixelsPerUnit; }

    const std::vector<CanvasVertex>& Vertices() const { return m_vertices; }
    const std::vector<CanvasBatch>& Batches() const { return m_batches; }
    void Clear(float pixelsPerUnit);
    bool IsStale(float pixelsPerUnit) const;  // drawn for another window, or before the atlas changed
    void Measure() { m_bounds = Around(m_vertices); }
    // Around all that was drawn when it was measured.
    const Rect& Bounds() const { return m_bounds; }

private:
    std::vector<CanvasVertex> m_vertices;
    std::vector<CanvasBatch> m_batches;
    std::shared_ptr<Material> m_material;
    Rect m_bounds;
    float m_pixelsPerUnit = 1;
    int m_atlasGeneration = 0;
};

}  // namespace engine
