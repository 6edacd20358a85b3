#include "engine/core/Random.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

enum class WaypointType { None, Randomized, StopAtEnd, Infinite };
enum class WaypointStatus { Walking, Paused, Ready };

// Walks the points below an object: at random, once, or round and round.
class ActionWaypoint : public IAStatus {
public:
    void Configure(const IAConfigure* configuration, NPCBaseController& npc) override {
        if (!configuration || !configuration->Gameobject) return;
        m_points.clear();
        Collect(*configuration->Gameobject);
        const std::string& way = configuration->ConfigType;
        m_walk = way == "Waypoint/Randomized" ? WaypointType::Randomized
                 : way == "Waypoint/Infinite" ? WaypointType::Infinite
                                              : WaypointType::StopAtEnd;
        if (m_points.empty()) m_walk = WaypointType::StopAtEnd;
        constexpr float AnyPause = 888;
        m_randomPause = configuration->Value == AnyPause;
        m_pause = m_randomPause ? 0 : configuration->Value;
        IAStatus::Configure(configuration, npc);
    }
    void onSet(NPCBaseController& npc) override {
        m_next = 0;
        m_status = WaypointStatus::Walking;
        findNextPoint(npc);
    }
    void checkWorld(NPCBaseController& npc) override {
        if (Distance(npc.Object().Position(), npc.Mover().destIAPosition) > npc.StopDistance) return;
        if (m_pause != 0 && !HasRested(npc)) return;
        if (findNextPoint(npc)) return;
        npc.setTransition(IATransition::ReachTarget);
        npc.CurrentSpeed = npc.DefaultSpeed;
    }
    void updateIA(NPCBaseController& npc) override { npc.Mover().moveWithSpeed(npc.CurrentSpeed); }

private:
    void Collect(const SceneObject& parent) {
        for (SceneObject* child : parent.Children()) {
            m_points.push_back(child->Position());
            Collect(*child);
        }
    }
    bool HasRested(NPCBaseController& npc) {
        npc.CurrentSpeed = 0;
        if (m_status == WaypointStatus::Walking) {
            m_status = WaypointStatus::Paused;
            m_pauseEnds = PlayClock::Now() + m_pause;
        } else if (m_status == WaypointStatus::Paused && m_pauseEnds < PlayClock::Now()) {
            m_status = WaypointStatus::Ready;
        }
        return m_status == WaypointStatus::Ready;
    }
    bool findNextPoint(NPCBaseController& npc) {
        if (m_randomPause) m_pause = static_cast<float>(Random::Int(0, 5));
        if (m_points.empty()) return false;
        const auto count = static_cast<int>(m_points.size());
        if (m_walk == WaypointType::Randomized) m_next = Random::Int(0, count);
        if (m_next == count) {
            m_next = 0;
            if (m_walk == WaypointType::StopAtEnd) return false;
        }
        npc.Mover().destIAPosition = m_points[static_cast<std::size_t>(m_next++)];
        npc.CurrentSpeed = npc.DefaultSpeed;
        m_status = WaypointStatus::Walking;
        return true;
    }

    std::vector<Vector3> m_points;
    WaypointType m_walk = WaypointType::StopAtEnd;
    WaypointStatus m_status = WaypointStatus::Walking;
    int m_next = 0;
    float m_pause = 0;
    double m_pauseEnds = 0;
    bool m_randomPause = false;
};
IA_ACTION(ActionWaypoint);

class ActionWaypointLookingAtBall final : public ActionWaypoint {
public:
    void updateIA(NPCBaseController& npc) override {
        npc.Mover().moveWithSpeed(npc.CurrentSpeed, npc.Ball().Position());
    }
};
IA_ACTION(ActionWaypointLookingAtBall);

}  // namespace
}  // namespace kickvane
