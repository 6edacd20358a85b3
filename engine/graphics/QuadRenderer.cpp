#include "engine/graphics/QuadRenderer.h"

#include "engine/graphics/Camera.h"

namespace engine {

QuadRenderer::QuadRenderer() {
    m_mesh = Mesh::Make({}, {}, {}, "quads");
    m_reach = 1e9F;  // where they are is known only once they are made
}

const Matrix4& QuadRenderer::Place() const {
    static const Matrix4 world;
    return world;
}

void QuadRenderer::Clear() { m_mesh->Change().clear(); }

void QuadRenderer::Add(const std::array<Vector3, 4>& corners, const std::array<PackedColor, 4>& colors, Vector2 from,
                       Vector2 to) {
    const std::array<Vector2, 4> places{Vector2{from.x, to.y}, to, Vector2{to.x, from.y}, from};
    for (std::size_t i = 0; i < 4; ++i) {
        MeshVertex& vertex = m_mesh->Change().emplace_back();
        vertex.position = corners[i];
        vertex.texture = places[i];
        vertex.color = colors[i];
    }
}

void QuadRenderer::AddBand(const std::vector<BandPoint>& points, const Camera& camera) {
    const Vector3 eye = camera.Object().Position();
    Vector3 before;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Vector3 along = points[std::min(i + 1, points.size() - 1)].position - points[i > 0 ? i - 1 : 0].position;
        Vector3 side = Cross(along, eye - points[i].position).Normalized();
        if (side == Vector3{}) side = before;
        if (i > 0) {
            const BandPoint &from = points[i - 1], &to = points[i];
            const float start = float(i - 1) / float(points.size() - 1), end = float(i) / float(points.size() - 1);
            Add({from.position - before * (from.width / 2), to.position - side * (to.width / 2),
                 to.position + side * (to.width / 2), from.position + before * (from.width / 2)},
                {from.color, to.color, to.color, from.color}, {start, 0}, {end, 1});
        }
        before = side;
    }
}

void QuadRenderer::Finish() {
    const std::size_t quads = m_mesh->Vertices().size() / 4;
    if (m_mesh->Indices().size() < quads * 6) {
        auto& indices = m_mesh->ChangeIndices();
        for (auto quad = std::uint32_t(indices.size() / 6); quad < quads; ++quad)
            for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(quad * 4 + corner);
    }
    m_mesh->SetPartCount(0, int(quads * 6));
}

}  // namespace engine
