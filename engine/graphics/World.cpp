#include "engine/graphics/World.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Clock.h"
#include "engine/graphics/Bones.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/Shader.h"

namespace engine {
namespace {

std::vector<Renderer*>& Renderers() {
    static std::vector<Renderer*> renderers;
    return renderers;
}

gl::Target& ShadowPicture() {
    static gl::Target target;
    return target;
}

// The six sides of what a camera sees; a point is inside when all are positive.
struct Frustum {
    Vector4 sides[6];

    explicit Frustum(const Matrix4& seen) {
        const auto row = [&](std::size_t i) {
            return Vector4{seen.m[i], seen.m[i + 4], seen.m[i + 8], seen.m[i + 12]};
        };
        const Vector4 last = row(3);
        for (std::size_t i = 0; i < 6; ++i) {
            const Vector4 axis = row(i / 2);
            const float sign = i % 2 == 0 ? 1.0F : -1.0F;
            Vector4 side{last.x + axis.x * sign, last.y + axis.y * sign, last.z + axis.z * sign,
                         last.w + axis.w * sign};
            const float length = Vector3{side.x, side.y, side.z}.Length();
            sides[i] = {side.x / length, side.y / length, side.z / length, side.w / length};
        }
    }
    bool Sees(Vector3 centre, float radius) const {
        return std::ranges::all_of(sides, [&](const Vector4& side) {
            return side.x * centre.x + side.y * centre.y + side.z * centre.z + side.w > -radius;
        });
    }
};

float LargestScale(const Matrix4& place) {
    const auto length = [&](std::size_t i) {
        return Vector3{place.m[i], place.m[i + 1], place.m[i + 2]}.LengthSquared();
    };
    return std::sqrt(std::max({length(0), length(4), length(8)}));
}

Vector4 Light(const Color& color, float strength = 1) {
    const auto toLight = [](float shown) { return std::pow(shown, 2.2F); };
    return {toLight(color.r) * strength, toLight(color.g) * strength, toLight(color.b) * strength, 1};
}

void SetFrame(const FrameValues& frame) {
    static unsigned buffer = 0;
    if (!buffer) {
        glGenBuffers(1, &buffer);
        glBindBuffer(GL_UNIFORM_BUFFER, buffer);
        glBufferData(GL_UNIFORM_BUFFER, sizeof frame, nullptr, GL_DYNAMIC_DRAW);
    }
    glBindBuffer(GL_UNIFORM_BUFFER, buffer);
    glBufferSubData(GL_UNIFORM_BUFFER, 0, sizeof frame, &frame);
    glBindBufferBase(GL_UNIFORM_BUFFER, Shader::FrameBinding, buffer);
}

FrameValues Describe(const Camera& camera, float aspect) {
    const SceneObject& object = camera.Object();
    FrameValues frame{};
    frame.view = camera.View();
    frame.viewProjection = camera.Projection(aspect) * frame.view;
    const Vector3 eye = object.Position();
    // After days a float would jerk. Waves don't notice that it begins anew: their speeds are whole tenths.
    constexpr double Round = 20 * std::numbers::pi;
    frame.camera = {eye.x, eye.y, eye.z, float(std::fmod(Clock::Time(), Round))};

    static const Sun standard;
    const Sun* sun = Sun::Current();
    // Without a sun light falls over the viewer's left shoulder.
    const Vector3 towards =
        sun ? -sun->Object().ForwardAxis() : (object.Rotation() * Vector3{-0.5F, 0.75F, -0.65F}).Normalized();
    const Sun& light = sun ? *sun : standard;
    frame.sunDirection = {towards.x, towards.y, towards.z, sun ? light.shadows : 0};
    frame.sunColor = Light(light.color, light.strength);
    frame.skyColor = Light(light.sky);
    frame.groundColor = Light(light.ground);
    frame.shade = {light.shade.x, light.shade.z, light.shade.y, light.shade.Flat() == Zero3 ? 0.0F : 1.0F};
    if (const Fog* fog = Fog::Current()) {
        frame.fogColor = {fog->color.r, fog->color.g, fog->color.b, 1};
        frame.fogRange = {fog->start, 1 / std::max(fog->end - fog->start, 0.001F), 0, 0};
    }
    return frame;
}

}  // namespace

struct World::Item {
    Renderer* renderer;
    const Material* material;
    const Mesh::Part* part;
    float distance;
};

void World::Add(Renderer& renderer) { Renderers().push_back(&renderer); }
void World::Remove(Renderer& renderer) { std::erase(Renderers(), &renderer); }

void World::Collect(const Camera& camera, const Matrix4& seen, std::vector<Item>& items) {
    const Frustum frustum(seen);
    const Vector3 eye = camera.Object().Position();
    items.clear();
    for (Renderer* renderer : Renderers()) {
        if (renderer->m_mesh) {
            const Matrix4& place = renderer->Place();
            const Vector3 centre = place.Point(renderer->m_mesh->Centre());
            if (!frustum.Sees(centre, (renderer->m_mesh->Radius() + renderer->m_reach) * LargestScale(place))) continue;
        }
        renderer->Prepare(camera);
        if (!renderer->m_mesh) continue;
        const float distance = Distance(eye, renderer->Place().Point(renderer->m_mesh->Centre()));
        const auto& parts = renderer->m_mesh->Parts();
        for (std::size_t i = 0; i < parts.size(); ++i) {
            if (i < renderer->m_covers.size() && renderer->m_covers[i] > 0) continue;
            const auto& material = renderer->SharedMaterial(std::min(int(i), renderer->MaterialCount() - 1));
            if (material && parts[i].count > 0) items.push_back({renderer, material.get(), &parts[i], distance});
        }
    }
    std::ranges::sort(items, [](const Item& a, const Item& b) {
        const Shader &first = a.material->GetShader(), &second = b.material->GetShader();
        if (first.GetQueue() != second.GetQueue()) return first.GetQueue() < second.GetQueue();
        if (first.GetQueue() == Shader::Queue::Blended) {
            if (a.renderer->m_sortOrder != b.renderer->m_sortOrder)
                return a.renderer->m_sortOrder < b.renderer->m_sortOrder;
            if (a.distance != b.distance) return a.distance > b.distance;
            return a.part < b.part;
        }
        if (&first != &second) return &first < &second;
        if (a.material != b.material) return a.material->Number() < b.material->Number();
        return a.distance < b.distance;
    });
}

void World::DrawItems(const std::vector<Item>& items) {
    const Bones* bones = nullptr;
    for (const Item& item : items) {
        Renderer& renderer = *item.renderer;
        const Shader& shader = item.material->GetShader();
        const auto form = renderer.m_bones ? Shader::Form::Skinned : Shader::Form::Mesh;
        gl::SetDepth({true, shader.GetQueue() < Shader::Queue::Painted});
        shader.Use(form, *item.material);
        shader.SetWorld(form, renderer.Place());
        if (renderer.m_bones) {
            if (renderer.m_bones.get() != bones) renderer.m_bones->Bind();
            bones = renderer.m_bones.get();
        }
        renderer.m_mesh->Bind();
        renderer.m_mesh->Draw(*item.part);
    }
}

// One picture of the ground from above holds the shadows of everything near the camera. It covers no more ground than
// needed, so that they are sharp near by.
void World::DrawShadows(const Camera& camera, FrameValues& frame) {
    static std::vector<Renderer*> casters;
    casters.clear();
    const Sun* sun = Sun::Current();
    const Vector3 eye = camera.Object().Position();
    const Vector3 light{frame.sunDirection.x, std::max(frame.sunDirection.y, 0.2F), frame.sunDirection.z};
    Vector3 low{1e9F, 0, 1e9F}, high{-1e9F, 0, -1e9F};
    const Frustum frustum(frame.viewProjection);
    for (Renderer* renderer : Renderers()) {
        if (!sun || !renderer->m_castsShadow || !renderer->m_mesh) continue;
        const Vector3 centre = renderer->Place().Point(renderer->m_mesh->Centre());
        const float radius = renderer->m_mesh->Radius() * LargestScale(renderer->Place());
        const Vector3 spot = centre - light * (centre.y / light.y);
        const float reach = radius * 1.6F;
        if (Distance(spot, eye) > sun->reach + radius || !frustum.Sees(spot, reach)) continue;
        casters.push_back(renderer);
        low = {std::min(low.x, spot.x - reach), 0, std::min(low.z, spot.z - reach)};
        high = {std::max(high.x, spot.x + reach), 0, std::max(high.z, spot.z + reach)};
    }
    if (casters.empty()) {
        frame.sunDirection.w = 0;
        return;
    }
    constexpr float SideInScreenHeights = 1.2F, Step = 256;
    const float side = float(Screen::Height()) * Screen::WorldScale() * SideInScreenHeights;
    const int size = std::clamp(int(std::ceil(side / Step) * Step), 512, 2048);
    gl::Target& target = ShadowPicture();
    target.Resize(size, size, 0, false, GL_R8);
    const Vector3 span = high - low, middle = (low + high) / 2;
    // x and z of the ground to the picture's sides; 4 % rim stays free.
    const float x = 1.92F / span.x, z = 1.92F / span.z;
    frame.groundShadow = {{x, 0, 0, 0, 0, 0, 0, 0, 0, z, 0, 0, -middle.x * x, -middle.z * z, 0, 1}};
    SetFrame(frame);

    target.Bind();
    gl::ClearScissor();
    gl::SetDepth({false, false});
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    static const Shader& shader = *Shader::Find("Shadow");
    for (Renderer* renderer : casters) {
        const auto form = renderer->m_bones ? Shader::Form::Skinned : Shader::Form::Mesh;
        shader.Use(form);
        gl::SetBlend(gl::Blend::Add);
        glBlendEquation(GL_MAX);  // where shadows overlap the darker one counts
        shader.SetWorld(form, renderer->Place());
        if (renderer->m_bones) renderer->m_bones->Bind();
        Mesh& mesh = *(renderer->m_shadowMesh ? renderer->m_shadowMesh : renderer->m_mesh);
        mesh.Bind();
        for (const Mesh::Part& part : mesh.Parts()) mesh.Draw(part);
    }
    glBlendEquation(GL_FUNC_ADD);
    gl::EditTexture(target.Texture());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 1);
    glGenerateMipmap(GL_TEXTURE_2D);
    Shader::SetShadowTexture(target.Texture());
}

void World::FreeShadows() {
    ShadowPicture().Free();
    Shader::SetShadowTexture(0);
}

void World::Draw(const Camera& camera, Texture& target) {
    const unsigned frameBuffer = target.FrameBuffer();
    gl::BindFrameBuffer(frameBuffer, target.Width(), target.Height());
    Draw(camera, target.Width(), target.Height());
}

void World::Draw(const Camera& camera, int width, int height) {
    static std::vector<Item> items;
    const unsigned bound = gl::BoundFrameBuffer();
    FrameValues frame = Describe(camera, float(width) / float(height));
    DrawShadows(camera, frame);
    for (std::size_t column = 0; column < 4; ++column)  // targets hold their top row first
        frame.viewProjection.m[column * 4 + 1] = -frame.viewProjection.m[column * 4 + 1];
    SetFrame(frame);

    gl::BindFrameBuffer(bound, width, height);
    gl::ClearScissor();
    gl::SetDepth({true, true});
    const Color& color = camera.Background();
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);

    Collect(camera, camera.Projection(float(width) / float(height)) * frame.view, items);
    DrawItems(items);
    gl::ClearScissor();
}

}  // namespace engine
