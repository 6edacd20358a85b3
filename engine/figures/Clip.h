#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/figures/Pose.h"
#include "engine/graphics/Model.h"

namespace engine {

class Skeleton;

// A movement, laid out for one kind of skeleton. The way over the ground is kept apart from the pose.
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
    std::size_t m_bones = 0, m_samples = 1;
    std::vector<Quaternion> m_rotations;  // all bones of a sample, then those of the next one
    std::vector<Vector3> m_hips;
    std::vector<Way> m_way;  // empty: stays where it is
};

}  // namespace engine
