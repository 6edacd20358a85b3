#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/graphics/Gl.h"
#include "engine/tasks/Task.h"

namespace engine {

class Material;

// What every program of a frame knows; laid out as GLSL's std140 has it.
struct FrameValues {
    Matrix4 viewProjection, view, groundShadow;
    Vector4 camera, sunDirection, sunColor, skyColor, groundColor, fogColor, fogRange, shade;
};

// A kind of surface, with a program for each kind of mesh. For this folder only.
class Shader {
public:
    enum class Form { Mesh, Skinned, Canvas, Count };
    enum class Queue { Solid, Cutout, Sky, Painted, Blended };
    static constexpr int FrameBinding = 0, BonesBinding = 1;

    // What tells one kind from the others; the rest is usual.
    struct Recipe {
        const char* name;
        Queue queue = Queue::Solid;
        gl::Blend blend = gl::Blend::None;
        gl::Cull cull = gl::Cull::Back;
        std::vector<Form> usual = {Form::Mesh};  // of which MakeUsual makes programs
        const char* defines = "";
        const char* body;  // uniforms and main()
    };
    explicit Shader(const Recipe& recipe) : m_recipe(recipe) {}
    static const Shader* Find(std::string_view name);
    // Makes the programs that scenes usually need, one a frame: drivers take long for each.
    static Task<> MakeUsual();

    Queue GetQueue() const { return m_recipe.queue; }
    // Makes the program and the material's values current. Quick when nothing changed since the last call.
    void Use(Form form, const Material& material) const;
    // Only the program; for shaders without a material.
    void Use(Form form) const;
    void SetWorld(Form form, const Matrix4& world) const;
    void SetPage(Vector4 scaleAndOffset, bool straight) const;
    // What "_ShadowTex" is in every material.
    static void SetShadowTexture(unsigned handle);

private:
    struct Slot {
        std::string name;
        int location = -1;
        int size = 0;  // numbers; 0 for a texture
        int unit = -1;
        bool isShadow = false;
        Vector4 standard;
    };
    struct Program {
        unsigned handle = 0;
        int world = -1, straight = -1;
        std::vector<Slot> slots;
        int material = -1, version = -1;  // whose values it has now
    };
    Program& Get(Form form) const;

    const Recipe& m_recipe;
    mutable std::array<Program, std::size_t(Form::Count)> m_programs;
};

}  // namespace engine
