/*
 * Turns the bytes of a binary glTF file into a shared Model that callers can only read. The work
 * comes in two steps: the constructor of ModelReader parses the bytes and the clips, on a worker
 * when preloading, and Finish then makes materials, meshes, skins and nodes on the main thread. An
 * exception in either step becomes the text in m_fault, which stops what follows and makes Finish
 * return none. A table of weak pointers by path lets Load and PreloadModel hand out a model that
 * is still alive instead of reading it again.
 */
#include "engine/graphics/Model.h"

#include <fstream>

#define TINYGLTF_IMPLEMENTATION
#define TINYGLTF_NO_STB_IMAGE
#define TINYGLTF_NO_STB_IMAGE_WRITE
#define TINYGLTF_NO_INCLUDE_STB_IMAGE
#define TINYGLTF_NO_INCLUDE_STB_IMAGE_WRITE
#define TINYGLTF_NO_EXTERNAL_IMAGE
#define TINYGLTF_NO_FS
#include <tiny_gltf.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>

#include "engine/core/Log.h"
#include "engine/graphics/Recent.h"
#include "engine/storage/Content.h"
#include "engine/storage/Json.h"
#include "engine/storage/Xml.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

// Keyed by resolved path. The pointers are weak, so an entry outlives its model and lock() then
// gives none. The table has no lock of its own, so worker code must stay away from it.
std::map<std::string, std::weak_ptr<const Model>, std::less<>>& Loaded() {
    static std::map<std::string, std::weak_ptr<const Model>, std::less<>> models;
    return models;
}

// An address that resolves to nothing is used as it stands, so the later read fails under the name
// that was asked for.
std::string PathOfModel(std::string_view address) {
    return Content::Resolve(address, {".glb"}).value_or(std::string(address));
}

// The file's right-handed space is mirrored at x = 0.
Vector3 Turned(Vector3 v) { return {-v.x, v.y, v.z}; }
// Turns about x look the same in the mirror, those about y and z run the other way: (0, 0.707, 0,
// 0.707) becomes (0, -0.707, 0, 0.707).
Quaternion Turned(Quaternion q) { return {q.x, -q.y, -q.z, q.w}; }
// Mirrors on both sides of the matrix. Numbers in either the first row or the first column change
// sign, while number 0 lies in both, changes twice and so stays.
Matrix4 Turned(Matrix4 matrix) {
    for (const int i : {1, 2, 3, 4, 8, 12}) matrix.m[std::size_t(i)] = -matrix.m[std::size_t(i)];
    return matrix;
}

// Colours of lit materials are written as amounts of light.
float ToShown(double light) {
    // The sRGB curve, straight near black and a power above it: 0.5 of the light is shown as about
    // 0.735.
    return static_cast<float>(light <= 0.0031308 ? light * 12.92 : 1.055 * std::pow(light, 1 / 2.4) - 0.055);
}

}  // namespace

// Any thread may make one, which is the slow part. The rest uses what belongs to the main thread. A file may come from
// a content server: whatever its numbers refer to is looked for with "at".
class ModelReader {
public:
    // Doesn't throw for a broken file: the fault waits in m_fault, so a reader made on a worker
    // can carry it to Finish.
    ModelReader(std::string address, const std::string& bytes) {
        m_model->m_address = std::move(address);
        Try([&] { Parse(bytes); });
    }

    // None, after an error line, when the file is broken.
    std::shared_ptr<const Model> Finish() {
        // The order matters: meshes look up materials by number, and nodes look up meshes and
        // skins.
        Try([&] {
            if (m_file.materials.empty()) m_file.materials.emplace_back();  // for parts that name none
            for (const tinygltf::Material& material : m_file.materials) ReadMaterial(material);
            for (const tinygltf::Mesh& mesh : m_file.meshes) m_meshes.push_back(ReadMesh(mesh));
            for (const tinygltf::Skin& skin : m_file.skins) m_skins.push_back(ReadSkin(skin));
            for (const tinygltf::Scene& scene : m_file.scenes)
                for (const int root : scene.nodes) ReadNode(root, -1, 0);
        });
        if (!m_fault.empty()) {
            LogError("the model {} can't be read: {}", m_model->m_address, m_fault);
            Content::GiveUp(m_model->m_address);
            return nullptr;
        }
        LogDebug("the model {} is read", m_model->m_address);
        // The key is the path that Load looks up. Only the returned pointer keeps the model alive
        // here, as the table's own is weak.
        Loaded()[m_model->m_address] = m_model;
        return m_model;
    }

private:
    // Does nothing after an earlier fault, so the first one is what gets logged, and later steps
    // never see half-read data.
    template <typename Work>
    void Try(Work work) {
        try {
            if (m_fault.empty()) work();
        } catch (const std::exception& error) {
            m_fault = error.what();
        }
    }

