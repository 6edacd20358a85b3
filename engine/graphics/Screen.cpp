#include "engine/graphics/Screen.h"

#include <algorithm>
#include <cmath>
#include <string_view>
#include <vector>

#include "engine/graphics/Atlas.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Canvas.h"
#include "engine/graphics/Gl.h"
#include "engine/graphics/ScreenTargets.h"
#include "engine/graphics/World.h"
#include "engine/scene/Runtime.h"

namespace engine {
namespace {

struct State {
    int width = 0, height = 0;
    bool hasChip = true;
    float worldScale = 1;
    bool drawsFrames = true;
    std::vector<Screen::Layer> layers;
    bool renews = true;              // draws the next frame as a whole
    Rect part;                       // that this frame draws
    gl::Target page, world, joined;  // world: perhaps with several samples a pixel, to be copied to the page
    gl::Target apartSamples;
    std::shared_ptr<Texture> apart = Texture::MakeTarget(1, 1, "a world in a page");
};

State& Now() {
    static State state;
    return state;
}

// Several samples a pixel keep thin lines whole. Without a graphics chip only single pictures get them.
int Samples() { return Screen::IsSlow() ? 0 : 4; }

// All samples of a target to one that has one; enlarged by the way when there is only one anyway.
void Copy(const gl::Target& from, int width, int height, unsigned to, int toWidth, int toHeight) {
    gl::ClearScissor();
    gl::BindFrameBuffer(to, toWidth, toHeight);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from.FrameBuffer());
    glBlitFramebuffer(0, 0, width, height, 0, 0, toWidth, toHeight, GL_COLOR_BUFFER_BIT,
                      width == toWidth && height == toHeight ? GL_NEAREST : GL_LINEAR);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, to);
}

void DrawWorlds(const std::vector<Camera*>& cameras) {
    State& state = Now();
    const int width = std::max(1, int(std::lround(float(state.width) * state.worldScale)));
    const int height = std::max(1, int(std::lround(float(state.height) * state.worldScale)));
    const bool isLikePage = width == state.width && Samples() == 0;
    if (!isLikePage) state.world.Resize(width, height, Samples(), true);
    (isLikePage ? state.page : state.world).Bind();
    for (const Camera* camera : cameras) World::Draw(*camera, width, height);
    if (isLikePage) return;
    const bool joinsFirst = Samples() > 0 && width != state.width;
    if (joinsFirst) {
        state.joined.Resize(width, height, 0, false);
        Copy(state.world, width, height, state.joined.FrameBuffer(), width, height);
    }
    Copy(joinsFirst ? state.joined : state.world, width, height, state.page.FrameBuffer(), state.width, state.height);
}

const bool g_added = Runtime::AddWork(FramePoint::Draw,
                                      [] {
                                          if (!Now().drawsFrames || !Screen::CanDraw()) return;
                                          Screen::Draw();
                                          glFlush();  // with no window to show it, the driver would pile frames up
                                      }) &&
                     Runtime::AddResetWork([] { Now().worldScale = 1; });

}  // namespace

int Screen::Width() { return Now().width; }
int Screen::Height() { return Now().height; }
void Screen::SetWorldScale(float scale) { Now().worldScale = std::clamp(scale, 0.25F, 1.0F); }
float Screen::WorldScale() { return Now().worldScale; }
bool Screen::IsSlow() { return !Now().hasChip && Now().drawsFrames; }
void Screen::SetDrawsFrames(bool draws) { Now().drawsFrames = draws; }
bool Screen::CanDraw() { return gl::IsReady() && Now().width > 0; }

bool Screen::AddLayer(Layer layer) {
    Now().layers.push_back(std::move(layer));
    return true;
}
void Screen::Renew() { Now().renews = true; }

