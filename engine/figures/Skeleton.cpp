#include "engine/figures/Skeleton.h"

#include <algorithm>

#include "engine/graphics/Bones.h"
#include "engine/graphics/Model.h"

namespace engine {

ENGINE_COMPONENT(Skeleton);

std::string_view BoneName(std::string_view name) {
    const std::size_t colon = name.find(':');
    return colon == std::string_view::npos ? name : name.substr(colon + 1);
}

void Skeleton::Build(const Skin& skin) {
    m_bones.clear();
    for (const std::string& name : skin.bones) {
        SceneObject* object = Object().DescendantOptional(name);
        if (!object) continue;
        const int parent = object->Parent() ? FindBone(BoneName(object->Parent()->Name())) : -1;
        m_bones.push_back({std::string(BoneName(name)), parent, object->LocalPosition(), object});
    }
    if (m_bones.empty()) m_bones.emplace_back();
    m_hips = 0;
    m_pose.rotations.assign(m_bones.size(), {});
    m_pose.hips = m_bones.front().restPosition;
    m_places.resize(m_bones.size());
    m_turns.resize(m_bones.size());
    Apply();
}

int Skeleton::FindBone(std::string_view name) const {
    const auto found = std::ranges::find(m_bones, name, &Bone::name);
    return found == m_bones.end() ? -1 : static_cast<int>(found - m_bones.begin());
}

void Skeleton::UpdatePlaces() {
    for (std::size_t i = 0; i < m_bones.size(); ++i) {
        const Bone& bone = m_bones[i];
        const Vector3 position = int(i) == m_hips ? m_pose.hips : bone.restPosition;
        const Quaternion rotation = m_pose.rotations[i];
        if (bone.parent < 0) {
            m_turns[i] = rotation;
            m_places[i] = Matrix4::Place(position, rotation, One3);
        } else {
            m_turns[i] = m_turns[std::size_t(bone.parent)] * rotation;
            m_places[i] = Matrix4::Place(m_places[std::size_t(bone.parent)].Point(position), m_turns[i], One3);
        }
    }
}

void Skeleton::Apply() {
    UpdatePlaces();
    for (std::size_t i = 0; i < m_bones.size(); ++i) {
        SceneObject* object = m_bones[i].object;
        if (!object) continue;
        if (int(i) == m_hips) object->SetLocalPosition(m_pose.hips);
        object->SetLocalRotation(m_pose.rotations[i]);
    }
    std::erase_if(m_worn, [](const Worn& worn) { return worn.bones.expired(); });
    for (Worn& worn : m_worn) Update(worn);
}

void Skeleton::Update(Worn& worn) const {
    const std::shared_ptr<Bones> bones = worn.bones.lock();
    if (!bones) return;
    for (std::size_t i = 0; i < worn.numbers.size(); ++i) {
        const int number = std::max(worn.numbers[i], 0);
        // Both are turns and shifts only, which saves most of a full product.
        const Matrix4 &place = m_places[std::size_t(number)], &toBone = worn.skin->toBone[i];
        Matrix4 product;
        for (std::size_t column = 0; column < 4; ++column)
            for (std::size_t row = 0; row < 3; ++row)
                product.m[column * 4 + row] =
                    place.m[row] * toBone.m[column * 4] + place.m[row + 4] * toBone.m[column * 4 + 1] +
                    place.m[row + 8] * toBone.m[column * 4 + 2] + (column == 3 ? place.m[row + 12] : 0);
        bones->Set(i, product);
    }
}

std::shared_ptr<Bones> Skeleton::BonesFor(const std::shared_ptr<const Skin>& skin) {
    for (Worn& worn : m_worn)
        if (worn.skin == skin || (worn.skin->bones == skin->bones && worn.skin->toBone == skin->toBone))
            if (auto bones = worn.bones.lock()) return bones;
    auto bones = std::make_shared<Bones>();
    Worn& worn = m_worn.emplace_back(Worn{skin, bones});
    for (const std::string& name : skin->bones) worn.numbers.push_back(FindBone(BoneName(name)));
    if (!m_bones.empty()) Update(worn);
    return bones;
}

}  // namespace engine