    void Parse(const std::string& bytes) {
        // The library knows no limits, so the description is counted first: JSON, behind the file's head.
        constexpr std::size_t Head = 20;
        std::uint32_t size = 0;
        // A binary glTF file starts with 12 bytes of its own, then the length of the JSON and a
        // word for its kind, 4 bytes each. A file of 20 bytes or fewer leaves the size at 0.
        if (bytes.size() > Head) std::memcpy(&size, bytes.data() + 12, sizeof size);
        // The smaller of both keeps the start inside a short file, and substr cuts off a size that
        // runs past the end.
        const Json description = Json::ParseOrThrow(std::string_view(bytes).substr(std::min(Head, bytes.size()), size));
        if (description["buffers"].Count() > 1)
            throw std::length_error("it copies its bytes");  // each is a copy of all
        tinygltf::TinyGLTF reader;
        // Pictures are not decoded here. Their bytes are kept as they came, for EmbeddedTexture to
        // use in Finish. The last argument comes back as the loader's last parameter, which is how
        // it reaches this object.
        reader.SetImageLoader(
            [](tinygltf::Image* image, int, std::string* fault, std::string*, int, int, const unsigned char* data,
               int size, void* reader) {
                auto& own = *static_cast<ModelReader*>(reader);
                // The library calls this while it is still filling m_file, after buffers and views
                // are there. A picture without a view has a number below 0 and skips the check.
                if (image->bufferView >= 0 && !Holds(own.m_file, image->bufferView)) {
                    *fault += "the picture " + image->name + " ends too soon";
                    return false;
                }
                // Few bytes can name the same picture any number of times, and each is copied.
                own.m_model->m_memory.Take(std::size_t(size), 1);
                image->image.assign(data, data + size);
                return true;
            },
            this);
        std::string fault, warning;
        if (!reader.LoadBinaryFromMemory(&m_file, &fault, &warning,
                                         reinterpret_cast<const unsigned char*>(bytes.data()), unsigned(bytes.size())))
            throw std::runtime_error("it is no binary glTF: " + fault);
        // Several times what a model needs. Each material may have a file to read, and nodes are told apart by name.
        constexpr std::size_t MostMaterials = 64, MostNodes = 1000;
        if (m_file.materials.size() > MostMaterials) throw std::length_error("it has too many materials");
        if (m_file.nodes.size() > MostNodes) throw std::length_error("it has too many nodes");
        // Clips need only numbers and node names, nothing of the main thread, so they are made in
        // this step. The library's form of them isn't needed after that.
        for (const tinygltf::Animation& animation : m_file.animations) m_model->m_clips.push_back(ReadClip(animation));
        m_file.animations.clear();
    }

    // Whether a part of the file's bytes lies in them. The library doesn't look.
    static bool Holds(const tinygltf::Model& file, int part) {
        // A wrong number, even -1, becomes an index too large for at(), which throws.
        const tinygltf::BufferView& view = file.bufferViews.at(std::size_t(part));
        const std::size_t size = file.buffers.at(std::size_t(view.buffer)).data.size();
        // Subtracting after the first test can't wrap round, as a sum of two huge numbers could.
        // With 100 bytes and an offset of 40, a length of up to 60 passes.
        return view.byteOffset <= size && view.byteLength <= size - view.byteOffset;
    }

    // Places, turns and times. None in a model comes near this.
    static float Bounded(double number) {
        // Written as "not smaller", because each comparison with NaN is false: this way NaN is
        // refused along with infinity.
        if (!(std::abs(number) < 1e6)) throw std::out_of_range("it holds a number that is none, or far too large");
        return static_cast<float>(number);
    }

