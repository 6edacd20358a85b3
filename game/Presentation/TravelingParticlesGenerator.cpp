/*
 * Emits a given number of flying pictures, spread over frames. Both kinds of Generate start an
 * Emit routine, which calls Spawn for each picture and aims it at the target object or at a fixed
 * point.
 */
#include "game/Presentation/TravelingParticlesGenerator.h"

#include "engine/core/Clock.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/Presentation/TravelingParticle.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(TravelingParticlesGenerator);
}

void TravelingParticlesGenerator::DescribeFields(engine::FieldList& fields) {
    fields("startSpeed", m_startSpeed);
    fields("itemsPerSecond", m_itemsPerSecond);
    fields("picture", m_picture);
    fields("target", m_target);
}

void TravelingParticlesGenerator::Generate(const std::string& picture, int count) {
    Routine(Emit(picture, count, true));
}

void TravelingParticlesGenerator::Generate(engine::Vector3 target, int count, bool destroyAtEnd) {
    m_vectorTarget = target;
    m_destroy = destroyAtEnd;
    Routine(Emit(m_picture, count, false));
}

engine::Task<> TravelingParticlesGenerator::Emit(std::string picture, int count, bool toObject) {
    float waited = 0;
    for (int generated = 0; generated < count; co_await engine::EndOfFrame()) {
        waited += engine::Clock::FrameSeconds();
        // At most one picture leaves per frame, and the surplus time is dropped. At 50 per second
        // the wait must exceed 0.02 seconds, so at 60 frames a second every second frame emits,
        // about 30 per second.
        if (waited <= 1 / m_itemsPerSecond) continue;
        waited = 0;
        ++generated;
        // Without a target object the pictures fly to m_vectorTarget.
        Spawn(picture, toObject && m_target ? m_target->Position() : m_vectorTarget);
    }
    if (m_destroy) Object().Destroy();
}

void TravelingParticlesGenerator::Spawn(const std::string& picture, engine::Vector3 target) {
    // The new object is a sibling of this one, so destroying the generator leaves its pictures
    // flying.
    engine::SceneObject* object = engine::Instantiate(picture, Object().Parent());
    if (!object) return;
    object->SetLocalPosition(Object().LocalPosition());
    auto* particle = object->Add<TravelingParticle>();
    particle->velocity = TravelingParticle::RandomInCircle() * m_startSpeed;
    particle->end = target;
}

}  // namespace kickvane
