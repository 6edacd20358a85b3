#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Line;
class ParticleSystem;
class PlayTween;
}  // namespace engine

namespace kickvane {

// Small effects for templates to pick up; none carries them yet.

// Pulls the particles of its systems to a target, where they come to rest and end: plainly, as footballs, or as the
// stars of a drill.
class ParticleAttractor : public engine::Component {
public:
    void LanzarParticulas();
    void LanzarParticulasBalones(int count);
    void LanzarParticulasEstrellas(int count);
    void LanzarEstrellasGanadas(int count) { LanzarParticulasEstrellas(count); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnFrame() override;

private:
    enum class Mode { Plain, Balls, Stars };
    void Launch(Mode mode, int count, const std::string& material);
    // True when no particle is left.
    bool Pull(engine::ParticleSystem& system, Mode mode);
    void OnArrived(Mode mode);

    std::vector<engine::Ref<engine::ParticleSystem>> m_systems;
    std::string m_ballsMaterial, m_starsMaterial;
    float m_speed = 2.8F;
    engine::Ref<engine::SceneObject> m_final;
    engine::Ref<engine::PlayTween> m_starTween;
    bool m_pulls[3] = {};
};

// A halo behind an item.
class PlayParticulas : public engine::Component {
public:
    void AnimacionParticulas();
    void LanzarItem() {}
};

// A trail under the finger, one unit in front of the main camera.
class LineRenderC : public engine::Component {
public:
    void OnFrame() override;
};

// The finish line of the horse race.
class MetaColision : public engine::Component {
public:
    void OnTriggerEnter(engine::Collider& other) override;
};

}  // namespace kickvane