    // One number of an accessor, whatever it is stored as; whole numbers that stand for parts become parts.
    class Numbers {
    public:
        // Keeps a reference and a pointer into the file, so it must not outlive m_file. An
        // accessor that is absent, -1, throws here. A primitive without indices or a skin without
        // matrices therefore makes the whole model unreadable.
        Numbers(const tinygltf::Model& file, int accessor) : m_accessor(file.accessors.at(std::size_t(accessor))) {
            const tinygltf::BufferView& view = file.bufferViews.at(std::size_t(m_accessor.bufferView));
            // Without a stride in the view this is the size of one row: three floats take 12
            // bytes, so row 5 begins at 60.
            m_stride = std::size_t(m_accessor.ByteStride(view));
            m_start = view.byteOffset + m_accessor.byteOffset;
            m_bytes = &file.buffers.at(std::size_t(view.buffer)).data;
        }
        std::size_t Count() const { return m_accessor.count; }
        float At(std::size_t row, std::size_t column) const {
            // Zero stands for "leave the number whole" in Scaled. A stored byte of 128 gives about
            // 0.502 when normalized, and 128 when not.
            const float parts = m_accessor.normalized ? 1.0F : 0.0F;
            switch (m_accessor.componentType) {
                case TINYGLTF_COMPONENT_TYPE_FLOAT:
                    return Bounded(Get<float>(row, column));
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
                    return Scaled(Get<std::uint8_t>(row, column), parts * 255);
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
                    return Scaled(Get<std::uint16_t>(row, column), parts * 65535);
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
                    return static_cast<float>(Get<std::uint32_t>(row, column));
                default:
                    throw std::invalid_argument("it holds numbers of a kind that no model needs");
            }
        }
        std::uint32_t Whole(std::size_t row) const {
            // A float holds whole numbers exactly only up to 16777216, so large indices must not
            // pass through At. Bytes and shorts fit.
            if (m_accessor.componentType == TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT) return Get<std::uint32_t>(row, 0);
            return static_cast<std::uint32_t>(At(row, 0));
        }
        Vector2 Pair(std::size_t row) const { return {At(row, 0), At(row, 1)}; }
        Vector3 Triple(std::size_t row) const { return {At(row, 0), At(row, 1), At(row, 2)}; }
        Quaternion Turn(std::size_t row) const { return {At(row, 0), At(row, 1), At(row, 2), At(row, 3)}; }

    private:
        template <typename T>
        T Get(std::size_t row, std::size_t column) const {
            const std::size_t at = m_start + row * m_stride + column * sizeof(T), end = m_bytes->size();
            // Each read is checked, since the row count is only what the file claims. The first
            // test keeps the subtraction from wrapping below zero.
            if (at >= end || end - at < sizeof(T)) throw std::out_of_range("its numbers end too soon");
            T value;
            // Copied, as the bytes may lie at an address that is not aligned for T.
            std::memcpy(&value, m_bytes->data() + at, sizeof(T));
            return value;
        }
        static float Scaled(unsigned value, float most) { return most > 0 ? float(value) / most : float(value); }
        const tinygltf::Accessor& m_accessor;
        const std::vector<unsigned char>* m_bytes;
        std::size_t m_start, m_stride;
    };

    // Few bytes can name the same numbers any number of times.
    Numbers ReadNumbers(int accessor) {
        Numbers numbers(m_file, accessor);
        m_model->m_memory.Take(numbers.Count(), sizeof(MeshVertex));  // the most that is made of a row
        return numbers;
    }

    // Kept by picture rather than by texture number, so that two textures of one picture share one
    // Texture. A negative index means that there is none.
    std::shared_ptr<Texture> EmbeddedTexture(int index) {
        if (index < 0) return nullptr;
        const int image = m_file.textures.at(std::size_t(index)).source;
        auto& texture = m_textures[image];
        if (texture) return texture;
        const tinygltf::Image& source = m_file.images.at(std::size_t(image));
        texture = Texture::FromFile({source.image.begin(), source.image.end()}, m_model->m_address + "#" + source.name);
        texture->SetWrap(Texture::Wrap::Repeat);
        return texture;
    }

