#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

namespace engine {

class Camera;
class Material;

struct PackedColor {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    PackedColor() = default;
    PackedColor(const Color& color);
    bool operator==(const PackedColor&) const = default;
};

// Positions in page units, y up. Vertices come in fours, one quad each, going round; a triangle repeats its last
// corner.
struct CanvasVertex {
    Vector2 position;
    Vector2 texture;
    PackedColor color;
    bool operator==(const CanvasVertex&) const = default;
};

// Neighbouring quads that are drawn alike.
struct CanvasBatch {
    std::shared_ptr<Texture> texture;    // none: plain colours
    std::shared_ptr<Material> material;  // none for nearly all; its shader then colours the texture
    int quads = 0;
    bool operator==(const CanvasBatch&) const = default;
};

// Quads that stay with the graphics chip: set them when they changed, draw them as often as you like.
class CanvasMesh {
public:
    CanvasMesh() = default;
    CanvasMesh(const CanvasMesh&) = delete;
    CanvasMesh& operator=(const CanvasMesh&) = delete;
    ~CanvasMesh();

    // Returns a place around all that looks other than before.
    Rect Set(std::span<const CanvasVertex> vertices, std::span<const CanvasBatch> batches);
    bool IsEmpty() const { return m_batches.empty(); }

private:
    friend class Canvas;
    void Upload();

    std::vector<CanvasVertex> m_vertices;
    std::vector<CanvasBatch> m_batches;
    bool m_changed = false;
    int m_room = 0;
    unsigned m_array = 0, m_buffer = 0;
};

// Flat drawing in page units, in the order of the calls, straight alpha, no depth. Only while a frame is drawn: ask for
// it with Screen::AddLayer.
class Canvas {
public:
    // What part of the page fills the window or, when given, the target.
    explicit Canvas(const Rect& page, Texture* target = nullptr);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    void Draw(CanvasMesh& mesh, const std::optional<Rect>& clip = {});
    // What the camera sees, into a rectangle of the page, over all that was drawn before and with a fresh depth.
    void DrawWorld(Camera& camera, const Rect& place, const std::optional<Rect>& clip = {});

private:
    void Bind() const;
    // Whole ones, their rows counted from the top, as the targets have them.
    Rect ToPixels(const Rect& rect) const;
    bool Clip(const std::optional<Rect>& clip) const;  // false when nothing of it is seen

    Rect m_page;
    Texture* m_target;
    int m_width, m_height;
};

// The common part; empty when there is none.
Rect Intersect(const Rect& a, const Rect& b);
// Around both; an empty one doesn't count.
Rect Join(const Rect& a, const Rect& b);
Rect Around(std::span<const CanvasVertex> vertices);

}  // namespace engine
