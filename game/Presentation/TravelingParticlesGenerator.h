#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// Placed in a scene, it emits flying pictures from its own place.
class TravelingParticlesGenerator : public engine::Component {
public:
    void Generate(int count) { Generate(m_picture, count); }  // to the target object
    void Generate(const std::string& picture, int count);
    void Generate(engine::Vector3 target, int count, bool destroyAtEnd);

    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Task<> Emit(std::string picture, int count, bool toObject);
    void Spawn(const std::string& picture, engine::Vector3 target);

    float m_startSpeed = 1.3F, m_itemsPerSecond = 50;
    engine::TemplateName m_picture;
    engine::Ref<engine::SceneObject> m_target;
    engine::Vector3 m_vectorTarget;
    bool m_destroy = false;
};

}  // namespace kickvane