    std::shared_ptr<Material> EmbeddedMaterial(const tinygltf::Material& source) {
        const bool unlit = source.extensions.contains("KHR_materials_unlit");
        const bool blended = source.alphaMode == "BLEND", cut = source.alphaMode == "MASK";
        // A cut-out wins over the rest, so a masked material that is also unlit becomes "Cutout".
        auto material = Material::Make(cut       ? "Cutout"
                                       : unlit   ? (blended ? "Glass" : "Unlit")
                                       : blended ? "Decal"
                                                 : "Lit",
                                       source.name);
        material->SetTwoSided(source.doubleSided);
        material->SetTexture("_MainTex", EmbeddedTexture(source.pbrMetallicRoughness.baseColorTexture.index));
        const std::vector<double>& factor = source.pbrMetallicRoughness.baseColorFactor;
        // Only lit colours go through the curve: a factor of 0.5 stays 0.5 when unlit and becomes
        // about 0.735 when lit. Alpha is an amount of cover and is never converted.
        const auto part = [&](std::size_t i) { return unlit ? float(factor[i]) : ToShown(factor[i]); };
        if (factor.size() == 4) material->SetColor("_Color", {part(0), part(1), part(2), float(factor[3])});
        return material;
    }

    struct MaterialFile {
        std::shared_ptr<Material> material;  // none where there is no such file
        // Below 0 means no mark, so 0 is a mark like others.
        float mark = -1;
    };
    // NAME.material beside the model, read once however many materials name it.
    const MaterialFile& FileOf(const std::string& name) {
        // A missing file leaves its empty entry behind, so it too is looked for just once.
        // References into a std::map stay valid while others are added.
        const auto [found, isNew] = m_materialFiles.try_emplace(name);
        MaterialFile& file = found->second;
        // Without a slash rfind gives npos, and adding 1 wraps it to 0, which leaves an empty
        // folder.
        const std::string folder = m_model->m_address.substr(0, m_model->m_address.rfind('/') + 1);
        const std::string path = folder + name + ".material";
        if (const auto text = isNew ? Content::Read(path) : std::nullopt) {
            pugi::xml_document document;
            ReadXml(document, *text, path, Material::LargestFile);
            const pugi::xml_node node = document.child("material");
            file.mark = node.attribute("mark").as_float(-1);
            const pugi::xml_attribute other = node.attribute("as");
            // With "as" the material comes from the other file while the mark stays this one's, so
            // several files can share a material under different marks.
            file.material = Material::Load(other ? folder + other.value() + ".material" : path);
        }
        return file;
    }

    void ReadMaterial(const tinygltf::Material& source) {
        const int texture = source.pbrMetallicRoughness.baseColorTexture.index;
        // A copy, because it may be replaced below and what is made from the glTF must not land in
        // the stored entry. The material's own name is tried first, then its picture's name, and
        // last the material is built from the glTF itself.
        MaterialFile file = FileOf(source.name);
        if (!file.material && texture >= 0) {
            const int image = m_file.textures.at(std::size_t(texture)).source;
            file = FileOf(m_file.images.at(std::size_t(image)).name);
        }
        if (!file.material)
            file.material = EmbeddedMaterial(source);
        else if (!file.material->GetTexture("_MainTex"))
            file.material->SetTexture("_MainTex", EmbeddedTexture(texture));
        // The model lists each material once, while m_materials gets one entry for every material
        // of the file, since primitives refer to it by that number. If the third shares the first
        // one's material, the numbers are 0, 1, 0.
        auto& known = m_model->m_materials;
        const auto same = std::ranges::find(known, file.material);
        // Taken before the push, which may move the list and spoil the iterator. For a new
        // material the distance to the end is the very place that it gets next.
        m_materials.push_back({int(same - known.begin()), file.mark});
        if (same == known.end()) known.push_back(file.material);
    }

