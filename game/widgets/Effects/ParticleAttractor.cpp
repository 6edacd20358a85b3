#include "game/widgets/Effects/ParticleAttractor.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Trail.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/ui/PlayTween.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(ParticleAttractor);
ENGINE_COMPONENT(PlayParticulas);
ENGINE_COMPONENT(LineRenderC);
ENGINE_COMPONENT(MetaColision);

constexpr float StartsToPullAfter = 0.2F, RestsBelowSpeed = 0.2F;

}  // namespace

void ParticleAttractor::DescribeFields(engine::FieldList& fields) {
    fields("systems", m_systems);
    fields("mBalones", m_ballsMaterial);
    fields("mEstrellas", m_starsMaterial);
    fields("speed", m_speed);
    fields("target", m_final);
    fields.Optional("starTween", m_starTween);
}

void ParticleAttractor::LanzarParticulas() { Launch(Mode::Plain, 0, {}); }
void ParticleAttractor::LanzarParticulasBalones(int count) { Launch(Mode::Balls, count, m_ballsMaterial); }
void ParticleAttractor::LanzarParticulasEstrellas(int count) { Launch(Mode::Stars, count, m_starsMaterial); }

void ParticleAttractor::Launch(Mode mode, int count, const std::string& material) {
    if (m_systems.empty() || !m_systems.front()) return;
    if (!material.empty()) m_systems.front()->SetMaterial(engine::Material::Load(material));
    if (count > 0) m_systems.front()->Emit(count);
    m_systems.front()->Play();
    After(StartsToPullAfter, [this, mode] { m_pulls[static_cast<int>(mode)] = true; });
}

void ParticleAttractor::OnFrame() {
    for (const Mode mode : {Mode::Plain, Mode::Balls, Mode::Stars}) {
        bool& pulls = m_pulls[static_cast<int>(mode)];
        if (!pulls || !m_final) continue;
        for (const auto& system : m_systems)
            if (system && Pull(*system, mode)) pulls = false;
        if (!pulls && mode == Mode::Plain) return Object().Destroy();
    }
}

bool ParticleAttractor::Pull(engine::ParticleSystem& system, Mode mode) {
    const engine::Vector3 target =
        system.IsOnPage() ? system.Object().ToLocal(m_final->Position()) : m_final->Position();
    const float share = std::clamp(m_speed * engine::Clock::FrameSeconds(), 0.0F, 1.0F);
    for (engine::Particle& particle : system.Particles()) {
        const engine::Vector3 way = (target - particle.position).Normalized() * m_speed;
        particle.velocity += (way - particle.velocity) * share;
        if (particle.velocity.Length() >= RestsBelowSpeed || particle.LifeLeft() <= 0) continue;
        particle.age = particle.life;
        OnArrived(mode);
    }
    return std::ranges::none_of(system.Particles(), [](const auto& particle) { return particle.LifeLeft() > 0; });
}

void ParticleAttractor::OnArrived(Mode mode) {
    if (mode == Mode::Plain) return;
    SoundMNG::Required().SoundMystery();
    if (mode == Mode::Stars && m_starTween) m_starTween->Play();
}

void PlayParticulas::AnimacionParticulas() {
    Find<engine::ParticleSystem>("EfectoHalosGrande")->Play();
    Find<engine::PlayTween>("EfectoHalosGrande/Blanco")->Play();
}

void LineRenderC::OnFrame() {
    auto* line = Get<engine::Line>();
    const engine::Camera* camera = engine::Camera::Main();
    if (!line || !camera) return;
    if (!engine::Input::IsPressed()) return line->Points().clear();
    const engine::Vector3 place = camera->RayThrough(engine::Input::Position()).At(1);
    line->Points().push_back(Object().ToLocal(place));
}

void MetaColision::OnTriggerEnter(engine::Collider& other) {
    if (other.Object().Tag() == "Caballos") engine::LogDebug("{} reached the finish line", other.Name());
}

}  // namespace kickvane
