#pragma once

#include <string>
#include <vector>

#include "engine/graphics/Renderer.h"

namespace engine {

// Lets the mesh beside it bulge where a ball flies into it, and swing back.  <Net ball="Pelota"/>  (a tag)
class Net : public Component {
public:
    void DescribeFields(FieldList& fields) override;
    void OnStart() override;
    void OnLateFrame() override;

private:
    void Push(Vector3 ball, Vector3 velocity);
    bool Swing(float seconds);  // false once it hangs still

    struct Knot {
        Vector3 rest, away, velocity;
    };
    std::string m_ballTag = "Pelota";
    float m_radius = 4, m_strength = 0.5F;
    Ref<SceneObject> m_ball;
    std::shared_ptr<Mesh> m_mesh;
    std::vector<Knot> m_knots;
    Vector3 m_lastBall;
    bool m_moves = false;
};

// Moves its object up and down: fans that jump.  <Bob height="0.8" seconds="0.6" delay="0.2"/>
class Bob : public Component {
public:
    void SetHeight(float height) { m_height = height; }
    void DescribeFields(FieldList& fields) override;
    void OnStart() override { m_start = Object().LocalPosition(); }
    void OnFrame() override;

private:
    float m_height = 1, m_seconds = 0.6F, m_delay = 0;
    Vector3 m_start;
};

}  // namespace engine