void Screen::Draw() {
    if (!CanDraw()) return;
    State& state = Now();
    static std::vector<Camera*> worlds;
    worlds.clear();
    for (Camera* camera : Camera::Running()) {
        if (camera->Target())
            camera->DrawNow();
        else
            worlds.push_back(camera);
    }
    Rect change;
    for (const Layer& layer : state.layers) change = Join(change, layer.prepare());
    const bool hasWorlds = !worlds.empty();
    const float width = float(state.width), height = float(state.height);
    // Only the processor is spared the rest. A graphics chip hardly feels it, and may lose what it drew before while
    // the machine sleeps.
    if (std::exchange(state.renews, hasWorlds) || hasWorlds || !IsSlow()) change = {0, 0, width, height};
    if (change.width <= 0 || change.height <= 0) return;
    const float left = std::floor(change.x), top = std::floor(height - change.y - change.height);
    state.part = {left, top, std::ceil(change.x + change.width) - left, std::ceil(height - change.y) - top};
    if (hasWorlds) {
        DrawWorlds(worlds);
    } else {
        ScreenTargets::BindPage();
        gl::SetScissor(state.part);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    for (const Layer& layer : state.layers) layer.draw();
}

Picture Screen::TakePicture() {
    const State& state = Now();
    Picture picture(state.width, state.height);
    if (!CanDraw()) return picture;
    ScreenTargets::BindPage();
    glReadPixels(0, 0, state.width, state.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    for (std::size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
    return picture;
}

void Screen::Open(int width, int height) {
    State& state = Now();
    if (state.height != height) Atlas::Empty();
    state.width = width;
    state.height = height;
    if (!gl::IsReady()) {
        gl::SetReady(true);
        glFrontFace(GL_CCW);
        glPixelStorei(GL_PACK_ALIGNMENT, 1);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        const auto* chip = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
        state.hasChip = chip && !std::string_view(chip).contains("llvmpipe");
    }
    // With no sizes told, the processor keeps pixels in the window's order, and their way there is a plain copy. A
    // graphics chip does best with the format of the samples that it joins there.
    state.page.Resize(width, height, 0, true, state.hasChip ? GL_RGBA8 : GL_RGBA);
    Renew();
}

void Screen::Present(int left, int bottom, const Color& surround) {
    const State& state = Now();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, state.page.FrameBuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    gl::ClearScissor();
    glClearColor(surround.r, surround.g, surround.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glBlitFramebuffer(0, 0, state.width, state.height, left, bottom + state.height, left + state.width, bottom,
                      GL_COLOR_BUFFER_BIT, GL_NEAREST);
    gl::ForgetBindings();
}

void Screen::Leave() { Now().width = Now().height = 0; }
void Screen::Close() { gl::SetReady(false); }

void ScreenTargets::BindPage() { Now().page.Bind(); }
const Rect& ScreenTargets::Part() { return Now().part; }

void ScreenTargets::FreeSpare() {
    State& state = Now();
    for (gl::Target* target : {&state.world, &state.joined, &state.apartSamples}) target->Free();
    state.apart->Resize(1, 1);
}

ScreenTargets::Apart ScreenTargets::DrawApart(const Camera& camera, int width, int height) {
    gl::Target& samples = Now().apartSamples;
    const std::shared_ptr<Texture>& texture = Now().apart;
    if (width > texture->Width() || height > texture->Height()) {
        const int roomX = std::max(width, texture->Width()), roomY = std::max(height, texture->Height());
        texture->Resize(roomX, roomY);
    }
    if (Samples() > 0) samples.Resize(texture->Width(), texture->Height(), Samples(), true);
    gl::BindFrameBuffer(Samples() > 0 ? samples.FrameBuffer() : texture->FrameBuffer(), width, height);
    World::Draw(camera, width, height);
    if (Samples() > 0) Copy(samples, width, height, texture->FrameBuffer(), width, height);
    return {texture, {float(width) / float(texture->Width()), float(height) / float(texture->Height())}};
}

}  // namespace engine
