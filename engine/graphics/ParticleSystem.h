#pragma once

#include <vector>

#include "engine/core/Curve.h"
#include "engine/graphics/QuadRenderer.h"

namespace engine {

struct Particle {
    Vector3 position, velocity;
    float age = 0, life = 1;  // seconds
    float size = 1, angle = 0, spin = 0;
    Color color;
    float LifeLeft() const { return life - age; }
};

// Many small pictures that fly: confetti, sparks, smoke. Lengths are those of its object; pairs are the least and the
// most.
//   <ParticleSystem texture="Assets/…/spark" additive="true" burst="30" duration="1" life="0.4 0.8" speed="4 9"
//   spread="60"
//       size="0.2 0.5" gravity="0 -9 0" colors="#FFE93F; #FFFFFF" fade="0:1 1:0"/>
// It shoots along its object's up axis, plays when it is activated, and then again from the start.
class ParticleSystem : public QuadRenderer {
public:
    // With all particle systems below it.
    void Play();
    void Stop();  // what flies, flies on
    void Clear();
    void Emit(int count);
    bool IsPlaying() const { return m_playing; }
    bool IsSeen() const { return m_playing || !m_particles.empty(); }

    // Those that fly now; may be changed. In the world's space, or in the object's on a page.
    std::vector<Particle>& Particles() { return m_particles; }
    bool IsOnPage() const { return m_onPage; }
    // All that start from now on.
    void SetColor(const Color& color) { m_colors = {color}; }

    // For pages, which draw them in a widget's place: cameras leave them alone, and they follow their object.
    void SetOnPage();
    void WriteQuads(std::vector<CanvasVertex>& vertices) const;
    const std::shared_ptr<Texture>& GetTexture() const;
    bool IsAdditive() const { return m_additive; }

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

protected:
    void Prepare(const Camera& camera) override;

private:
    void Launch();
    void Step(float seconds);
    Color ColorOf(const Particle& particle) const;
    float SizeOf(const Particle& particle) const;

    std::string m_textureName;
    bool m_additive = false, m_loops = false, m_plays = true, m_onPage = false;
    float m_rate = 0, m_duration = 1, m_delay = 0, m_spread = 30, m_radius = 0, m_drag = 0;
    int m_burst = 0, m_most = 500;
    Vector2 m_life{1, 1}, m_speed{1, 1}, m_size{1, 1}, m_angle, m_spin;
    Vector3 m_gravity, m_box;
    std::vector<Color> m_colors{White};
    Curve m_fade, m_growth;

    std::vector<Particle> m_particles;
    bool m_playing = false, m_burstDone = false;
    float m_time = 0, m_due = 0;
};

}  // namespace engine
