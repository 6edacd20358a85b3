#include "game/pitch/Ball/FieldTriggers.h"

#include "engine/core/Clock.h"
#include "engine/graphics/Billboard.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Text3D.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/GoalTrigger.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(DirectionalTrigger);
ENGINE_COMPONENT(FullyInsideTrigger);
ENGINE_COMPONENT(PositionInsideTrigger);
ENGINE_COMPONENT(ParticlesOnTrigger);
ENGINE_COMPONENT(HandleCollide);
ENGINE_COMPONENT(TestCurveIntersection);

namespace {
bool FullyContains(const Component& trigger, const Collider& resident) {
    const auto* box = trigger.Get<BoxCollider>();
    return box && Bounds::Of(*box).Contains(Bounds::Of(resident));
}
}  // namespace

void DirectionalTrigger::DescribeFields(FieldList& fields) {
    fields("enterFront", ExecuteEnterFront);
    fields("enterBack", ExecuteEnterBack);
    fields("exitFront", ExecuteExitFront);
    fields("exitBack", ExecuteExitBack);
}
float DirectionalTrigger::SideOf(const Collider& other) const {
    return Dot(Object().ForwardAxis(), (other.Object().Position() - Object().Position()).Normalized());
}
void DirectionalTrigger::OnTriggerEnter(Collider& other) {
    const float side = SideOf(other);
    if (side > 0 && ExecuteEnterFront) OnEnterFrontCallback(other);
    if (side < 0 && ExecuteEnterBack) OnEnterBackCallback(other);
}
void DirectionalTrigger::OnTriggerExit(Collider& other) {
    const float side = SideOf(other);
    if (side > 0 && ExecuteExitFront) OnExitFrontCallback(other);
    if (side < 0 && ExecuteExitBack) OnExitBackCallback(other);
}

void FullyInsideTrigger::OnPhysicsStep() {
    m_timers.Step();
    if (!m_last || !m_armed || !FullyContains(*this, *m_last)) return;
    m_armed = false;
    m_timers.After(0.5F, [this] { m_armed = true; });
    m_last = nullptr;
    OnFullyInsideCallback();
}

void PositionInsideTrigger::DescribeFields(FieldList& fields) { fields("minTime", m_leastSeconds); }
void PositionInsideTrigger::OnTriggerEnter(Collider& other) {
    m_since = -1;
    m_last = &other;
}
void PositionInsideTrigger::OnPhysicsStep() {
    if (!m_last) return;
    if (!FullyContains(*this, *m_last)) {
        m_since = -1;
        return;
    }
    if (m_since < 0) m_since = PlayClock::Now();
    if (PlayClock::Now() - m_since < m_leastSeconds) return;
    m_last = nullptr;
    OnFullyInsideCallback();
}

void ParticlesOnTrigger::DescribeFields(FieldList& fields) { fields("once", m_once); }
void ParticlesOnTrigger::OnTriggerExit(Collider&) {
    auto* particles = Object().GetInChildren<ParticleSystem>(true);
    if (!particles) return;
    particles->Play();
    SoundMNG::Required().SoundAlerta1();
    if (!m_once) return;
    if (auto* collider = Get<Collider>()) collider->SetEnabled(false);
}

void HandleCollide::OnCollisionEnter(const CollisionInfo&) {
    Clock::SetScale(0);
    m_bang->SetActive(true);
}

void TestCurveIntersection::CalcularInterseccionPorteria() {
    const BallShooter& ball = *RunningPlay::Required().Ball();
    const Vector3 way = ball.CurveEnd() - ball.CurveStart();
    const auto hit =
        Physics::RayCast(ball.CurveStart(), way, way.Length(), Mask(PlayLayer::GoalMouth), Triggers::Include);
    if (!hit) return;
    vIntersectPoint = ball.GetClosestPointFromCurve(hit->point);
    SceneObject* mark = SceneObject::Make("Intersection", &Object());
    mark->SetPosition(vIntersectPoint);
    mark->Add<Billboard>();
    auto* dot = mark->Add<SpriteRenderer>();
    dot->SetSize({0.5F, 0.5F});
    dot->SetColor({1, 0, 0, 1});
}

}  // namespace kickvane
