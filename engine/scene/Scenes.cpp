/*
 * Keeps the list of scenes, each a hidden root object whose children are the scene's visible
 * roots, and moves objects in and out of it. Loading reads a template, makes a scene and has
 * TemplateBuilder fill it; unloading destroys the objects first and drops the scene afterwards.
 * One scene is active, and one with a reserved name is spared by single loads. The look-ups walk
 * the trees scene by scene in list order, so an older scene wins over a newer one within the same
 * pass.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/core/Failure.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/TemplateBuilder.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

constexpr std::string_view LastingName = "objects that stay";
Ref<Scene> g_active;

// Tests each child before what lies below it and stops at the first match; the starting object
// itself is never tested.
template <typename Condition>
SceneObject* FindWhere(const SceneObject& below, bool inactiveToo, const Condition& condition) {
    for (int i = 0; i < below.ChildCount(); ++i) {
        SceneObject* child = below.ChildAt(i);
        if (!inactiveToo && !child->IsActiveSelf()) continue;  // nor is anything below it active
        if ((inactiveToo || child->IsActive()) && condition(*child)) return child;
        if (SceneObject* found = FindWhere(*child, inactiveToo, condition)) return found;
    }
    return nullptr;
}

}  // namespace

std::vector<std::unique_ptr<Scene>>& Scenes::All() {
    static std::vector<std::unique_ptr<Scene>> scenes;
    return scenes;
}

Scene* Scenes::Make(std::string name) {
    auto scene = std::make_unique<Scene>();
    scene->m_name = std::move(name);
    // The constructor is private to its friends, so make_unique could not call it.
    scene->m_root.reset(new SceneObject);
    scene->m_root->m_scene = scene.get();
    scene->m_root->m_created = true;
    scene->m_root->m_active = true;
    All().push_back(std::move(scene));
    // The local pointer was emptied by the move, so the address comes from the list.
    return All().back().get();
}

Scene* Scenes::LoadNow(const std::string& address, SceneLoad how) {
    // Read before anything is unloaded: when there is no template, the present scenes stay as they
    // are.
    const std::shared_ptr<const Template> file = Template::Load(address);
    if (!file) return nullptr;
    if (how == SceneLoad::Single) {
        // The newest first: it may need what came before it until its end.
        std::vector<Scene*> scenes = Loaded();
        std::ranges::reverse(scenes);
        for (Scene* scene : scenes)
            if (scene->Name() != LastingName) UnloadNow(scene);
    }
    // "maps/Town" gives "Town"; without a slash rfind returns npos, which plus 1 wraps to 0 and
    // keeps the whole address.
    Scene* scene = Make(address.substr(address.rfind('/') + 1));
    scene->m_address = address;
    // Set before building, so that parentless objects made meanwhile land in the new scene. An
    // additive load takes over only when no ordinary scene is active.
    if (how == SceneLoad::Single || !g_active || g_active->Name() == LastingName) g_active = scene;
    try {
        TemplateBuilder::BuildScene(*file, *scene->m_root, how == SceneLoad::Single);
        return scene;
    } catch (...) {
        LogFailure(address);
        // Removes the half-built scene. After a single load the former scenes are already gone by
        // then.
        UnloadNow(scene);
        return nullptr;
    }
}

Task<Scene*> Scenes::Load(std::string address, SceneLoad how) {
    co_await NextFrame();
    co_return LoadNow(address, how);
}

void Scenes::UnloadNow(Scene* scene) {
    if (!scene || !scene->IsAlive()) return;
    scene->m_root->m_destroying = true;
    scene->m_root->DestroyChildren();
    auto& all = All();
    const auto place = std::ranges::find(all, scene, [](const auto& one) { return one.get(); });
    // Holds the scene until the function returns, so the list is already consistent when it dies
    // and the comparison below still has a living scene.
    const std::unique_ptr<Scene> dead = std::move(*place);
    all.erase(place);
    if (g_active.Get() == scene) g_active = nullptr;
}

Task<> Scenes::Unload(Scene* scene) {
    // The scene may go during the wait; the Ref is then empty and UnloadNow does nothing.
    const Ref<Scene> kept(scene);
    co_await NextFrame();
    UnloadNow(kept);
}

std::vector<Scene*> Scenes::Loaded() {
    std::vector<Scene*> scenes;
    for (const auto& scene : All()) scenes.push_back(scene.get());
    return scenes;
}

Scene* Scenes::FindLoaded(std::string_view nameOrAddress) {
    for (const auto& scene : All())
        if (scene->Name() == nameOrAddress || scene->Address() == nameOrAddress) return scene.get();
    return nullptr;
}

Scene* Scenes::Active() {
    if (!g_active) {
        // The lasting scene is passed over, or new objects would outlive single loads by accident.
        const auto usual = std::ranges::find_if(All(), [](const auto& scene) { return scene->Name() != LastingName; });
        g_active = usual != All().end() ? usual->get() : Make("scene");
    }
    return g_active;
}
void Scenes::SetActive(Scene* scene) { g_active = scene; }

void Scenes::KeepAlways(SceneObject* root) {
    Scene* lasting = FindLoaded(LastingName);
    if (!lasting) lasting = Make(std::string(LastingName));
    root->SetParent(lasting->m_root.get(), Keep::World);
}

Found<SceneObject> Scenes::Find(std::string_view path) {
    const bool fromRoots = path.starts_with('/');
    if (fromRoots) path.remove_prefix(1);
    const bool bareName = !fromRoots && path.find('/') == std::string_view::npos;
    // Roots of all scenes come before any deeper match. An inactive root doesn't settle a bare
    // name; the walk below may still find an active object.
    for (const auto& scene : All())
        if (SceneObject* found = scene->m_root->ChildOptional(path); found && (!bareName || found->IsActive()))
            return found;
    if (fromRoots) return nullptr;
    for (const auto& scene : All()) {
        SceneObject* found = nullptr;
        if (bareName)
            found = FindWhere(*scene->m_root, false, [&](const SceneObject& object) { return object.Name() == path; });
        else if (const SceneObject* start = FindWhere(*scene->m_root, true, [&](const SceneObject& object) {
                     // Looks for the object from which the path resolves: for "A/B" under X, that
                     // is X, not A.
                     return object.ChildOptional(path) != nullptr;
                 }))
            found = start->ChildOptional(path);
        if (found) return found;
    }
    return nullptr;
}

Found<SceneObject> Scenes::FindTagged(std::string_view tag) {
    for (const auto& scene : All())
        if (SceneObject* found =
                FindWhere(*scene->m_root, false, [&](const SceneObject& object) { return object.Tag() == tag; }))
            return found;
    return nullptr;
}

std::vector<SceneObject*> Scenes::FindAllTagged(std::string_view tag) {
    std::vector<SceneObject*> found;
    for (const auto& scene : All())
        FindWhere(*scene->m_root, false, [&](SceneObject& object) {
            // Never reports a match, which keeps the walk going through the whole tree.
            if (object.Tag() == tag) found.push_back(&object);
            return false;
        });
    return found;
}

// Takes the newest scene each round and spares none, not even the lasting one.
void Scenes::Reset() {
    while (!All().empty()) UnloadNow(All().back().get());
    g_active = nullptr;
    Template::ForgetAll();
}

}  // namespace engine
