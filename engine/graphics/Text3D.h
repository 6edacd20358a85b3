#pragma once

#include <string>

#include "engine/graphics/Renderer.h"

namespace engine {

// Words in the world, centred on their object, read by whoever looks along its forward axis.
//   <Text3D text="Goal!" font="head" size="2" color="#FFE93F"/>
// With grow="0.1" every letter is that much fatter on all sides: put it behind a plain one as an outline.
class Text3D : public Renderer {
public:
    const std::string& Text() const { return m_text; }
    void SetText(std::string text);
    void SetColor(const Color& color);
    const Color& GetColor() const { return m_color; }
    float Width();  // of its longest line

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

protected:
    void Prepare(const Camera& camera) override;

private:
    void Build();

    std::string m_text, m_font = "head";
    float m_size = 1, m_grow = 0;
    float m_width = 0;
    Color m_color;
    int m_generation = -1;  // of the atlas that the letters lie in
};

// A picture standing in the world.  <SpriteRenderer texture="Assets/…/mark" size="2 2" color="#FFFFFF"/>
class SpriteRenderer : public Renderer {
public:
    void SetTexture(std::shared_ptr<Texture> texture);
    void SetColor(const Color& color);
    Color GetColor() const;
    void SetSize(Vector2 size);

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

private:
    std::string m_textureName;
    Vector2 m_size;  // 0: as the texture, 100 pixels a unit
    Color m_color;
};

}  // namespace engine
