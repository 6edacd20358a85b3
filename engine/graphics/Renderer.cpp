#include "engine/graphics/Renderer.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/graphics/Model.h"
#include "engine/graphics/World.h"

namespace engine {

ENGINE_COMPONENT(MeshRenderer);
ENGINE_COMPONENT(ModelTree);

const std::shared_ptr<Material>& Renderer::SharedMaterial(int part) const {
    static const std::shared_ptr<Material> none;
    return part >= 0 && part < MaterialCount() ? m_materials[std::size_t(part)] : none;
}

void Renderer::SetMaterial(std::shared_ptr<Material> material, int part) {
    if (part < 0) return;
    if (part >= MaterialCount()) m_materials.resize(std::size_t(part) + 1);
    m_materials[std::size_t(part)] = std::move(material);
    if (std::size_t(part) < m_own.size()) m_own[std::size_t(part)] = false;
}

void Renderer::SetAllMaterials(const std::shared_ptr<Material>& material) {
    for (int part = 0; part < std::max(MaterialCount(), 1); ++part) SetMaterial(material, part);
}

Material& Renderer::OwnMaterial(int part) {
    const auto index = std::size_t(std::max(part, 0));
    if (index >= m_materials.size()) m_materials.resize(index + 1);
    if (index >= m_own.size()) m_own.resize(index + 1);
    if (!m_own[index]) {
        auto& material = m_materials[index];
        material = material ? material->Copy() : Material::Make("Lit", Name());
        m_own[index] = true;
    }
    return *m_materials[index];
}

void Renderer::Cover(int part, bool covered) {
    constexpr int MostParts = 64;  // content names them, and may name any
    if (part < 0 || part >= MostParts) return;
    if (std::size_t(part) >= m_covers.size()) m_covers.resize(std::size_t(part) + 1);
    m_covers[std::size_t(part)] += covered ? 1 : -1;
}

void Renderer::DescribeFields(FieldList& fields) {
    fields("castsShadow", m_castsShadow);
    fields("sortOrder", m_sortOrder);
}

void Renderer::OnEnabled() { World::Add(*this); }
void Renderer::OnDisabled() { World::Remove(*this); }

// --- meshes

void MeshRenderer::SetMesh(std::shared_ptr<Mesh> mesh) { m_mesh = std::move(mesh); }

void MeshRenderer::SetMesh(const Model& model, const Mesh& mesh) {
    for (const Model::Node& node : model.Nodes())
        if (node.mesh.get() == &mesh) m_mesh = node.mesh;
    for (std::size_t part = 0; part < mesh.Parts().size(); ++part)
        SetMaterial(model.Materials()[std::size_t(mesh.Parts()[part].material)], int(part));
}

void MeshRenderer::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("mesh", m_address);
    fields("materials", m_materialNames);
}

void MeshRenderer::OnCreated() {
    const std::size_t mark = m_address.find('#');
    if (const auto model = m_address.empty() ? nullptr : Model::Load(m_address.substr(0, mark))) {
        const std::string name = mark == std::string::npos ? Name() : m_address.substr(mark + 1);
        const Model::Node* node = model->FindNode(name);
        if (node && node->mesh)
            SetMesh(*model, *node->mesh);
        else
            LogError("{} wants the mesh {}, which {} does not have", Object().Path(), name, model->Address());
    }
    for (std::size_t part = 0; part < m_materialNames.size(); ++part)
        SetMaterial(Material::Load(m_materialNames[part]), int(part));
}

void ModelTree::DescribeFields(FieldList& fields) {
    fields("model", m_model);
    fields("only", m_only);
    fields("castsShadow", m_castsShadow);
}

void ModelTree::OnCreated() {
    const auto model = Model::Load(m_model);
    if (!model) return;
    std::vector<SceneObject*> made(model->Nodes().size());
    for (std::size_t i = 0; i < made.size(); ++i) {
        const Model::Node& node = model->Nodes()[i];
        SceneObject* parent = node.parent < 0 ? &Object() : made[std::size_t(node.parent)];
        const bool wanted = node.parent >= 0 || m_only.empty() || std::ranges::count(m_only, node.name) > 0;
        if (!parent || !wanted) continue;
        SceneObject* object = parent->ChildOptional(node.name);
        if (!object) {
            object = SceneObject::Make(node.name, parent);
            object->SetLocalPosition(node.position);
            object->SetLocalRotation(node.rotation);
            object->SetLocalScale(node.scale);
            object->SetActive(!node.hidden);
        }
        made[i] = object;
        if (!node.mesh || object->Get<Renderer>()) continue;
        auto* renderer = object->Add<MeshRenderer>();
        renderer->SetMesh(*model, *node.mesh);
        renderer->SetCastsShadow(m_castsShadow);
    }
}

}  // namespace engine
