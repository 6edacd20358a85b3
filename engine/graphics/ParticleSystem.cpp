#include "engine/graphics/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"

namespace engine {

ENGINE_COMPONENT(ParticleSystem);

namespace {

constexpr int MostOfAll = 2000;  // twice what any needs, whatever a file asks for

float Between(Vector2 range) { return LooksRandom().Real(range.x, std::max(range.x, range.y)); }

// A direction at most that many degrees away from up: from 180 on, any.
Vector3 Aside(float spread) {
    const float least = std::cos(std::min(spread, 180.0F) * DegreesToRadians), up = LooksRandom().Real(least, 1);
    const float around = LooksRandom().Real(0, 2 * std::numbers::pi_v<float>),
                side = std::sqrt(std::max(0.0F, 1 - up * up));
    return {side * std::cos(around), up, side * std::sin(around)};
}

}  // namespace

void ParticleSystem::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("texture", m_textureName);
    fields("additive", m_additive);
    fields("rate", m_rate);
    fields("burst", m_burst);
    fields("most", m_most);
    m_most = std::clamp(m_most, 0, MostOfAll);
    fields("duration", m_duration);
    fields("loops", m_loops);
    fields("delay", m_delay);
    fields("plays", m_plays);
    fields("life", m_life);
    fields("speed", m_speed);
    fields("size", m_size);
    fields("angle", m_angle);
    fields("spin", m_spin);
    fields("spread", m_spread);
    fields("radius", m_radius);
    fields("box", m_box);
    fields("gravity", m_gravity);
    fields("drag", m_drag);
    fields("colors", m_colors);
    fields("fade", m_fade);
    fields("growth", m_growth);
}

void ParticleSystem::OnCreated() {
    SetMaterial(Material::Make(m_additive ? "Additive" : "Glass", Name()));
    if (!m_textureName.empty()) OwnMaterial().SetTexture("_MainTex", Texture::Load(m_textureName));
}

const std::shared_ptr<Texture>& ParticleSystem::GetTexture() const { return SharedMaterial()->GetTexture("_MainTex"); }

void ParticleSystem::OnEnabled() {
    if (!m_onPage) Renderer::OnEnabled();
    m_particles.clear();
    if (m_plays) Launch();
}

void ParticleSystem::Launch() {
    m_playing = true;
    m_burstDone = false;
    m_time = -m_delay;
    m_due = 0;
}

void ParticleSystem::Play() {
    for (ParticleSystem* system : Object().GetAllInChildren<ParticleSystem>()) system->Launch();
}

void ParticleSystem::Stop() {
    for (ParticleSystem* system : Object().GetAllInChildren<ParticleSystem>()) system->m_playing = false;
}

void ParticleSystem::Clear() { m_particles.clear(); }

void ParticleSystem::Emit(int count) {
    const Matrix4& place = Object().LocalToWorld();
    const float scale = m_onPage ? 1 : Object().WorldScale().x;
    m_particles.reserve(std::size_t(m_most));
    for (int i = 0; i < count && int(m_particles.size()) < m_most; ++i) {
        Particle particle;
        const Vector3 way = Aside(m_spread), start = Aside(180) * Between({0, m_radius});
        const Vector3 inBox = m_box * Vector3{Between({-0.5F, 0.5F}), Between({-0.5F, 0.5F}), Between({-0.5F, 0.5F})};
        particle.position = start + inBox;
        particle.velocity = way * Between(m_speed);
        if (!m_onPage) {
            particle.position = place.Point(particle.position);
            particle.velocity = place.Direction(particle.velocity);
        }
        particle.life = Between(m_life);
        particle.size = Between(m_size) * scale;
        particle.angle = Between(m_angle);
        particle.spin = Between(m_spin);
        if (!m_colors.empty()) particle.color = LooksRandom().Pick(m_colors);
        m_particles.push_back(particle);
    }
}

void ParticleSystem::Step(float seconds) {
    const Vector3 gravity = m_gravity * (m_onPage ? 1 : Object().WorldScale().x);
    const float kept = std::exp(-m_drag * seconds);
    for (Particle& particle : m_particles) {
        particle.age += seconds;
        particle.velocity = particle.velocity * kept + gravity * seconds;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
    }
    std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.life; });
}

void ParticleSystem::OnLateFrame() {
    const float seconds = Clock::FrameSeconds();
    if (!m_particles.empty()) Step(seconds);
    if (!m_playing) return;
    m_time += seconds;
    if (m_time < 0) return;
    if (!m_burstDone && m_burst > 0) Emit(m_burst);
    m_burstDone = true;
    m_due += m_rate * seconds;
    Emit(int(std::min(float(m_most), m_due)));
    m_due -= std::floor(m_due);
    if (m_time < m_duration) return;
    if (m_loops)
        Launch();
    else
        m_playing = false;
}

Color ParticleSystem::ColorOf(const Particle& particle) const {
    const float part = particle.age / particle.life;
    return m_fade.IsEmpty() ? particle.color : particle.color.WithAlpha(particle.color.a * m_fade.At(part));
}

float ParticleSystem::SizeOf(const Particle& particle) const {
    return m_growth.IsEmpty() ? particle.size : particle.size * m_growth.At(particle.age / particle.life);
}

void ParticleSystem::Prepare(const Camera& camera) {
    QuadRenderer::Clear();
    const Quaternion turn = camera.Object().Rotation();
    const Vector3 right = turn * Right, up = turn * Up;
    for (const Particle& particle : m_particles) {
        const Vector3 middle = particle.position;
        const float angle = particle.angle * DegreesToRadians, half = SizeOf(particle) / 2;
        const Vector3 x = (right * std::cos(angle) + up * std::sin(angle)) * half;
        const Vector3 y = (up * std::cos(angle) - right * std::sin(angle)) * half;
        const PackedColor color = ColorOf(particle);
        Add({middle - x - y, middle + x - y, middle + x + y, middle - x + y}, {color, color, color, color});
    }
    Finish();
}

void ParticleSystem::SetOnPage() {
    if (!std::exchange(m_onPage, true) && IsRunning()) Renderer::OnDisabled();
}

void ParticleSystem::WriteQuads(std::vector<CanvasVertex>& vertices) const {
    for (const Particle& particle : m_particles) {
        const float angle = particle.angle * DegreesToRadians, half = SizeOf(particle) / 2;
        const Vector2 middle = particle.position.XY(), x{std::cos(angle) * half, std::sin(angle) * half}, y{-x.y, x.x};
        const PackedColor color = ColorOf(particle);
        vertices.push_back({middle - x - y, {0, 1}, color});
        vertices.push_back({middle + x - y, {1, 1}, color});
        vertices.push_back({middle + x + y, {1, 0}, color});
        vertices.push_back({middle - x + y, {0, 0}, color});
    }
}

}  // namespace engine