    // Appends one primitive's vertices. What the file doesn't give keeps the defaults of
    // MeshVertex, such as full weight on the first bone.
    void ReadVertices(const tinygltf::Primitive& primitive, float mark, std::vector<MeshVertex>& vertices) {
        const std::size_t start = vertices.size();
        const auto each = [&](const char* name,
                              const std::function<void(MeshVertex&, const Numbers&, std::size_t)>& set) {
            const auto found = primitive.attributes.find(name);
            if (found == primitive.attributes.end()) return;
            const Numbers numbers = ReadNumbers(found->second);
            // The longest attribute decides how many vertices there are; a shorter one leaves the
            // later rows at their defaults.
            if (vertices.size() < start + numbers.Count()) vertices.resize(start + numbers.Count());
            for (std::size_t i = 0; i < numbers.Count(); ++i) set(vertices[start + i], numbers, i);
        };
        each("POSITION", [](auto& vertex, auto& from, auto i) { vertex.position = Turned(from.Triple(i)); });
        each("NORMAL", [](auto& vertex, auto& from, auto i) { vertex.SetNormal(Turned(from.Triple(i))); });
        each("TEXCOORD_0", [](auto& vertex, auto& from, auto i) { vertex.texture = from.Pair(i); });
        each("TEXCOORD_1", [](auto& vertex, auto& from, auto i) { vertex.second = from.Pair(i); });
        each("COLOR_0", [](auto& vertex, auto& from, auto i) {
            // Alpha in the file's vertex colours is not used.
            vertex.color = Color{from.At(i, 0), from.At(i, 1), from.At(i, 2), 1};
        });
        each("JOINTS_0", [](auto& vertex, auto& from, auto i) {
            for (std::size_t k = 0; k < 4; ++k) vertex.bones[k] = std::uint8_t(from.At(i, k));
        });
        each("WEIGHTS_0", [](auto& vertex, auto& from, auto i) {
            // The first weight is what the other three leave of 255, so rounding can't spoil the
            // sum. For 0.5, 0.25 and 0.25 the others become 64 each and the first 127; rounded by
            // itself it would be 128, making 256 in all. Others that exceed 255 together leave it
            // 0.
            int rest = 255;
            for (std::size_t k = 1; k < 4; ++k)
                rest -= vertex.weights[k] = std::uint8_t(std::lround(from.At(i, k) * 255));
            vertex.weights[0] = std::uint8_t(std::max(rest, 0));
        });
        // Comes last, so that a mark wins over the file's own second coordinates.
        if (mark >= 0)
            for (std::size_t i = start; i < vertices.size(); ++i) vertices[i].second = {mark, 0};
    }

    std::shared_ptr<Mesh> ReadMesh(const tinygltf::Mesh& source) {
        // Marked parts can share a draw; others stay the slots that they are in the file.
        struct Group {
            UsedMaterial used;
            std::vector<std::uint32_t> indices;
        };
        std::vector<MeshVertex> vertices;
        std::vector<Group> groups;
        for (const tinygltf::Primitive& primitive : source.primitives) {
            // Each primitive counts its corners from 0. After one with 100 vertices, corner 3 of
            // the next becomes 103.
            const auto start = std::uint32_t(vertices.size());
            const UsedMaterial used =
                primitive.material < 0 ? UsedMaterial{} : m_materials.at(std::size_t(primitive.material));
            ReadVertices(primitive, used.mark, vertices);
            // The marks themselves may differ, as they are already in the vertices: parts marked 1
            // and 2 on the same material become one. Unmarked parts are never joined, even on the
            // same material.
            auto group = std::ranges::find_if(groups, [&](const Group& one) {
                return used.mark >= 0 && one.used.mark >= 0 && one.used.number == used.number;
            });
            // The insert may move the whole list, so its result must replace the old iterator.
            if (group == groups.end()) group = groups.insert(group, {used, {}});
            std::vector<std::uint32_t>& indices = group->indices;
            const Numbers numbers = ReadNumbers(primitive.indices);
            // Indices left over after the last full triangle are dropped: 7 of them make two
            // triangles.
            for (std::size_t i = 0; i + 2 < numbers.Count(); i += 3)  // the mirror turns the triangles round
                for (const std::size_t corner : {0, 2, 1}) indices.push_back(start + numbers.Whole(i + corner));
        }
        std::vector<std::uint32_t> indices;
        std::vector<Mesh::Part> parts;
        // Lays the groups end to end in one list. Groups of 6 and 9 indices become parts that
        // start at 0 and at 6.
        for (const auto& [used, own] : groups) {
            parts.push_back({int(indices.size()), int(own.size()), used.number});
            indices.insert(indices.end(), own.begin(), own.end());
        }
        // Corners are checked against all vertices of the mesh, once every primitive is in. The
        // test for empty comes first because max needs at least one number.
        if (!indices.empty() && std::ranges::max(indices) >= vertices.size())
            throw std::out_of_range("a triangle lacks a corner");
        return Mesh::Make(std::move(vertices), std::move(indices), std::move(parts), source.name);
    }

