#pragma once

#include <memory>

#include "engine/ui/Widget.h"

namespace engine {

class Material;
class Texture;

// A texture of its own: a downloaded picture, or something that a camera drew.
class TextureView : public Widget {
public:
    const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }
    void SetTexture(std::shared_ptr<Texture> texture);
    void SetMaterial(std::shared_ptr<Material> material);
    const std::shared_ptr<Material>& GetMaterial() const { return m_material; }
    // The part of the texture that is shown, 0 to 1, from its lower left corner.
    void SetVisible(const Rect& part);

    void Draw(Brush& brush) override;
    void DescribeFields(FieldList& fields) override;

private:
    std::shared_ptr<Texture> m_texture;
    std::shared_ptr<Material> m_material;
    Rect m_part{0, 0, 1, 1};
};

}  // namespace engine
