/*
 * Treats each vertex of a mesh as a damped spring tied to its place at rest. OnStart takes a copy
 * of the mesh, so others that use the original keep their shape, and makes one knot per vertex in
 * the same order. Each frame Push changes the speeds of knots near the ball, and Swing moves them
 * and writes the vertices until all are nearly still.
 */
#include "engine/graphics/Net.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"

namespace engine {

ENGINE_COMPONENT(Net);

static constexpr float Radius = 4, Strength = 0.5F;  // of the bulge that a ball makes

void Net::OnStart() {
    auto* renderer = Get<MeshRenderer>();
    if (!renderer || !renderer->GetMesh()) return;
    m_mesh = renderer->GetMesh()->Copy();
    renderer->SetMesh(m_mesh);
    for (const MeshVertex& vertex : m_mesh->Vertices()) m_knots.push_back({vertex.position, {}, {}});
}

void Net::Push(Vector3 ball, Vector3 velocity) {
    for (Knot& knot : m_knots) {
        const float part = 1 - Distance(knot.rest + knot.away, ball) / Radius;
        if (part <= 0 || knot.rest.y < 0.2F) continue;  // it is pegged to the ground
        // Two units from the ball, part is 0.5, so the knot goes a quarter of the way to half the
        // ball's velocity.
        knot.velocity += (velocity * Strength - knot.velocity) * (part * part);
        m_moves = true;
    }
}

bool Net::Swing(float seconds) {
    constexpr float stiffness = 60, damping = 5, still = 0.003F;
    bool moves = false;
    std::vector<MeshVertex>& vertices = m_mesh->Change();
    for (std::size_t i = 0; i < m_knots.size(); ++i) {
        Knot& knot = m_knots[i];
        knot.velocity += (knot.away * -stiffness - knot.velocity * damping) * seconds;
        knot.away += knot.velocity * seconds;
        vertices[i].position = knot.rest + knot.away;
        moves = moves || knot.away.LengthSquared() + knot.velocity.LengthSquared() * 0.01F > still * still;
    }
    return moves;
}

void Net::OnLateFrame() {
    if (!m_mesh) return;
    if (!m_ball) m_ball = Scenes::FindTagged(m_ballTag);
    // Longer steps could make the springs overshoot and swing ever wider.
    const float seconds = std::min(Clock::FrameSeconds(), 0.04F);
    if (seconds <= 0) return;
    if (m_ball) {
        const Vector3 ball = Object().ToLocal(m_ball->Position()), velocity = (ball - m_lastBall) / seconds;
        m_lastBall = ball;
        const bool near = Distance(ball, m_mesh->Centre()) < m_mesh->Radius() + Radius;
        // A ball set down elsewhere doesn't push: 10 units in 0.02 seconds count as 500.
        if (near && velocity.Length() > 5 && velocity.Length() < 300) Push(ball, velocity);
    }
    if (m_moves) m_moves = Swing(seconds);
}

}  // namespace engine
