#include "engine/figures/SkinnedRenderer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/graphics/Bones.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Model.h"
#include "engine/graphics/Screen.h"

namespace engine {

ENGINE_COMPONENT(SkinnedRenderer);

void SkinnedRenderer::SetMesh(const Model& model, int node) {
    const Model::Node& source = model.Nodes()[std::size_t(node)];
    m_mesh = source.mesh;
    m_shapes = {m_mesh};
    m_skin = source.skin;
    m_reach = m_mesh->Radius();  // arms and legs leave the place that they have at rest
    for (std::size_t part = 0; part < m_mesh->Parts().size(); ++part)
        SetMaterial(model.Materials()[std::size_t(m_mesh->Parts()[part].material)], int(part));
    if (auto* skeleton = Object().GetInParents<Skeleton>()) {
        PutOn(*skeleton);
        return;
    }
    m_bones = std::make_shared<Bones>();
    for (std::size_t i = 0; i < m_skin->bones.size(); ++i) m_bones->Set(i, {});
}

void SkinnedRenderer::PutOn(Skeleton& skeleton) {
    m_skeleton = &skeleton;
    if (m_skin) m_bones = skeleton.BonesFor(m_skin);
}

void SkinnedRenderer::AddSimpler(std::shared_ptr<Mesh> mesh) {
    m_shapes.push_back(mesh);
    m_shadowMesh = std::move(mesh);
}

void SkinnedRenderer::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("mesh", m_address);
    fields("materials", m_materialNames);
    fields("covers", m_covers);
}

void SkinnedRenderer::OnCreated() {
    if (m_address.empty()) return;
    const std::size_t mark = m_address.find('#');
    const auto model = Model::Load(m_address.substr(0, mark));
    if (!model) return;
    const std::string name = mark == std::string::npos ? Name() : m_address.substr(mark + 1);
    const Model::Node* node = model->FindNode(name);
    if (node && node->mesh && node->skin)
        SetMesh(*model, int(node - model->Nodes().data()));
    else
        LogError("{} wants the skinned mesh {}, which {} does not have", Object().Path(), name, model->Address());
    for (std::size_t part = 0; part < m_materialNames.size(); ++part)
        SetMaterial(Material::Load(m_materialNames[part]), int(part));
}

void SkinnedRenderer::OnEnabled() {
    Renderer::OnEnabled();
    if (m_covers.empty() || !m_skeleton) return;
    m_covered = m_skeleton->Object().GetInChildren<SkinnedRenderer>(true);
    if (m_covered)
        for (const int part : m_covers) m_covered->Cover(part, true);
}

void SkinnedRenderer::OnDisabled() {
    Renderer::OnDisabled();
    if (m_covered)
        for (const int part : m_covers) m_covered->Cover(part, false);
    m_covered = nullptr;
}

void SkinnedRenderer::Prepare(const Camera& camera) {
    if (m_shapes.size() < 2) return;
    // Pixels from head to foot decide how much detail can be seen.
    constexpr float pixelsForFull = 190, pixelsForMiddle = 120;
    const float distance = std::max(Distance(camera.Object().Position(), Place().Point(m_mesh->Centre())), 0.01F);
    const float seen = 2 * distance * std::tan(camera.FieldOfView() * DegreesToRadians / 2);
    const float pixels = 8 * Object().WorldScale().y / seen * float(Screen::Height());
    const std::size_t wanted = pixels > pixelsForFull ? 0 : pixels > pixelsForMiddle ? 1 : 2;
    m_mesh = m_shapes[std::min(wanted, m_shapes.size() - 1)];
}

const Matrix4& SkinnedRenderer::Place() const {
    return m_skeleton ? m_skeleton->Object().LocalToWorld() : Object().LocalToWorld();
}

}  // namespace engine
