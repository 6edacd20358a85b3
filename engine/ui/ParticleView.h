#pragma once

#include "engine/ui/Widget.h"

namespace engine {

class ParticleSystem;

// Particles on the page, drawn in this widget's place. Their lengths are page units:
//   <particles name="Stars" sprite="star" size="600 600"><ParticleSystem burst="20" speed="300 500" size="30
//   60"/></particles>
class ParticleView : public Widget {
public:
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnLateFrame() override;
    void Draw(Brush& brush) override;

private:
    PictureName m_sprite;
    Ref<ParticleSystem> m_particles;
    bool m_wasAlive = false;
};

}  // namespace engine
