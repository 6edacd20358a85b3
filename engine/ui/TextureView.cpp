#include "engine/ui/TextureView.h"

#include "engine/graphics/Texture.h"
#include "engine/ui/Brush.h"

namespace engine {

ENGINE_WIDGET(TextureView, "texture");

void TextureView::SetTexture(std::shared_ptr<Texture> texture) {
    if (texture == m_texture) return;
    m_texture = std::move(texture);
    MarkChanged();
}
void TextureView::SetMaterial(std::shared_ptr<Material> material) {
    m_material = std::move(material);
    MarkChanged();
}
void TextureView::SetVisible(const Rect& part) {
    m_part = part;
    MarkChanged();
}

void TextureView::DescribeFields(FieldList& fields) {
    Widget::DescribeFields(fields);
    std::string address;
    fields("texture", address);
    if (!address.empty()) SetTexture(Texture::Load(address));
    Vector4 part{m_part.x, m_part.y, m_part.width, m_part.height};
    fields("visible", part);
    m_part = {part.x, part.y, part.z, part.w};
}

void TextureView::Draw(Brush& brush) {
    if (!m_texture && !m_material) return;
    brush.SetMaterial(m_material);
    const Region region{m_texture, {m_part.x, 1 - m_part.y - m_part.height}, {m_part.x + m_part.width, 1 - m_part.y}};
    brush.Quad(region, LocalRect(), ShownPaint());
}

}  // namespace engine
