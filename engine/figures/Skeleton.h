#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/figures/Pose.h"
#include "engine/scene/Component.h"

namespace engine {

class Bones;
class Model;
struct Skin;

// The name that a bone has on every skeleton: "Player:Hips" and "PlayerModelEdit:Hips" are both "Hips".
std::string_view BoneName(std::string_view name);

// The bones below its object. They are scene objects, so that things can be put on them and their places be asked;
// their poses are computed here, in one go.
class Skeleton : public Component {
public:
    struct Bone {
        std::string name;  // without what stands before the colon
        int parent = -1;
        Vector3 restPosition;
        Ref<SceneObject> object;
    };

    // Takes the objects that the skin names, wherever they lie below this one.
    void Build(const Skin& skin);

    const std::vector<Bone>& GetBones() const { return m_bones; }
    int FindBone(std::string_view name) const;  // -1 for none
    int Hips() const { return m_hips; }

    // Change it, then call Apply: bones and skinned meshes follow.
    Pose& GetPose() { return m_pose; }
    void Apply();
    // Where a bone is in the skeleton's own space, after UpdatePlaces or Apply.
    const Matrix4& PlaceOf(int bone) const { return m_places[std::size_t(bone)]; }
    // -1, the parent of the topmost bones: the skeleton itself.
    Quaternion TurnOf(int bone) const { return bone < 0 ? Quaternion{} : m_turns[std::size_t(bone)]; }
    void UpdatePlaces();

    // For a mesh whose vertices hang on these bones; kept up to date from now on.
    std::shared_ptr<Bones> BonesFor(const std::shared_ptr<const Skin>& skin);

private:
    struct Worn {
        std::shared_ptr<const Skin> skin;
        std::weak_ptr<Bones> bones;
        std::vector<int> numbers;  // of the skin's bones here; -1: the skeleton lacks it
    };
    void Update(Worn& worn) const;

    std::vector<Bone> m_bones;  // parents before children; at least one once it is built
    int m_hips = 0;
    Pose m_pose;
    std::vector<Matrix4> m_places;
    std::vector<Quaternion> m_turns;
    std::vector<Worn> m_worn;
};

}  // namespace engine
