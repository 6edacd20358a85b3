#pragma once

#include <vector>

#include "engine/core/Math.h"

namespace engine {

// Where the bones of a skinned mesh are now, for the graphics chip. Meshes with the same skin share one.
class Bones {
public:
    static constexpr std::size_t Most = 64;

    Bones() = default;
    Bones(const Bones&) = delete;
    Bones& operator=(const Bones&) = delete;
    ~Bones();

    // From the mesh at rest to the renderer's object, one a bone.
    void Set(std::size_t bone, const Matrix4& matrix);
    void Bind();

private:
    std::vector<Vector4> m_rows;  // three a bone
    bool m_changed = false;
    unsigned m_buffer = 0;
};

}  // namespace engine
