#include "engine/graphics/Shader.h"

#include <algorithm>
#include <map>

#include "engine/core/Log.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/ShaderSources.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

using gl::Blend;
using gl::Cull;
using Queue = Shader::Queue;
using Form = Shader::Form;

constexpr const char* Plain = R"(uniform sampler2D _MainTex; uniform vec4 _Color = vec4(1);
// Names and numbers are white with a black edge, which takes the opposite tone: so they are read on any cloth.
vec3 Printed(float white, vec3 tone) { return mix(1.0 - tone, tone, white); }
)";

const Shader::Recipe Recipes[] = {
    {.name = "Lit", .usual = {Form::Mesh, Form::Skinned}, .body = R"(
uniform vec4 _Gloss = vec4(0.04);
void main() { result = vec4(WithFog(Lit(texture(_MainTex, texturePlace).rgb * _Color.rgb * color.rgb, _Gloss.x)), 1); }
)"},
    {.name = "Skin", .usual = {Form::Skinned}, .body = R"(
void main() {
    vec4 paint = texture(_MainTex, texturePlace);
    result = vec4(WithFog(Lit(mix(paint.rgb, paint.rgb * _Color.rgb, paint.a), 0.05)), 1);
}
)"},
    {.name = "Kit", .usual = {Form::Skinned}, .body = R"(
uniform sampler2D _ShirtTex; uniform sampler2D _FoldTex; uniform sampler2D _DecalTex;
uniform vec4 _ShirtColor = vec4(1); uniform vec4 _BorderShirtColor = vec4(1); uniform vec4 _TrouserColor = vec4(1);
uniform vec4 _DecalColor = vec4(0);
void main() {
    vec4 mask = texture(_ShirtTex, texturePlace);
    vec3 cloth = mix(mix(_ShirtColor.rgb, _BorderShirtColor.rgb, mask.r), _TrouserColor.rgb, mask.g);
    float fold = texture(_FoldTex, texturePlace).r / 0.8;
    cloth *= fold;
    if (_DecalColor.a > 0.0) {
        vec4 letters = texture(_DecalTex, secondPlace);
        if (all(lessThan(abs(secondPlace - 0.5), vec2(0.5))))
            cloth = mix(cloth, Printed(letters.r / max(letters.a, 0.001), _DecalColor.rgb), letters.a * _DecalColor.a);
    }
    result = vec4(WithFog(Lit(cloth, 0.015, smoothstep(0.7, 0.95, fold))), 1);
}
)"},
    {.name = "Decal", .queue = Queue::Blended, .blend = Blend::Over, .usual = {Form::Skinned}, .body = R"(
void main() {
    vec4 paint = texture(_MainTex, texturePlace);
    result = vec4(WithFog(Lit(Printed(paint.r, _Color.rgb), 0.015)), 1) * paint.a * _Color.a;
}
)"},
    {.name = "Metal", .body = R"(
void main() {
    vec2 mirrored = normalize(mat3(view) * normal).xy * vec2(0.48, -0.48) + 0.5;
    result = vec4(WithFog(texture(_MainTex, mirrored).rgb * _Color.rgb * color.rgb), 1);
}
)"},
    {.name = "Unlit", .defines = "#define GROUND\n", .body = R"(
uniform sampler2D _BlendTex; uniform vec4 _Blend = vec4(0);
void main() {
    vec3 paint = texture(_MainTex, texturePlace).rgb;
    if (_Blend.x > 0.0) paint = mix(paint, texture(_BlendTex, texturePlace).rgb, _Blend.x);
    // Lines on the ground, and what somebody stands on. Most models without light have no normals.
    vec3 up = normalize(cross(dFdx(place), dFdy(place)));
    bool isFloor = abs(up.y) > 0.99 && place.y < 3.0;
    if (isFloor) paint *= GroundLight();
    result = vec4(WithFog(paint * _Color.rgb * color.rgb), 1);
}
)"},
    {.name = "Glass", .queue = Queue::Blended, .blend = Blend::Over, .cull = Cull::None, .body = R"(
void main() {
    vec4 paint = texture(_MainTex, texturePlace) * _Color * color;
    result = vec4(WithFog(paint.rgb), 1) * paint.a;
}
)"},
    {.name = "Cutout", .queue = Queue::Cutout, .cull = Cull::None, .usual = {}, .body = R"(
void main() {
    vec4 paint = texture(_MainTex, texturePlace) * color;
    if (paint.a < 0.5) discard;
    result = vec4(WithFog(paint.rgb * _Color.rgb), 1);
}
)"},
    {.name = "Crowd", .queue = Queue::Cutout, .blend = Blend::Covered, .body = R"(
uniform vec4 _ColorA = vec4(1); uniform vec4 _ColorB = vec4(1);
uniform float _Joy = 0.012;  // how high each of them jumps by himself; without it nobody has his arms up
const float Quiet[16] = float[](11, 1, 15, 15, 4, 11, 6, 1, 11, 6, 4, 11, 6, 1, 15, 15);
void main() {
    // Sixteen people stand side by side in either half of the picture.
    float who = floor(texturePlace.x * 16.0), cell = floor(texturePlace.y * 2.0) * 0.5;
    float jump = abs(sin(camera.w * (4.0 + mod(who, 3.0) * 0.7) + who * 2.4)) * _Joy;
    vec2 spot = vec2(texturePlace.x, texturePlace.y + jump);
    if (_Joy <= 0.0) spot.x += (Quiet[int(who) % 16] - who) / 16.0;
    if (spot.y > cell + 0.497) discard;
    vec4 paint = texture(_MainTex, spot);
    // Clothes reach a little over the white ones that lie below them.
    float covered = smoothstep(0.2, 1.0, paint.a * (secondPlace.x < 1.5 ? 2.0 : 1.0));
    if (covered < 0.1) discard;
    vec3 clothes = secondPlace.x < 0.5 ? _ColorA.rgb : secondPlace.x < 1.5 ? _ColorB.rgb : vec3(1);
    result = vec4(WithFog(paint.rgb * clothes * _Color.rgb * color.rgb), covered);
}
)"},
    {.name = "Flag", .cull = Cull::None, .defines = "#define FLAG\n", .body = R"(
uniform vec4 _ColorA = vec4(1, 0, 0, 1); uniform vec4 _ColorB = vec4(1);
void main() {
    vec3 mask = texture(_MainTex, texturePlace).rgb;
    result = vec4(WithFog((_ColorA.rgb * mask.r + _ColorB.rgb * mask.g + mask.b) * color.rgb), 1);
}
)"},
    {.name = "Cloth", .cull = Cull::None, .defines = "#define FLAG\n", .body = R"(
void main() { result = vec4(WithFog(texture(_MainTex, texturePlace).rgb * color.rgb), 1); }
)"},
    {.name = "Chalk", .queue = Queue::Painted, .blend = Blend::Over, .defines = "#define GROUND\n", .body = R"(
void main() {
    // How much of this pixel the line covers, however thin it has become.
    vec2 away = vec2(texturePlace.x, 1.0 - texturePlace.y);
    float far = length(away), pixel = max(length(fwidth(away)), 0.001);
    float covered = clamp((1.0 - far) / pixel + 0.5, 0.0, 1.0) - clamp((-1.0 - far) / pixel + 0.5, 0.0, 1.0);
    if (covered <= 0.0) discard;
    result = vec4(WithFog(_Color.rgb * GroundLight()), 1) * pow(covered, 0.7);
}
)"},
    {.name = "Grass", .defines = "#define GROUND\n", .body = R"(
uniform sampler2D _PatternTex; uniform sampler2D _DetailTex;
uniform vec4 _Worn = vec4(0);  // where feet have torn it: the middle and half the size of the place
void main() {
    vec3 coarse = texture(_DetailTex, place.xz / 14.0).rgb * 2.0;
    float blades = texture(_DetailTex, place.zx / 3.3).g;  // seen only near the eye
    vec3 grass = texture(_PatternTex, texturePlace).rgb * coarse * (blades * 0.9 + 0.55);
    grass = mix(vec3(dot(grass, vec3(0.3, 0.59, 0.11))), grass, 0.86) * vec3(0.94, 0.90, 0.86);
    if (_Worn.z > 0.0) {
        float patchy = texture(_DetailTex, place.zx / 31.0).g + texture(_DetailTex, place.xz / 7.7).g - 1.0;
        float torn = smoothstep(1.0, 0.35, length((place.xz - _Worn.xy) / _Worn.zw) - patchy * 1.6);
        grass = mix(grass, vec3(0.60, 0.56, 0.33) * coarse * (blades * 0.5 + 0.75), torn * 0.55);
    }
    result = vec4(WithFog(grass * _Color.rgb * color.rgb * GroundLight()), 1);
}
)"},
    {.name = "Sky", .queue = Queue::Sky, .cull = Cull::None, .defines = "#define SKY\n", .body = R"(
void main() { result = vec4(texture(_MainTex, texturePlace).rgb * _Color.rgb * color.rgb, 1); }
)"},
    {.name = "Additive", .queue = Queue::Blended, .blend = Blend::Add, .cull = Cull::None, .usual = {}, .body = R"(
void main() {
    vec4 paint = Straight(texture(_MainTex, texturePlace)) * _Color * color;
    result = vec4(paint.rgb * paint.a, 0);
}
)"},
    {.name = "Text", .queue = Queue::Blended, .blend = Blend::Over, .cull = Cull::None, .body = R"(
void main() {
    vec4 paint = _Color * color;
    result = vec4(WithFog(paint.rgb), 1) * paint.a * texture(_MainTex, texturePlace).a;
}
)"},
    {.name = "Shadow",
     .cull = Cull::None,
     .usual = {Form::Mesh, Form::Skinned},
     .defines = "#define SHADOW\n",
     .body = R"(
void main() { result = vec4(color.r); }
)"},
    {.name = "Canvas",
     .queue = Queue::Blended,
     .blend = Blend::Over,
     .cull = Cull::None,
     .usual = {Form::Canvas},
     .body = R"(
void main() {
    vec4 paint = texture(_MainTex, texturePlace);
    paint.rgb *= mix(1.0, paint.a, straight);
    result = paint * vec4(color.rgb, 1) * color.a;
}
)"},
};

