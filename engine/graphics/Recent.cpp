#include "engine/graphics/Recent.h"

#include <malloc.h>

#include <algorithm>
#include <iterator>
#include <map>
#include <utility>
#include <vector>

#include "engine/graphics/Atlas.h"
#include "engine/graphics/ChipCounts.h"
#include "engine/graphics/Demand.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/ScreenTargets.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/World.h"
#include "engine/scene/Runtime.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

std::map<std::shared_ptr<const void>, Demand>& AllKept() {
    static std::map<std::shared_ptr<const void>, Demand> kept;
    return kept;
}

enum class Change { None, Begun, ShowsNew } g_change = Change::None;

std::vector<std::shared_ptr<Texture>> TexturesOf(const SceneObject& world) {
    std::vector<std::shared_ptr<Texture>> textures;
    for (const Renderer* renderer : world.GetAllInChildren<Renderer>(true))
        for (int i = 0; i < renderer->MaterialCount(); ++i)
            if (const auto& material = renderer->SharedMaterial(i))
                std::ranges::copy(material->Textures(), std::back_inserter(textures));
    return textures;
}

const bool g_forgets = Runtime::AddResetWork([] {
    Recent::ForgetAll();
    g_change = Change::None;
});

}  // namespace

void Recent::Keep(std::shared_ptr<const void> thing) { AllKept()[std::move(thing)].Note(); }
void Recent::ForgetAll() { AllKept().clear(); }

Task<> Recent::Approach(std::string scene) {
    Demand::Visit(scene);
    g_change = Change::Begun;
    Forget(Shader::MakeUsual(), "the programs of the graphics chip");
    co_await WakeTextures();
}

Task<> Recent::FirstPictures() {
    if (g_change == Change::Begun) g_change = Change::ShowsNew;
    // Textures of what stands still must be drawn once more, or they would rest.
    Screen::Renew();
    constexpr int QuietFrames = 2, MostFrames = 20;  // some pages always have a new number to show
    for (int frame = 0, quiet = 0; quiet < QuietFrames && frame < MostFrames; ++frame) {
        const ChipCounts before = g_chipCounts;
        co_await NextFrame();
        const bool isNew = g_chipCounts.textureBytes != before.textureBytes || g_chipCounts.programs != before.programs;
        quiet = isNew ? 0 : quiet + 1;
    }
}

void Recent::Arrive() {
    if (std::exchange(g_change, Change::None) == Change::None) return;
    std::erase_if(AllKept(), [](const auto& kept) { return kept.first.use_count() == 1 && !kept.second.IsAnywhere(); });
    RestTextures();
    ScreenTargets::FreeSpare();
    World::FreeShadows();
    Atlas::Tidy();
    malloc_trim(0);
}

Task<> Recent::Prepare(const SceneObject& world) {
    constexpr long BytesInAFrame = 1 << 20;
    long before = g_chipCounts.textureBytes;
    for (const std::vector all = TexturesOf(world); const std::shared_ptr<Texture>& texture : all) {
        texture->Handle();
        if (g_chipCounts.textureBytes - before < BytesInAFrame) continue;
        co_await NextFrame();
        before = g_chipCounts.textureBytes;
    }
}

void Recent::DoneWith(const SceneObject& world) {
    for (const std::shared_ptr<Texture>& texture : TexturesOf(world)) texture->Rest();
    World::FreeShadows();
    malloc_trim(0);
}

bool Recent::IsBetweenScenes() { return g_change == Change::Begun; }

}  // namespace engine
