#include <string>

#include "engine/core/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/widgets/Effects/TravelingParticle.h"

namespace kickvane {

// Placed in a scene, it emits flying pictures from its own place.
class TravelingParticlesGenerator : public engine::Component {
public:
    void Generate(int count) { Generate(m_picture, count); }  // to the target object
    void Generate(const std::string& picture, int count) { Routine(Emit(picture, count, true)); }
    void Generate(engine::Vector3 target, int count, bool destroyAtEnd) {
        m_vectorTarget = target;
        m_destroy = destroyAtEnd;
        Routine(Emit(m_picture, count, false));
    }

    void DescribeFields(engine::FieldList& fields) override {
        fields("startSpeed", m_startSpeed);
        fields("itemsPerSecond", m_itemsPerSecond);
        fields("picture", m_picture);
        fields("target", m_target);
    }

private:
    engine::Task<> Emit(std::string picture, int count, bool toObject) {
        float waited = 0;
        for (int generated = 0; generated < count; co_await engine::EndOfFrame()) {
            waited += engine::Clock::FrameSeconds();
            if (waited <= 1 / m_itemsPerSecond) continue;
            waited = 0;
            ++generated;
            Spawn(picture, toObject && m_target ? m_target->Position() : m_vectorTarget);
        }
        if (m_destroy) Object().Destroy();
    }
    void Spawn(const std::string& picture, engine::Vector3 target) {
        engine::SceneObject* object = engine::Instantiate(picture, Object().Parent());
        if (!object) return;
        object->SetLocalPosition(Object().LocalPosition());
        auto* particle = object->Add<TravelingParticle>();
        particle->velocity = TravelingParticle::RandomInCircle() * m_startSpeed;
        particle->end = target;
    }

    float m_startSpeed = 1.3F, m_itemsPerSecond = 50;
    engine::TemplateName m_picture;
    engine::Ref<engine::SceneObject> m_target;
    engine::Vector3 m_vectorTarget;
    bool m_destroy = false;
};
ENGINE_COMPONENT(TravelingParticlesGenerator);

}  // namespace kickvane
