#pragma once

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "game/pitch/Basics/PlayClock.h"

namespace kickvane {

// Brings a footballer to the spot and direction from which a clip touches the ball.
class Placement {
public:
    void Begin(const engine::SceneObject& npc, engine::Vector3 spot, engine::Quaternion facing, float seconds) {
        m_fromPosition = npc.Position();
        m_fromRotation = npc.Rotation();
        m_toPosition = spot.Flat();
        m_toRotation = facing;
        m_start = PlayClock::Now();
        m_seconds = seconds;
        m_running = true;
    }
    void Update(engine::SceneObject& npc) {
        if (!m_running) return;
        const float share = std::min(static_cast<float>(PlayClock::Now() - m_start) / m_seconds, 1.0F);
        npc.SetPosition(engine::Lerp(m_fromPosition, m_toPosition, share));
        npc.SetRotation(engine::Slerp(m_fromRotation, m_toRotation, share));
        m_running = share < 1;
    }
    void Stop() { m_running = false; }

private:
    engine::Vector3 m_fromPosition, m_toPosition;
    engine::Quaternion m_fromRotation, m_toRotation;
    double m_start = 0;
    float m_seconds = 0.25F;
    bool m_running = false;
};

}  // namespace kickvane
