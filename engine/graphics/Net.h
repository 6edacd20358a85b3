#pragma once

#include <string>
#include <vector>

#include "engine/graphics/Renderer.h"

namespace engine {

// Lets the mesh beside it bulge where a ball flies into it, and swing back.  <Net ball="Ball"/>  (a tag)
class Net : public Component {
public:
    void DescribeFields(FieldList& fields) override { fields("ball", m_ballTag); }
    void OnStart() override;
    void OnLateFrame() override;

private:
    void Push(Vector3 ball, Vector3 velocity);
    bool Swing(float seconds);  // false once it hangs still

    struct Knot {
        Vector3 rest, away, velocity;
    };
    std::string m_ballTag;
    Ref<SceneObject> m_ball;
    std::shared_ptr<Mesh> m_mesh;
    std::vector<Knot> m_knots;
    Vector3 m_lastBall;
    bool m_moves = false;
};

}  // namespace engine
