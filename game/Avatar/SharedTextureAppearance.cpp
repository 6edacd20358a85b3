/*
 * Puts the configured material on the model's renderer when the component is created, after
 * shifting the material's main texture to the configured offset.
 */
#include "game/Avatar/SharedTextureAppearance.h"

#include "engine/graphics/Renderer.h"

namespace kickvane {

ENGINE_COMPONENT(SharedTextureAppearance);

void SharedTextureAppearance::DescribeFields(engine::FieldList& fields) {
    fields("material", m_material);
    fields("textureOffset", m_textureOffset);
}

void SharedTextureAppearance::OnCreated() {
    const auto material = engine::Material::Load(m_material);
    auto* mesh = Object().GetInChildren<engine::Renderer>(true);
    // Without the material or a renderer the model keeps the look it has.
    if (!material || !mesh) return;
    material->SetTextureOffset("_MainTex", m_textureOffset);
    mesh->SetMaterial(material);
}

}  // namespace kickvane
