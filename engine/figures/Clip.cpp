#include "engine/figures/Clip.h"

#include <algorithm>
#include <map>

#include "engine/figures/Skeleton.h"

namespace engine {
namespace {

struct Spot {
    std::size_t sample, next;
    float part;
};

Spot Find(float part, std::size_t samples) {
    const float at = std::clamp(part, 0.0F, 1.0F) * float(samples - 1);
    const auto sample = std::min(std::size_t(at), samples - 1);
    return {sample, std::min(sample + 1, samples - 1), at - float(sample)};
}

Vector3 Mix(const Vector3& a, const Vector3& b, float t) { return Lerp(a, b, t); }

// Between the two samples; what stands still has one, or none where it is at rest.
template <typename T>
T At(const std::vector<T>& values, const Spot& spot, const T& rest) {
    if (values.empty()) return rest;
    const std::size_t last = values.size() - 1;
    return Mix(values[std::min(spot.sample, last)], values[std::min(spot.next, last)], spot.part);
}

}  // namespace

std::shared_ptr<const Clip> Clip::For(const std::shared_ptr<const ClipData>& data, const Skeleton& skeleton) {
    struct Known {
        std::vector<std::string> bones;
        std::weak_ptr<const Clip> clip;
    };
    static std::map<const ClipData*, std::vector<Known>> all;
    std::vector<std::string> bones;
    for (const Skeleton::Bone& bone : skeleton.GetBones()) bones.push_back(bone.name);
    std::vector<Known>& known = all[data.get()];
    std::erase_if(known, [](const Known& one) { return one.clip.expired(); });
    for (const Known& one : known)
        if (one.bones == bones) return one.clip.lock();

    auto clip = std::make_shared<Clip>();
    clip->m_data = data;
    clip->m_bones.resize(bones.size());
    if (!bones.empty()) clip->m_hipsAtRest = skeleton.GetBones().front().restPosition;
    for (const ClipTrack& track : data->tracks) {
        clip->m_samples = std::max({clip->m_samples, track.rotations.size(), track.positions.size()});
        const int bone = skeleton.FindBone(BoneName(track.node));
        (bone < 0 ? clip->m_way : clip->m_bones[std::size_t(bone)]) = &track;  // the top node: the way
        if (bone == skeleton.Hips()) clip->m_hips = &track;
    }
    known.push_back({std::move(bones), clip});
    return clip;
}

void Clip::Sample(float part, Pose& pose) const {
    const Spot spot = Find(part, m_samples);
    if (pose.rotations.size() < m_bones.size()) pose.rotations.resize(m_bones.size());  // a skeleton keeps all its own
    for (std::size_t i = 0; i < m_bones.size(); ++i)
        pose.rotations[i] = m_bones[i] ? At(m_bones[i]->rotations, spot, {}) : Quaternion{};
    pose.hips = m_hips ? At(m_hips->positions, spot, m_hipsAtRest) : m_hipsAtRest;
}

Clip::Way Clip::WayAt(float part) const {
    if (!m_way) return {};
    const Spot spot = Find(part, m_samples);
    return {At(m_way->positions, spot, {}), At(m_way->rotations, spot, {})};
}

}  // namespace engine
