#pragma once

#include "engine/graphics/Renderer.h"

namespace engine {

// Base of everything that makes its quads anew for each camera. They are given in the world's space.
class QuadRenderer : public Renderer {
public:
    QuadRenderer();

protected:
    const Matrix4& Place() const override;
    void Clear();
    // Corners going round, with the texture's lower left corner first.
    void Add(const std::array<Vector3, 4>& corners, const std::array<PackedColor, 4>& colors, Vector2 from = {},
             Vector2 to = {1, 1});
    // A band through points that shows its flat side to the camera. The texture runs along it once.
    struct BandPoint {
        Vector3 position;
        float width;
        PackedColor color;
    };
    void AddBand(const std::vector<BandPoint>& points, const Camera& camera);
    void Finish();
};

}  // namespace engine
