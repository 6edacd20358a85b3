#pragma once

#include <memory>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/scene/Component.h"

namespace engine {

class Bones;
class Camera;
class Model;

// Something that cameras see: a mesh at its object's place, with a material for each of its parts.
class Renderer : public Component {
public:
    int MaterialCount() const { return static_cast<int>(m_materials.size()); }
    // Shared with everybody who holds it.
    const std::shared_ptr<Material>& SharedMaterial(int part = 0) const;
    void SetMaterial(std::shared_ptr<Material> material, int part = 0);
    void SetAllMaterials(const std::shared_ptr<Material>& material);
    // This renderer's own copy, made when first asked for.
    Material& OwnMaterial(int part = 0);

    // Parts that something else covers are not drawn. Everybody who covers one uncovers it again.
    void Cover(int part, bool covered);

    const std::shared_ptr<Mesh>& GetMesh() const { return m_mesh; }
    void SetCastsShadow(bool casts) { m_castsShadow = casts; }
    // See-through things are drawn by their order, then from far to near.
    void SetSortOrder(int order) { m_sortOrder = order; }

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Before a camera draws it: for things that turn towards the camera.
    virtual void Prepare(const Camera&) {}
    // Where the mesh is drawn.
    virtual const Matrix4& Place() const { return Object().LocalToWorld(); }

    std::shared_ptr<Mesh> m_mesh, m_shadowMesh;  // the shadow's own, simpler shape; none: the same
    std::vector<std::shared_ptr<Material>> m_materials;
    std::shared_ptr<Bones> m_bones;  // none: not skinned
    float m_reach = 0;               // beyond the mesh's own radius

private:
    friend class World;
    std::vector<int> m_covers;  // by how many each part is covered
    std::vector<bool> m_own;    // which materials are copies of its own
    bool m_castsShadow = false;
    int m_sortOrder = 0;
};

// <MeshRenderer mesh="Assets/…/cups#Item_Cup_01" materials="Assets/…/matGold" castsShadow="true"/>
// The mesh is that of a node in a model; without materials the model's own are used.
class MeshRenderer : public Renderer {
public:
    void SetMesh(std::shared_ptr<Mesh> mesh);
    void SetMesh(const Model& model, const Mesh& mesh);

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

private:
    std::string m_address;
    std::vector<std::string> m_materialNames;
};

// <ModelTree model="Assets/…/stadium" only="Stands;Roof"/>: all nodes of a model as children of this object, with their
// meshes. A child of the same name that is already there is used for its node.
class ModelTree : public Component {
public:
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

private:
    std::string m_model;
    std::vector<std::string> m_only;
    bool m_castsShadow = false;
};

}  // namespace engine
