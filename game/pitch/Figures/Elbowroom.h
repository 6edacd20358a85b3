#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

class BallShooter;
class FigureMotion;
class NPCBaseController;
class PorteroIANuevo;

// Sees to it that nobody on the pitch goes through anybody else, the keeper included, nor through a post. Who runs
// looks ahead and goes round the others; who comes too close all the same is held off. It is the last object of a play,
// so that every step ends with it, when all have moved.
class Elbowroom : public engine::Component, public engine::Single<Elbowroom> {
public:
    // The same way, turned aside as far as it takes to pass whoever he would run into.
    engine::Vector3 WayRound(const engine::SceneObject& runner, engine::Vector3 way, float speed) const;

    void OnStart() override;
    void OnPhysicsStep() override;

private:
    // Of two men the lower one makes way.
    enum class Claim { Runs, Stands, WantsBall, HasBall, KeepsGoal, IsPost };
    struct Body {
        engine::Ref<FigureMotion> motion;  // none of a post
        engine::Ref<NPCBaseController> footballer;
        engine::Ref<PorteroIANuevo> keeper;     // one or the other
        engine::Vector3 last, place, velocity;  // last: a step before
        engine::Vector3 feet, head;             // the line on the grass that he covers, seen from his place
        Claim claim = Claim::Stands;
        bool inWall = false;
        bool IsThere() const;
        float Slimmer() const { return claim == Claim::IsPost ? 1.5F : 0.0F; }  // than a man
    };
    static Claim ClaimOf(const Body& body);
    void Part(Body& one, Body& other) const;

    std::vector<Body> m_bodies;
    engine::Ref<BallShooter> m_ball;
};

}  // namespace kickvane
