#pragma once

#include <memory>
#include <vector>

#include "engine/figures/Pose.h"
#include "engine/graphics/Model.h"

namespace engine {

class Skeleton;

// A movement, as one kind of skeleton makes it. The way over the ground is kept apart from the pose.
class Clip {
public:
    // The same one for every skeleton with these bones.
    static std::shared_ptr<const Clip> For(const std::shared_ptr<const ClipData>& data, const Skeleton& skeleton);

    const std::string& Name() const { return m_data->name; }
    float Length() const { return m_data->length; }
    bool Loops() const { return m_data->loops; }
    const std::vector<ClipData::Event>& Events() const { return m_data->events; }

    // Part: 0 at its start, 1 at its end.
    void Sample(float part, Pose& pose) const;
    struct Way {
        Vector3 position;
        Quaternion rotation;
    };
    // How far the figure has come since the start, seen from there.
    Way WayAt(float part) const;
    // Over the whole clip, per second.
    Vector3 Velocity() const { return WayAt(1).position / m_data->length; }

private:
    std::shared_ptr<const ClipData> m_data;
    std::size_t m_samples = 1;
    // Of m_data; none for what stays where it is.
    std::vector<const ClipTrack*> m_bones;
    const ClipTrack *m_hips = nullptr, *m_way = nullptr;
    Vector3 m_hipsAtRest;
};

}  // namespace engine