unsigned g_shadowTexture = 0;

int SizeOf(unsigned type) {
    switch (type) {
        case GL_FLOAT:
            return 1;
        case GL_FLOAT_VEC2:
            return 2;
        case GL_FLOAT_VEC3:
            return 3;
        case GL_FLOAT_VEC4:
            return 4;
        default:
            return 0;
    }
}

}  // namespace

const Shader* Shader::Find(std::string_view name) {
    static std::map<std::string, Shader, std::less<>> shaders = [] {
        std::map<std::string, Shader, std::less<>> made;
        for (const Recipe& recipe : Recipes) made.try_emplace(recipe.name, recipe);
        return made;
    }();
    const auto found = shaders.find(name);
    return found == shaders.end() ? nullptr : &found->second;
}

Task<> Shader::MakeUsual() {
    for (const Recipe& recipe : Recipes)
        for (const Form form : recipe.usual) {
            const Shader& shader = *Find(recipe.name);
            if (!gl::IsReady() || shader.m_programs[std::size_t(form)].handle) continue;
            co_await NextFrame();
            if (gl::IsReady()) shader.Get(form);
        }
    gl::ReleaseCompiler();
}

Shader::Program& Shader::Get(Form form) const {
    Program& program = m_programs[std::size_t(form)];
    if (program.handle) return program;
    const bool canvas = form == Form::Canvas;
    const char* kind = form == Form::Skinned ? "#define SKINNED\n" : canvas ? "#define CANVAS\n" : "";
    const std::string head = format("{}{}{}", m_recipe.defines, kind, sources::Common);
    program.handle =
        gl::MakeProgram(m_recipe.name, head + std::string(canvas ? sources::CanvasVertex : sources::Vertex),
                        head + std::string(sources::Fragment) + Plain + m_recipe.body);
    for (const auto& [block, binding] : {std::pair("Frame", FrameBinding), std::pair("Bones", BonesBinding)})
        if (const unsigned index = glGetUniformBlockIndex(program.handle, block); index != GL_INVALID_INDEX)
            glUniformBlockBinding(program.handle, index, unsigned(binding));
    gl::UseProgram(program.handle);
    program.world = glGetUniformLocation(program.handle, canvas ? "page" : "world");
    program.straight = glGetUniformLocation(program.handle, "straight");

    int count = 0, unit = 0;
    glGetProgramiv(program.handle, GL_ACTIVE_UNIFORMS, &count);
    for (int i = 0; i < count; ++i) {
        char uniform[64] = {};
        int length = 0;
        unsigned type = 0;
        glGetActiveUniform(program.handle, unsigned(i), sizeof uniform, nullptr, &length, &type, uniform);
        if (uniform[0] != '_') continue;
        Slot slot{uniform, glGetUniformLocation(program.handle, uniform), SizeOf(type)};
        if (slot.size == 0) {
            slot.unit = unit++;
            slot.isShadow = slot.name == "_ShadowTex";
            glUniform1i(slot.location, slot.unit);
        } else if (slot.name.ends_with("_ST")) {
            slot.standard = {1, 1, 0, 0};
        } else {
            glGetUniformfv(program.handle, slot.location, &slot.standard.x);
        }
        program.slots.push_back(std::move(slot));
    }
    LogDebug("the program {} for {} is made", m_recipe.name,
             form == Form::Mesh ? "meshes"
             : canvas           ? "canvases"
                                : "figures");
    return program;
}

