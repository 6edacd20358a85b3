#include "engine/ui/ParticleView.h"

#include "engine/graphics/ParticleSystem.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Sprites.h"

namespace engine {

ENGINE_WIDGET(ParticleView, "particles");

void ParticleView::DescribeFields(FieldList& fields) {
    Widget::DescribeFields(fields);
    fields("sprite", m_sprite);
}

void ParticleView::OnCreated() {
    Widget::OnCreated();
    m_particles = Get<ParticleSystem>();
    if (m_particles) m_particles->SetOnPage();
}

void ParticleView::OnLateFrame() {
    const bool alive = m_particles && m_particles->IsSeen();
    if (alive || m_wasAlive) MarkChanged();
    m_wasAlive = alive;
}

void ParticleView::Draw(Brush& brush) {
    if (!m_particles) return;
    const SpriteImage* sprite = m_sprite.empty() ? nullptr : Sprites::Find(m_sprite);
    const Region region = sprite ? sprite->region : Region{m_particles->GetTexture()};
    if (m_particles->IsAdditive()) brush.SetMaterial(m_particles->SharedMaterial());
    static std::vector<CanvasVertex> vertices;
    vertices.clear();
    m_particles->WriteQuads(vertices);
    const Vector2 size = region.to - region.from;
    for (std::size_t i = 0; i + 3 < vertices.size(); i += 4) {
        std::array<CanvasVertex, 4> corners{vertices[i], vertices[i + 1], vertices[i + 2], vertices[i + 3]};
        for (CanvasVertex& corner : corners)
            corner.texture = region.from + Vector2{corner.texture.x * size.x, corner.texture.y * size.y};
        brush.Corners(region.texture, corners);
    }
}

}  // namespace engine
