#include "engine/graphics/Text3D.h"

#include <algorithm>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Font.h"

namespace engine {

ENGINE_COMPONENT(Text3D);
ENGINE_COMPONENT(SpriteRenderer);

namespace {

constexpr float LetterPixels = 96;  // height of the em in the atlas

void AddQuad(std::vector<MeshVertex>& vertices, std::vector<std::uint32_t>& indices, const Rect& place,
             const Region& region) {
    const auto start = std::uint32_t(vertices.size());
    const auto corner = [&](float x, float y, float u, float v) {
        MeshVertex& vertex = vertices.emplace_back();
        vertex.position = {x, y, 0};
        vertex.texture = {u, v};
    };
    corner(place.x, place.y, region.from.x, region.to.y);
    corner(place.x + place.width, place.y, region.to.x, region.to.y);
    corner(place.x + place.width, place.y + place.height, region.to.x, region.from.y);
    corner(place.x, place.y + place.height, region.from.x, region.from.y);
    for (const std::uint32_t i : {0, 1, 2, 0, 2, 3}) indices.push_back(start + i);
}

}  // namespace

void Text3D::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("text", m_text);
    fields("font", m_font);
    fields("size", m_size);
    fields("color", m_color);
    fields("grow", m_grow);
}

void Text3D::OnCreated() {
    m_reach = m_size * 40;
    m_mesh = Mesh::Make({}, {});
}

void Text3D::SetText(std::string text) {
    if (m_text == text) return;
    m_text = std::move(text);
    m_generation = -1;
}

void Text3D::SetColor(const Color& color) {
    m_color = color;
    for (int i = 0; i < MaterialCount(); ++i) SharedMaterial(i)->SetColor("_Color", color);
}

float Text3D::Width() {
    if (m_generation != Atlas::Generation()) Build();
    return m_width;
}

void Text3D::Prepare(const Camera&) {
    if (m_generation != Atlas::Generation()) Build();
}

void Text3D::Build() {
    m_generation = Atlas::Generation();
    Font& font = Font::Named(m_font);
    struct Letter {
        Rect place;
        Region region;
    };
    std::vector<Letter> letters;
    m_width = 0;
    const std::vector<std::string> lines = Split(m_text, '\n');
    float y = m_size * (0.5F * float(lines.size() - 1) - 0.35F);
    for (const std::string& line : lines) {
        const std::u32string characters = CodePoints(line);
        const std::size_t start = letters.size();
        float x = 0;
        for (std::size_t i = 0; i < characters.size(); ++i) {
            if (i > 0) x += font.Kerning(characters[i - 1], characters[i], m_size);
            const Glyph& glyph = font.GetGlyph(characters[i], m_size, LetterPixels / m_size, m_grow);
            if (glyph.box.width > 0)
                letters.push_back(
                    {{x + glyph.box.x, y + glyph.box.y, glyph.box.width, glyph.box.height}, glyph.region});
            x += font.Advance(characters[i], m_size);
        }
        for (std::size_t i = start; i < letters.size(); ++i) letters[i].place.x -= x / 2;
        m_width = std::max(m_width, x);
        y -= m_size;
    }
    std::ranges::stable_sort(letters, {}, [](const Letter& letter) { return letter.region.texture.get(); });

    std::vector<MeshVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Mesh::Part> parts;
    m_materials.clear();
    const Texture* texture = nullptr;
    for (const Letter& letter : letters) {
        if (letter.region.texture.get() != texture) {
            texture = letter.region.texture.get();
            parts.push_back({int(indices.size()), 0, int(parts.size())});
            m_materials.push_back(Material::Make("Text", Name()));
            m_materials.back()->SetTexture("_MainTex", letter.region.texture);
        }
        AddQuad(vertices, indices, letter.place, letter.region);
        parts.back().count += 6;
    }
    SetColor(m_color);
    m_mesh = Mesh::Make(std::move(vertices), std::move(indices), std::move(parts), Name());
}

void SpriteRenderer::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("texture", m_textureName);
    fields("size", m_size);
    fields("color", m_color);
}

void SpriteRenderer::OnCreated() {
    if (!SharedMaterial()) SetMaterial(Material::Make("Glass", Name()));
    if (!m_textureName.empty())
        SetTexture(Texture::Load(m_textureName));
    else
        SetSize(m_size);
    SetColor(m_color);
}

void SpriteRenderer::SetTexture(std::shared_ptr<Texture> texture) {
    if (m_size == Vector2{} && texture) m_size = {float(texture->Width()) / 100, float(texture->Height()) / 100};
    OwnMaterial().SetTexture("_MainTex", std::move(texture));
    SetSize(m_size);
}

void SpriteRenderer::SetSize(Vector2 size) {
    m_size = size;
    std::vector<MeshVertex> vertices;
    std::vector<std::uint32_t> indices;
    AddQuad(vertices, indices, {-size.x / 2, -size.y / 2, size.x, size.y}, {});
    m_mesh = Mesh::Make(std::move(vertices), std::move(indices), {}, Name());
}

void SpriteRenderer::SetColor(const Color& color) {
    m_color = color;
    OwnMaterial().SetColor("_Color", color);
}
Color SpriteRenderer::GetColor() const { return m_color; }

}  // namespace engine
