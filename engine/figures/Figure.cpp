#include "engine/figures/Figure.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/figures/SkinnedRenderer.h"
#include "engine/graphics/Model.h"

namespace engine {

ENGINE_COMPONENT(Figure);
ENGINE_COMPONENT(Socket);

void Figure::DescribeFields(FieldList& fields) {
    fields("model", m_model);
    fields("materials", m_materials);
}

void Figure::OnCreated() {
    const auto model = Model::Load(m_model);
    if (!model) return;
    const auto& nodes = model->Nodes();
    std::vector<SceneObject*> made(nodes.size(), &Object());
    const Skin* skin = nullptr;
    int first = 0;
    for (std::size_t i = 1; i < nodes.size(); ++i) {
        const Model::Node& node = nodes[i];
        SceneObject& parent = *made[std::size_t(std::max(node.parent, 0))];
        made[i] = parent.ChildOptional(node.name);
        if (!made[i]) {
            made[i] = SceneObject::Make(node.name, &parent);
            made[i]->SetLocalPosition(node.position);
            made[i]->SetLocalRotation(node.rotation);
        }
        if (node.parent <= 0) made[i]->SetSiblingIndex(first++);  // before what he wears
        if (node.skin && !skin) skin = node.skin.get();
    }
    if (!skin) return;
    auto* skeleton = Object().GetOrAdd<Skeleton>();
    skeleton->Build(*skin);
    for (std::size_t i = 1; i < nodes.size(); ++i) {
        const Model::Node& node = nodes[i];
        if (!node.mesh) continue;
        auto* renderer = made[i]->Add<SkinnedRenderer>();
        renderer->SetMesh(*model, int(i));
        renderer->SetCastsShadow(true);
        if (node.hidden) made[i]->SetActive(false);
        for (const std::string& dress : m_materials) {
            const std::size_t sign = dress.find('=');
            if (node.name.ends_with(":" + dress.substr(0, sign)))
                renderer->SetAllMaterials(Material::Load(dress.substr(sign + 1)));
        }
        if (node.parent > 0 && nodes[std::size_t(node.parent)].mesh)
            made[std::size_t(node.parent)]->Require<SkinnedRenderer>().AddSimpler(node.mesh);
    }
}

void Socket::OnCreated() {
    const auto* skeleton = Object().GetInParents<Skeleton>();
    SceneObject* place = skeleton ? skeleton->Object().DescendantOptional(m_on) : nullptr;
    if (place)
        Object().SetParent(place, Keep::Local);
    else
        LogError("{} has nothing named {} to be put on", Object().Path(), m_on);
}

}  // namespace engine
