#include "engine/graphics/Mesh.h"

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "engine/graphics/ChipCounts.h"
#include "engine/graphics/Gl.h"

namespace engine {

void MeshVertex::SetNormal(Vector3 direction) {
    const Vector3 unit = direction.Normalized();
    const auto part = [](float value) { return std::int16_t(std::lround(value * 32767)); };
    normal = {part(unit.x), part(unit.y), part(unit.z), 0};
}

std::shared_ptr<Mesh> Mesh::Make(std::vector<MeshVertex> vertices, std::vector<std::uint32_t> indices,
                                 std::vector<Part> parts, std::string name) {
    std::shared_ptr<Mesh> mesh(new Mesh);
    mesh->m_name = std::move(name);
    mesh->m_vertices = std::move(vertices);
    mesh->m_indices = std::move(indices);
    mesh->m_parts = std::move(parts);
    if (mesh->m_parts.empty()) mesh->m_parts.push_back({0, int(mesh->m_indices.size()), 0});
    mesh->UpdateBounds();
    return mesh;
}

// What was let go here, back from the chip.
template <typename Item>
static std::vector<Item> Read(unsigned buffer) {
    int bytes = 0;
    glBindBuffer(GL_COPY_READ_BUFFER, buffer);
    glGetBufferParameteriv(GL_COPY_READ_BUFFER, GL_BUFFER_SIZE, &bytes);
    std::vector<Item> items(std::size_t(bytes) / sizeof(Item));
    glGetBufferSubData(GL_COPY_READ_BUFFER, 0, bytes, items.data());
    return items;
}

std::shared_ptr<Mesh> Mesh::Copy() const {
    const bool isHere = !m_vertices.empty() || m_buffer == 0;
    std::shared_ptr<Mesh> copy = Make(isHere ? m_vertices : Read<MeshVertex>(m_buffer),
                                      isHere ? m_indices : Read<std::uint32_t>(m_indexBuffer), m_parts, m_name);
    copy->m_memory.Take(copy->m_vertices.size(), sizeof(MeshVertex));
    copy->m_changes = true;
    return copy;
}

Mesh::~Mesh() {
    gl::DeleteArray(m_array);
    gl::DeleteBuffer(m_buffer);
    gl::DeleteBuffer(m_indexBuffer);
}

std::vector<MeshVertex>& Mesh::Change() {
    m_changes = m_changed = true;
    return m_vertices;
}

std::vector<std::uint32_t>& Mesh::ChangeIndices() {
    m_indicesChanged = true;
    return m_indices;
}

void Mesh::UpdateBounds() {
    if (m_vertices.empty()) return;
    Vector3 low = m_vertices.front().position, high = low;
    for (const MeshVertex& vertex : m_vertices) {
        const Vector3 p = vertex.position;
        low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    m_centre = (low + high) / 2;
    m_radius = (high - low).Length() / 2;
}

namespace {

template <typename T>
void Fill(unsigned kind, const std::vector<T>& values, std::size_t& room) {
    const auto bytes = std::ptrdiff_t(values.size() * sizeof(T));
    if (values.size() > room) {
        room = values.size();
        glBufferData(kind, bytes, values.data(), GL_DYNAMIC_DRAW);
    } else if (bytes > 0) {
        glBufferSubData(kind, 0, bytes, values.data());
    }
}

void DescribeVertices() {
    constexpr int size = sizeof(MeshVertex);
    glVertexAttribPointer(0, 3, GL_FLOAT, false, size, gl::PlaceInBuffer(offsetof(MeshVertex, position)));
    glVertexAttribPointer(1, 3, GL_SHORT, true, size, gl::PlaceInBuffer(offsetof(MeshVertex, normal)));
    glVertexAttribPointer(2, 2, GL_FLOAT, false, size, gl::PlaceInBuffer(offsetof(MeshVertex, texture)));
    glVertexAttribPointer(3, 2, GL_FLOAT, false, size, gl::PlaceInBuffer(offsetof(MeshVertex, second)));
    glVertexAttribPointer(4, 4, GL_UNSIGNED_BYTE, true, size, gl::PlaceInBuffer(offsetof(MeshVertex, color)));
    glVertexAttribIPointer(5, 4, GL_UNSIGNED_BYTE, size, gl::PlaceInBuffer(offsetof(MeshVertex, bones)));
    glVertexAttribPointer(6, 4, GL_UNSIGNED_BYTE, true, size, gl::PlaceInBuffer(offsetof(MeshVertex, weights)));
    for (unsigned attribute = 0; attribute < 7; ++attribute) glEnableVertexAttribArray(attribute);
}

}  // namespace

void Mesh::Bind() {
    const bool fresh = m_array == 0;
    if (fresh) {
        glGenVertexArrays(1, &m_array);
        glGenBuffers(1, &m_buffer);
        glGenBuffers(1, &m_indexBuffer);
    }
    gl::BindArray(m_array);
    if (m_changed) {
        glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
        Fill(GL_ARRAY_BUFFER, m_vertices, m_room);
        if (fresh) DescribeVertices();
    }
    if (m_indicesChanged) {
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer);
        Fill(GL_ELEMENT_ARRAY_BUFFER, m_indices, m_indexRoom);
    }
    m_changed = m_indicesChanged = false;
    if (m_changes) return;
    m_vertices = {};
    m_indices = {};
}

void Mesh::Draw(const Part& part) const {
    ++g_chipCounts.drawCalls;
    glDrawElements(GL_TRIANGLES, part.count, GL_UNSIGNED_INT,
                   gl::PlaceInBuffer(std::size_t(part.first) * sizeof(std::uint32_t)));
}

}  // namespace engine
