#include "engine/graphics/Bones.h"

#include "engine/graphics/Shader.h"

namespace engine {

Bones::~Bones() { gl::DeleteBuffer(m_buffer); }

void Bones::Set(std::size_t bone, const Matrix4& matrix) {
    if (bone >= Most) return;
    if (m_rows.size() < (bone + 1) * 3) m_rows.resize((bone + 1) * 3);
    const auto& m = matrix.m;
    for (std::size_t row = 0; row < 3; ++row) m_rows[bone * 3 + row] = {m[row], m[row + 4], m[row + 8], m[row + 12]};
    m_changed = true;
}

void Bones::Bind() {
    constexpr auto size = std::ptrdiff_t(Most * 3 * sizeof(Vector4));
    if (!m_buffer) {
        glGenBuffers(1, &m_buffer);
        glBindBuffer(GL_UNIFORM_BUFFER, m_buffer);
        glBufferData(GL_UNIFORM_BUFFER, size, nullptr, GL_DYNAMIC_DRAW);
    }
    if (m_changed) {
        glBindBuffer(GL_UNIFORM_BUFFER, m_buffer);
        glBufferSubData(GL_UNIFORM_BUFFER, 0, std::ptrdiff_t(m_rows.size() * sizeof(Vector4)), m_rows.data());
        m_changed = false;
    }
    glBindBufferBase(GL_UNIFORM_BUFFER, Shader::BonesBinding, m_buffer);
}

}  // namespace engine
