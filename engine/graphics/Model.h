#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/MemoryShare.h"
#include "engine/graphics/Mesh.h"

namespace engine {

// Which bones a skinned mesh hangs on, in the order of its vertices' bone numbers.
struct Skin {
    std::vector<std::string> bones;
    std::vector<Matrix4> toBone;  // from the mesh to the bone at rest
};

// Movement of one node: as many rotations and positions as the clip has samples, or one when it stands still.
struct ClipTrack {
    std::string node;
    std::vector<Quaternion> rotations;
    std::vector<Vector3> positions;
};

struct ClipData {
    struct Event {
        float time;
        std::string name;
    };
    std::string name;
    float length = 0;
    float samplesPerSecond = 30;
    bool loops = false;
    std::vector<Event> events;
    std::vector<ClipTrack> tracks;
};

// A glTF file, turned to the left-handed world: nodes, meshes, materials, skins and clips.
// A file NAME.material beside the model replaces its material of that name, or all whose picture has that name.
// <material as="Crowd" mark="1"/> in it takes another file's material and writes the mark into the second texture
// coordinate, so that one material can tell them apart.
class Model {
public:
    struct Node {
        std::string name;
        int parent = -1;
        Vector3 position, scale{1, 1, 1};
        Quaternion rotation;
        std::shared_ptr<Mesh> mesh;
        std::shared_ptr<const Skin> skin;
        bool hidden = false;
    };

    // None, after an error line, when it is missing or broken. Kept as long as somebody holds it.
    static std::shared_ptr<const Model> Load(std::string_view address);
    // Whether it is there and whole, after an error line for a broken one.
    static bool CanBeRead(std::string_view address);

    const std::string& Address() const { return m_address; }
    const std::vector<Node>& Nodes() const { return m_nodes; }  // parents before children
    const Node* FindNode(std::string_view name) const;
    // By the numbers of the meshes' parts.
    const std::vector<std::shared_ptr<Material>>& Materials() const { return m_materials; }
    const std::vector<std::shared_ptr<const ClipData>>& Clips() const { return m_clips; }

private:
    friend class ModelReader;
    MemoryShare m_memory;
    std::string m_address;
    std::vector<Node> m_nodes;
    std::vector<std::shared_ptr<Material>> m_materials;
    std::vector<std::shared_ptr<const ClipData>> m_clips;
};

}  // namespace engine
