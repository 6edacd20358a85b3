#include "engine/graphics/Material.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/core/Log.h"
#include "engine/graphics/Shader.h"
#include "engine/storage/Content.h"
#include "engine/storage/Xml.h"

namespace engine {
namespace {

std::map<std::string, std::weak_ptr<Material>, std::less<>>& Loaded() {
    static std::map<std::string, std::weak_ptr<Material>, std::less<>> materials;
    return materials;
}

int g_lastNumber = 0;

}  // namespace

std::shared_ptr<Material> Material::Make(std::string_view shader, std::string name) {
    const Shader* found = Shader::Find(shader);
    if (!found) {
        LogError("the material {} asks for a shader {}, which there is not", name, shader);
        found = Shader::Find("Unlit");
    }
    std::shared_ptr<Material> material(new Material);
    material->m_name = std::move(name);
    material->m_shader = found;
    material->m_number = ++g_lastNumber;
    return material;
}

std::shared_ptr<Material> Material::Load(std::string_view address) {
    const std::string path = Content::Resolve(address, {".material"}).value_or(std::string(address));
    if (const auto found = Loaded().find(path); found != Loaded().end())
        if (auto material = found->second.lock()) return material;
    const std::optional<std::string> text = Content::Read(path);
    pugi::xml_document document;
    if (!text || !ReadXml(document, *text, path, LargestFile) || !document.child("material"))
        LogError("the material {} is {}", address, text ? "no valid file" : "missing");
    const pugi::xml_node node = document.child("material");
    auto material = Make(node.attribute("shader").as_string("Lit"), path);
    for (const pugi::xml_attribute& attribute : node.attributes()) {
        const std::string_view name = attribute.name(), value = attribute.value();
        if (name == "shader") continue;
        if (name == "twoSided") {
            material->m_twoSided = ToBool(value);
            continue;
        }
        if (name.ends_with("Tex")) {
            const std::shared_ptr<Texture> texture = Texture::Load(value);
            if (!texture) break;  // it would be tried anew wherever the file names it, for minutes
            texture->SetWrap(Texture::Wrap::Repeat);
            material->SetTexture(name, texture);
        } else if (const auto color = Color::Parse(value)) {
            material->SetColor(name, *color);
        } else {
            std::array<float, 4> n{};
            ReadNumbers(value, n);
            material->SetVector(name, {n[0], n[1], n[2], n[3]});
        }
    }
    Loaded()[path] = material;
    return material;
}

std::shared_ptr<Material> Material::Copy() const {
    std::shared_ptr<Material> copy(new Material(*this));
    copy->m_number = ++g_lastNumber;
    return copy;
}

Material::Value& Material::At(std::string_view name, Vector4 standard) {
    ++m_version;
    const auto found = std::ranges::find(m_values, name, &Value::name);
    return found != m_values.end() ? *found : m_values.emplace_back(Value{std::string(name), standard});
}

void Material::SetVector(std::string_view name, Vector4 value) { At(name).value = value; }

void Material::SetTexture(std::string_view name, std::shared_ptr<Texture> texture) {
    const auto found = std::ranges::find(m_textures, name, &NamedTexture::name);
    if (found != m_textures.end())
        found->texture = std::move(texture);
    else
        m_textures.push_back({std::string(name), std::move(texture)});
}

void Material::SetTextureOffset(std::string_view name, Vector2 offset) {
    Vector4& value = At(std::string(name) + "_ST", {1, 1, 0, 0}).value;
    value.z = offset.x;
    value.w = offset.y;
}

Vector4 Material::GetVector(std::string_view name) const {
    const auto found = std::ranges::find(m_values, name, &Value::name);
    return found == m_values.end() ? Vector4{1, 1, 1, 1} : found->value;
}

Color Material::GetColor(std::string_view name) const {
    const Vector4 value = GetVector(name);
    return {value.x, value.y, value.z, value.w};
}

const std::shared_ptr<Texture>& Material::GetTexture(std::string_view name) const {
    static const std::shared_ptr<Texture> none;
    const auto found = std::ranges::find(m_textures, name, &NamedTexture::name);
    return found == m_textures.end() ? none : found->texture;
}

std::vector<std::shared_ptr<Texture>> Material::Textures() const {
    std::vector<std::shared_ptr<Texture>> textures;
    for (const NamedTexture& named : m_textures)
        if (named.texture) textures.push_back(named.texture);
    return textures;
}

}  // namespace engine
