#include "engine/graphics/Canvas.h"

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "engine/graphics/Camera.h"
#include "engine/graphics/ChipCounts.h"
#include "engine/graphics/Gl.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/ScreenTargets.h"
#include "engine/graphics/Shader.h"

namespace engine {
namespace {

// Gives the bound array the indices that make two triangles of every four vertices; all meshes share them.
void BindQuadIndices(int quads) {
    static unsigned buffer = 0;
    static int room = 0;
    if (!buffer) glGenBuffers(1, &buffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer);
    if (quads <= room) return;
    room = std::max(quads * 2, 1024);
    std::vector<std::uint32_t> indices;
    indices.reserve(std::size_t(room) * 6);
    for (std::uint32_t quad = 0; quad < std::uint32_t(room); ++quad)
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(quad * 4 + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::ptrdiff_t(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
}

std::uint8_t Byte(float part) { return std::uint8_t(std::lround(std::clamp(part, 0.0F, 1.0F) * 255)); }

}  // namespace

PackedColor::PackedColor(const Color& color) : r(Byte(color.r)), g(Byte(color.g)), b(Byte(color.b)), a(Byte(color.a)) {}

Rect Intersect(const Rect& a, const Rect& b) {
    const float left = std::max(a.x, b.x), bottom = std::max(a.y, b.y);
    const float right = std::min(a.x + a.width, b.x + b.width), top = std::min(a.y + a.height, b.y + b.height);
    return {left, bottom, std::max(right - left, 0.0F), std::max(top - bottom, 0.0F)};
}

Rect Join(const Rect& a, const Rect& b) {
    if (a.width <= 0 || a.height <= 0) return b;
    if (b.width <= 0 || b.height <= 0) return a;
    const float left = std::min(a.x, b.x), bottom = std::min(a.y, b.y);
    const float right = std::max(a.x + a.width, b.x + b.width), top = std::max(a.y + a.height, b.y + b.height);
    return {left, bottom, right - left, top - bottom};
}

Rect Around(std::span<const CanvasVertex> vertices) {
    if (vertices.empty()) return {};
    Vector2 low = vertices[0].position, high = low;
    for (const CanvasVertex& vertex : vertices) {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

CanvasMesh::~CanvasMesh() {
    gl::DeleteArray(m_array);
    gl::DeleteBuffer(m_buffer);
}

Rect CanvasMesh::Set(std::span<const CanvasVertex> vertices, std::span<const CanvasBatch> batches) {
    const bool isAlike = std::ranges::equal(batches, m_batches);
    Rect changed = isAlike ? Rect() : Join(Around(m_vertices), Around(vertices));
    for (std::size_t quad = 0; isAlike && quad < vertices.size(); quad += 4) {
        const std::span<const CanvasVertex> before(&m_vertices[quad], 4), now(&vertices[quad], 4);
        if (!std::ranges::equal(before, now)) changed = Join(changed, Join(Around(before), Around(now)));
    }
    m_vertices.assign(vertices.begin(), vertices.end());
    m_batches.assign(batches.begin(), batches.end());
    m_changed = true;
    return changed;
}

void CanvasMesh::Upload() {
    const int quads = static_cast<int>(m_vertices.size() / 4);
    if (!m_array) {
        glGenVertexArrays(1, &m_array);
        glGenBuffers(1, &m_buffer);
    }
    gl::BindArray(m_array);
    if (!m_changed) return;
    m_changed = false;
    BindQuadIndices(quads);
    glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
    const auto bytes = std::ptrdiff_t(m_vertices.size() * sizeof(CanvasVertex));
    if (quads > m_room || quads * 4 < m_room) {
        m_room = quads;
        glBufferData(GL_ARRAY_BUFFER, bytes, m_vertices.data(), GL_DYNAMIC_DRAW);
        glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(CanvasVertex),
                              gl::PlaceInBuffer(offsetof(CanvasVertex, position)));
        glVertexAttribPointer(2, 2, GL_FLOAT, false, sizeof(CanvasVertex),
                              gl::PlaceInBuffer(offsetof(CanvasVertex, texture)));
        glVertexAttribPointer(4, 4, GL_UNSIGNED_BYTE, true, sizeof(CanvasVertex),
                              gl::PlaceInBuffer(offsetof(CanvasVertex, color)));
        for (const unsigned attribute : {0, 2, 4}) glEnableVertexAttribArray(attribute);
    } else if (bytes > 0) {
        glBufferSubData(GL_ARRAY_BUFFER, 0, bytes, m_vertices.data());
    }
}

Canvas::Canvas(const Rect& page, Texture* target)
    : m_page(page),
      m_target(target),
      m_width(target ? target->Width() : Screen::Width()),
      m_height(target ? target->Height() : Screen::Height()) {
    if (Screen::CanDraw()) Bind();
}

Canvas::~Canvas() {
    if (Screen::CanDraw()) gl::ClearScissor();
}

void Canvas::Bind() const {
    if (m_target)
        gl::BindFrameBuffer(m_target->FrameBuffer(), m_width, m_height);
    else
        ScreenTargets::BindPage();
    gl::SetDepth({false, false});
}

Rect Canvas::ToPixels(const Rect& rect) const {
    const float x = float(m_width) / m_page.width, y = float(m_height) / m_page.height;
    const float left = std::round((rect.x - m_page.x) * x), right = std::round((rect.x + rect.width - m_page.x) * x);
    const float bottom = std::round((m_page.y + m_page.height - rect.y) * y);
    const float top = std::round((m_page.y + m_page.height - rect.y - rect.height) * y);
    return Intersect({left, top, right - left, bottom - top}, {0, 0, float(m_width), float(m_height)});
}

bool Canvas::Clip(const std::optional<Rect>& clip) const {
    Rect pixels = ToPixels(clip.value_or(m_page));
    if (!m_target) pixels = Intersect(pixels, ScreenTargets::Part());
    if (pixels.width <= 0 || pixels.height <= 0) return false;
    gl::SetScissor(pixels);
    return true;
}

void Canvas::Draw(CanvasMesh& mesh, const std::optional<Rect>& clip) {
    if (mesh.IsEmpty() || !Screen::CanDraw() || !Clip(clip)) return;
    static const Shader& plain = *Shader::Find("Canvas");
    mesh.Upload();
    const float x = 2 / m_page.width, y = -2 / m_page.height;
    const Vector4 scaleAndOffset{x, y, -m_page.x * x - 1, -m_page.y * y + 1};
    int first = 0;
    for (const CanvasBatch& batch : mesh.m_batches) {
        const int start = std::exchange(first, first + batch.quads);
        if (batch.quads == 0) continue;
        const Texture& texture = *(batch.texture ? batch.texture : Texture::White());
        const Shader& shader = batch.material ? batch.material->GetShader() : plain;
        if (batch.material)
            shader.Use(Shader::Form::Canvas, *batch.material);
        else
            shader.Use(Shader::Form::Canvas);
        if (batch.texture || !batch.material) gl::BindTexture(0, const_cast<Texture&>(texture).Handle());
        shader.SetPage(scaleAndOffset, !texture.IsPremultiplied());
        ++g_chipCounts.drawCalls;
        glDrawElements(GL_TRIANGLES, batch.quads * 6, GL_UNSIGNED_INT,
                       gl::PlaceInBuffer(std::size_t(start) * 6 * sizeof(std::uint32_t)));
    }
}

void Canvas::DrawWorld(Camera& camera, const Rect& place, const std::optional<Rect>& clip) {
    const Rect pixels = ToPixels(place);
    if (pixels.width <= 0 || pixels.height <= 0 || !Screen::CanDraw()) return;
    const auto picture = ScreenTargets::DrawApart(camera, int(pixels.width), int(pixels.height));
    Bind();
    static CanvasMesh mesh;
    const Vector2 low{place.x, place.y}, high{place.x + place.width, place.y + place.height};
    const CanvasVertex corners[] = {{low, {0, picture.size.y}, {}},
                                    {{high.x, low.y}, picture.size, {}},
                                    {high, {picture.size.x, 0}, {}},
                                    {{low.x, high.y}, {}, {}}};
    const CanvasBatch batch{picture.texture, nullptr, 1};
    mesh.Set(corners, {&batch, 1});
    Draw(mesh, clip);
}

}  // namespace engine