void Shader::Use(Form form) const {
    gl::UseProgram(Get(form).handle);
    gl::SetBlend(m_recipe.blend);
    gl::SetCull(m_recipe.cull);
}

void Shader::Use(Form form, const Material& material) const {
    Program& program = Get(form);
    Use(form);
    if (material.m_twoSided) gl::SetCull(gl::Cull::None);
    // Textures that are made now get bound on the way, so all of them are asked for first.
    for (const Slot& slot : program.slots)
        if (slot.unit >= 0)
            if (const auto& texture = material.GetTexture(slot.name)) texture->Handle();
    Texture::White()->Handle();
    const bool known = program.material == material.m_number && program.version == material.m_version;
    program.material = material.m_number;
    program.version = material.m_version;
    for (const Slot& slot : program.slots) {
        if (slot.unit >= 0) {
            const auto& texture = material.GetTexture(slot.name);
            const bool hasShadows = slot.isShadow && g_shadowTexture;
            gl::BindTexture(slot.unit, hasShadows ? g_shadowTexture : (texture ? texture : Texture::White())->Handle());
        } else if (!known) {
            const auto value = std::ranges::find(material.m_values, slot.name, &Material::Value::name);
            const Vector4& now = value == material.m_values.end() ? slot.standard : value->value;
            if (slot.size == 1)
                glUniform1f(slot.location, now.x);
            else
                glUniform4fv(slot.location, 1, &now.x);
        }
    }
}

void Shader::SetPage(Vector4 scaleAndOffset, bool straight) const {
    const Program& program = Get(Form::Canvas);
    glUniform4fv(program.world, 1, &scaleAndOffset.x);
    glUniform1f(program.straight, straight ? 1.0F : 0.0F);
}

void Shader::SetShadowTexture(unsigned handle) { g_shadowTexture = handle; }

void Shader::SetWorld(Form form, const Matrix4& world) const {
    glUniformMatrix4fv(Get(form).world, 1, false, world.m.data());
}

}  // namespace engine
