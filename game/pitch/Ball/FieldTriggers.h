#pragma once

#include "engine/core/Event.h"
#include "engine/physics/Collider.h"
#include "game/pitch/Basics/PlayClock.h"

namespace kickvane {

// Of these, the rings of the drills carry ParticlesOnTrigger; no template has the others yet.

// Tells from which side something came in or left.
class DirectionalTrigger : public engine::Component {
public:
    bool ExecuteEnterFront = true, ExecuteEnterBack = false, ExecuteExitFront = false, ExecuteExitBack = true;
    engine::Event<engine::Collider&> OnEnterFrontCallback, OnEnterBackCallback, OnExitFrontCallback, OnExitBackCallback;

    void DescribeFields(engine::FieldList& fields) override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    float SideOf(const engine::Collider& other) const;
};

// Tells once that the last thing that came in is fully inside; half a second later it may tell again.
class FullyInsideTrigger : public engine::Component {
public:
    engine::Event<> OnFullyInsideCallback;
    void OnTriggerEnter(engine::Collider& other) override { m_last = &other; }
    void OnPhysicsStep() override;

private:
    engine::Ref<engine::Collider> m_last;
    PlayTimers m_timers;
    bool m_armed = true;
};

// Tells that something was fully inside for a while.
class PositionInsideTrigger : public engine::Component {
public:
    engine::Event<> OnFullyInsideCallback;
    void DescribeFields(engine::FieldList& fields) override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider&) override { m_since = -1; }
    void OnPhysicsStep() override;

private:
    engine::Ref<engine::Collider> m_last;
    float m_leastSeconds = 0.33F;
    double m_since = -1;  // negative: not fully inside
};

// Sparks and a sound when something leaves.
class ParticlesOnTrigger : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    bool m_once = true;
};

// For trying colliders: the first thing that hits it stops the game and shows a mark.
class HandleCollide : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override { fields("bang", m_bang); }
    void OnCollisionEnter(const engine::CollisionInfo&) override;

private:
    engine::Ref<engine::SceneObject> m_bang;
};

// For trying curves: marks the point at which the keeper expects the last shot.
class TestCurveIntersection : public engine::Component {
public:
    engine::Vector3 vIntersectPoint;

    void CalcularInterseccionPorteria();
};

}  // namespace kickvane
