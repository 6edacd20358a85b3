#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Canvas.h"
#include "engine/graphics/MemoryShare.h"

namespace engine {

struct MeshVertex {
    Vector3 position;
    std::array<std::int16_t, 4> normal{0, 32767, 0, 0};  // parts of 32767
    Vector2 texture, second;
    PackedColor color;
    std::array<std::uint8_t, 4> bones{};
    std::array<std::uint8_t, 4> weights{255, 0, 0, 0};

    void SetNormal(Vector3 direction);
};

// Triangles that stay with the graphics chip, in parts of one material each. One that nobody changes is let go here
// once the chip has it.
class Mesh {
public:
    struct Part {
        int first = 0, count = 0;  // indices
        int material = 0;          // of the model
    };

    static std::shared_ptr<Mesh> Make(std::vector<MeshVertex> vertices, std::vector<std::uint32_t> indices,
                                      std::vector<Part> parts = {}, std::string name = "a mesh");
    std::shared_ptr<Mesh> Copy() const;
    ~Mesh();

    const std::string& Name() const { return m_name; }
    const std::vector<Part>& Parts() const { return m_parts; }
    const std::vector<MeshVertex>& Vertices() const { return m_vertices; }
    const std::vector<std::uint32_t>& Indices() const { return m_indices; }
    Vector3 Centre() const { return m_centre; }
    float Radius() const { return m_radius; }

    // For nets that bulge, trails and particles. Keeps its room, so that steady use allocates nothing.
    std::vector<MeshVertex>& Change();
    std::vector<std::uint32_t>& ChangeIndices();
    void SetPartCount(int part, int indices) { m_parts[std::size_t(part)].count = indices; }
    void UpdateBounds();

    // For the drawing code.
    void Bind();
    void Draw(const Part& part) const;

private:
    Mesh() = default;
    MemoryShare m_memory;  // for a copy: others belong to a model, or are small
    std::string m_name;
    std::vector<MeshVertex> m_vertices;
    std::vector<std::uint32_t> m_indices;
    std::vector<Part> m_parts;
    Vector3 m_centre;
    float m_radius = 0;
    bool m_changes = false;  // now and then
    bool m_changed = true, m_indicesChanged = true;
    std::size_t m_room = 0, m_indexRoom = 0;
    unsigned m_array = 0, m_buffer = 0, m_indexBuffer = 0;
};

}  // namespace engine
