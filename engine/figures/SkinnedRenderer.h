#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/figures/Skeleton.h"
#include "engine/graphics/Renderer.h"

namespace engine {

// A mesh that bends with a skeleton.  <SkinnedRenderer mesh="Assets/…/menu_items#Item:Gorra01"/>
// covers="5" hides those parts of the figure's body while it is worn: feet in shoes. thicker="0.05" lets it stand out.
// Without a skeleton above it, it keeps the pose in which it was made until it is put on one.
class SkinnedRenderer : public Renderer {
public:
    void SetMesh(const Model& model, int node);
    // From now on it follows this skeleton; bones are matched by their names after the colon.
    void PutOn(Skeleton& skeleton);
    Skeleton* GetSkeleton() const { return m_skeleton; }
    // Simpler shapes for when it is small on the screen, the simplest last; it also casts the shadow.
    void AddSimpler(std::shared_ptr<Mesh> mesh);

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void Prepare(const Camera& camera) override;
    const Matrix4& Place() const override;

private:
    std::string m_address;
    std::vector<std::string> m_materialNames;
    std::vector<int> m_covers;
    Ref<SkinnedRenderer> m_covered;
    std::shared_ptr<const Skin> m_skin;
    std::vector<std::shared_ptr<Mesh>> m_shapes;
    Ref<Skeleton> m_skeleton;
};

}  // namespace engine
