#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

namespace engine {

class Shader;

// How a surface looks: a shader with named values and textures ("_MainTex", "_ShirtColor"). Whoever holds the same
// material sees its changes; Copy() gives one of one's own.
//
// Files, NAME.material:  <material shader="Kit" _ShirtColor="#D01020" _ShirtTex="Assets/…/kit_5_plain"/>
// twoSided="true" shows the back of its triangles too. Shaders and their values:
//   Lit      _MainTex _Color _Gloss           plain surfaces under the sun
//   Skin     _MainTex _Color                  the texture's alpha tells how much of the skin colour a texel takes
//   Kit      _ShirtTex _ShirtColor _BorderShirtColor _TrouserColor _FoldTex _DecalTex _DecalColor
//   Decal    _MainTex _Color                  as Lit, on cloth: white takes the colour, black the opposite tone
//   Metal    _MainTex _Color                  _MainTex is what the metal mirrors
//   Unlit    _MainTex _Color _BlendTex _Blend light lies in the vertex colours; blends over to a second texture
//   Glass    _MainTex _Color                  as Unlit, with see-through parts: nets, wires
//   Cutout   _MainTex _Color                  as Unlit, cut where alpha is below a half
//   Crowd    _MainTex _ColorA _ColorB _Joy    as Cutout; people of both colours, who jump for joy, or keep still
//   Flag     _MainTex _ColorA _ColorB _Wave   the texture's red and green mark the colours; waves along u
//   Cloth    _MainTex _Wave                   as Flag, in the texture's own colours
//   Chalk    _Color                           lines on the ground, whole at any distance: u and v count half widths
//                                             from their middle
//   Grass    _PatternTex _DetailTex _Color    takes shadows
//            _Worn                            x, z and half the size of a torn place
//   Sky      _MainTex _Color                  no fog, behind everything
//   Additive _MainTex _Color                  adds light: sparks, glows
//   Text     _MainTex _Color                  only the texture's alpha counts
//   Icon     _MainTex _ColorA _ColorB         flat pictures in two colours, for widgets
class Material {
public:
    static constexpr std::size_t LargestFile = 4 << 10;  // many times what one needs

    // The same address gives the same material as long as somebody holds it. A plain one, after an error line, when it
    // is missing.
    static std::shared_ptr<Material> Load(std::string_view address);
    static std::shared_ptr<Material> Make(std::string_view shader, std::string name = "a material");
    std::shared_ptr<Material> Copy() const;

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }

    void SetColor(std::string_view name, const Color& color) { SetVector(name, {color.r, color.g, color.b, color.a}); }
    void SetNumber(std::string_view name, float value) { SetVector(name, {value, 0, 0, 0}); }
    void SetVector(std::string_view name, Vector4 value);
    void SetTexture(std::string_view name, std::shared_ptr<Texture> texture);  // none: the shader's own
    // Shows what lies that far to the right and up in the texture, in parts of its size.
    void SetTextureOffset(std::string_view name, Vector2 offset);

    Color GetColor(std::string_view name) const;
    float GetNumber(std::string_view name) const { return GetVector(name).x; }
    Vector4 GetVector(std::string_view name) const;
    const std::shared_ptr<Texture>& GetTexture(std::string_view name) const;
    std::vector<std::shared_ptr<Texture>> Textures() const;

    void SetTwoSided(bool twoSided) { m_twoSided = twoSided; }

    const Shader& GetShader() const { return *m_shader; }
    int Number() const { return m_number; }  // unlike that of every other material

private:
    friend class Shader;
    struct Value {
        std::string name;
        Vector4 value;
    };
    struct NamedTexture {
        std::string name;
        std::shared_ptr<Texture> texture;
    };
    Material() = default;
    Value& At(std::string_view name, Vector4 standard = {});

    std::string m_name;
    const Shader* m_shader = nullptr;
    std::vector<Value> m_values;
    std::vector<NamedTexture> m_textures;
    bool m_twoSided = false;
    int m_number = 0;
    int m_version = 0;  // grows with every change
};

}  // namespace engine