    // Bones are kept by name, and toBone has one matrix for each in the same order. Fewer matrices
    // than joints make At throw.
    std::shared_ptr<const Skin> ReadSkin(const tinygltf::Skin& source) {
        auto skin = std::make_shared<Skin>();
        const Numbers matrices = ReadNumbers(source.inverseBindMatrices);
        m_model->m_memory.Take(source.joints.size(), sizeof(Matrix4) + sizeof(std::string));
        for (std::size_t i = 0; i < source.joints.size(); ++i) {
            skin->bones.push_back(m_file.nodes.at(std::size_t(source.joints[i])).name);
            Matrix4 matrix;
            for (std::size_t k = 0; k < 16; ++k) matrix.m[k] = matrices.At(i, k);
            skin->toBone.push_back(Turned(matrix));
        }
        return skin;
    }

    // Adds the node before its children, which is what keeps parents in front in the model's list.
    void ReadNode(int index, int parent, int depth) {
        constexpr int MostDepth = 60;
        // Nodes that form a ring would never end. The model can't get more nodes than the file
        // has, so in a ring of 3 the fourth call throws. The depth limit keeps a long chain from
        // using up the stack.
        if (depth > MostDepth || m_model->m_nodes.size() == m_file.nodes.size())
            throw std::length_error("its nodes hold each other");
        const tinygltf::Node& source = m_file.nodes.at(std::size_t(index));
        m_model->m_memory.Take(1, sizeof(Model::Node));
        Model::Node node;
        node.name = source.name;
        node.parent = parent;
        const auto number = [](const std::vector<double>& from, std::size_t i) { return Bounded(from[i]); };
        if (const auto& from = source.translation; from.size() == 3)
            node.position = Turned(Vector3{number(from, 0), number(from, 1), number(from, 2)});
        if (const auto& from = source.rotation; from.size() == 4)
            node.rotation = Turned(Quaternion{number(from, 0), number(from, 1), number(from, 2), number(from, 3)});
        // Scale needs no turning: a mirror along x leaves stretching along the axes as it is.
        if (const auto& from = source.scale; from.size() == 3)
            node.scale = {number(from, 0), number(from, 1), number(from, 2)};
        if (source.mesh >= 0) node.mesh = m_meshes.at(std::size_t(source.mesh));
        if (source.skin >= 0) node.skin = m_skins.at(std::size_t(source.skin));
        if (source.extras.Has("hidden")) node.hidden = source.extras.Get("hidden").Get<bool>();
        // The place that the node is about to take; its children get it as their parent.
        const int own = int(m_model->m_nodes.size());
        m_model->m_nodes.push_back(std::move(node));
        for (const int child : source.children) ReadNode(child, own, depth + 1);
    }

