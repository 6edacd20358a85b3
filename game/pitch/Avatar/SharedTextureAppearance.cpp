#include <string>

#include "engine/core/Math.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Gives a model its look from a region of a texture that several items share: one mesh in other colours.
class SharedTextureAppearance : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override {
        fields("material", m_material);
        fields("textureOffset", m_textureOffset);
    }

    void OnCreated() override {
        const auto material = engine::Material::Load(m_material);
        auto* mesh = Object().GetInChildren<engine::Renderer>(true);
        if (!material || !mesh) return;
        material->SetTextureOffset("_MainTex", m_textureOffset);
        mesh->SetMaterial(material);
    }

private:
    std::string m_material;
    engine::Vector2 m_textureOffset;
};

ENGINE_COMPONENT(SharedTextureAppearance);

}  // namespace kickvane
