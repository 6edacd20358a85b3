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

template <typename T>
const T& At(const std::vector<T>& values, std::size_t sample) {
    return values[std::min(sample, values.size() - 1)];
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
    clip->m_bones = bones.size();
    for (const ClipTrack& track : data->tracks)
        clip->m_samples = std::max({clip->m_samples, track.rotations.size(), track.positions.size()});
    clip->m_rotations.resize(clip->m_samples * clip->m_bones);
    clip->m_hips.assign(clip->m_samples, bones.empty() ? Vector3{} : skeleton.GetBones().front().restPosition);
    for (const ClipTrack& track : data->tracks) {
        const int bone = skeleton.FindBone(BoneName(track.node));
        for (std::size_t i = 0; i < clip->m_samples; ++i) {
            if (bone < 0) {  // the top node: the way
                clip->m_way.resize(clip->m_samples);
                if (!track.positions.empty()) clip->m_way[i].position = At(track.positions, i);
                if (!track.rotations.empty()) clip->m_way[i].rotation = At(track.rotations, i);
                continue;
            }
            if (!track.rotations.empty())
                clip->m_rotations[i * clip->m_bones + std::size_t(bone)] = At(track.rotations, i);
            if (!track.positions.empty() && bone == skeleton.Hips()) clip->m_hips[i] = At(track.positions, i);
        }
    }
    known.push_back({std::move(bones), clip});
    return clip;
}

void Clip::Sample(float part, Pose& pose) const {
    const Spot spot = Find(part, m_samples);
    const Quaternion *from = &m_rotations[spot.sample * m_bones], *to = &m_rotations[spot.next * m_bones];
    pose.rotations.resize(m_bones);
    for (std::size_t i = 0; i < m_bones; ++i) pose.rotations[i] = Mix(from[i], to[i], spot.part);
    pose.hips = Lerp(m_hips[spot.sample], m_hips[spot.next], spot.part);
}

Clip::Way Clip::WayAt(float part) const {
    if (m_way.empty()) return {};
    const Spot spot = Find(part, m_samples);
    const Way &from = m_way[spot.sample], &to = m_way[spot.next];
    return {Lerp(from.position, to.position, spot.part), Mix(from.rotation, to.rotation, spot.part)};
}

}  // namespace engine