    std::shared_ptr<const ClipData> ReadClip(const tinygltf::Animation& source) {
        auto clip = std::make_shared<ClipData>();
        clip->name = source.name;
        // Starts at 1 so that the subtraction below can't wrap when there are no channels.
        std::size_t samples = 1;
        // By node number, so that the rotation and translation channels of one node end up in the
        // same track.
        std::map<int, ClipTrack> tracks;
        for (const tinygltf::AnimationChannel& channel : source.channels) {
            const tinygltf::AnimationSampler& sampler = source.samplers.at(std::size_t(channel.sampler));
            const Numbers times = ReadNumbers(sampler.input), values = ReadNumbers(sampler.output);
            ClipTrack& track = tracks[channel.target_node];
            track.node = m_file.nodes.at(std::size_t(channel.target_node)).name;
            // Channels that are neither rotation nor translation store no values, yet still count
            // towards samples and length.
            samples = std::max(samples, values.Count());
            // Only the last time of a channel is read. The clip keeps no times of single samples,
            // so they count as evenly spaced.
            clip->length = std::max(clip->length, times.At(times.Count() - 1, 0));
            const bool turns = channel.target_path == "rotation", moves = channel.target_path == "translation";
            if (turns) track.rotations.reserve(values.Count());
            if (moves) track.positions.reserve(values.Count());
            for (std::size_t i = 0; i < values.Count(); ++i) {
                if (turns) track.rotations.push_back(Turned(values.Turn(i)));
                if (moves) track.positions.push_back(Turned(values.Triple(i)));
            }
        }
        for (auto& [node, track] : tracks) clip->tracks.push_back(std::move(track));
        // 31 samples have 30 steps between them, so over one second they give 30 per second. A
        // clip without length keeps the default.
        if (clip->length > 0) clip->samplesPerSecond = float(samples - 1) / clip->length;
        const tinygltf::Value& extras = source.extras;
        if (extras.Has("loop")) clip->loops = extras.Get("loop").Get<bool>();
        if (extras.Has("events"))
            for (std::size_t i = 0; i < extras.Get("events").ArrayLen(); ++i) {
                const tinygltf::Value& event = extras.Get("events").Get(i);
                clip->events.push_back(
                    {float(event.Get("time").GetNumberAsDouble()), event.Get("name").Get<std::string>()});
            }
        return clip;
    }

    struct UsedMaterial {
        int number = 0;
        // Stands beside the number because materials of the file that share a number can have
        // different marks.
        float mark = -1;
    };
    // Must stay until Finish is done, which still reads vertices and pictures from it.
    tinygltf::Model m_file;
    std::string m_fault;  // empty while there is none
    std::shared_ptr<Model> m_model = std::make_shared<Model>();
    std::vector<UsedMaterial> m_materials;
    std::map<std::string, MaterialFile> m_materialFiles;
    std::vector<std::shared_ptr<Mesh>> m_meshes;
    std::vector<std::shared_ptr<const Skin>> m_skins;
    std::map<int, std::shared_ptr<Texture>> m_textures;
};

std::shared_ptr<const Model> Model::Load(std::string_view address) {
    const std::string path = PathOfModel(address);
    // An unknown path gets an empty entry here, whose lock() gives none just as for a model that
    // has gone.
    std::shared_ptr<const Model> model = Loaded()[path].lock();
    if (!model) {
        const std::optional<std::string> bytes = Content::Read(path);
        if (!bytes) {
            LogError("there is no model {}", address);
            return nullptr;
        }
        model = ModelReader(path, *bytes).Finish();
        if (!model) return nullptr;
    }
    Recent::Keep(model);
    return model;
}

// Makes the whole model and lets it go again, so it takes the time of a full load and, because of
// Finish, belongs on the main thread. Without the file it is false and logs nothing itself.
bool Model::CanBeRead(std::string_view address) {
    const std::string path = PathOfModel(address);
    const std::optional<std::string> bytes = Content::Read(path);
    return bytes && ModelReader(path, *bytes).Finish();
}

// A missing one is left for Load to tell.
Task<> PreloadModel(std::string address) {
    const std::string path = PathOfModel(address);
    std::shared_ptr<const Model> model = Loaded()[path].lock();
    if (!model) {
        // Only reading and parsing happen on the worker. The bytes may go when this ends, since
        // the reader keeps its own copy in m_file.
        const auto reader = co_await OnWorker([path, read = Content::Reader(path)] {
            const std::optional<std::string> bytes = read();
            return bytes ? std::make_shared<ModelReader>(path, *bytes) : nullptr;
        });
        // Looks again, because a Load of the same path may have finished during the wait. Then
        // that model is used and the reader is dropped, so that there are not two of it.
        model = Loaded()[path].lock();
        if (!model && reader) model = reader->Finish();
    }
    if (model) Recent::Keep(model);
}

// Goes through the list from the front, so of several nodes with one name the first is found. The
// pointer is good only as long as the model is held.
const Model::Node* Model::FindNode(std::string_view name) const {
    const auto found = std::ranges::find(m_nodes, name, &Node::name);
    return found == m_nodes.end() ? nullptr : &*found;
}

}  // namespace engine
