#include "engine/ui/LiveReload.h"

#include <filesystem>
#include <map>
#include <string>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Sprites.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Widget.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

std::map<std::string, fs::file_time_type> g_times;

std::string WithoutEnding(const std::string& path) { return path.substr(0, path.rfind('.')); }

bool IsOfScene(const SceneObject& object) { return WithoutEnding(object.File()) == object.GetScene().Address(); }

SceneObject* RootOf(SceneObject* object) {
    while (object->Parent() && object->Parent()->File() == object->File()) object = object->Parent();
    return object;
}

// What a file says with <use> changes the template's objects, so they are made again together with what uses them.
SceneObject* OutermostUse(SceneObject* root) {
    while (SceneObject* parent = root->Parent()) {
        const std::optional<std::string> outer = Content::Read(parent->File());
        if (!outer || !outer->contains("template=\"" + WithoutEnding(root->File()) + "\"")) break;
        root = RootOf(parent);
    }
    return root;
}

void CollectRoots(SceneObject& object, const std::string& path, std::vector<Ref<SceneObject>>& roots) {
    if (object.File() == path && RootOf(&object) == &object) roots.emplace_back(&object);
    for (SceneObject* child : object.Children()) CollectRoots(*child, path, roots);
}

void MakeAgain(SceneObject& old) {
    SceneObject* made = Instantiate(WithoutEnding(old.File()), old.Parent());
    if (!made) return;
    made->SetName(old.Name());
    made->SetLocalPosition(old.LocalPosition());
    made->SetActive(old.IsActiveSelf());
    made->SetSiblingIndex(old.SiblingIndex());
    old.Destroy();
}

void ReloadTemplate(const std::string& path) {
    Template::Forget(path);
    Template::Forget(WithoutEnding(path));
    for (Scene* scene : Scenes::Loaded()) {
        std::vector<Ref<SceneObject>> roots;
        for (SceneObject* root : scene->Roots()) CollectRoots(*root, path, roots);
        for (const Ref<SceneObject>& root : roots) {
            SceneObject* whole = root ? OutermostUse(root) : nullptr;
            if (!whole) continue;
            if (IsOfScene(*whole)) {
                const std::string address = scene->Address();
                Scenes::UnloadNow(scene);
                Scenes::LoadNow(address);
                break;
            }
            MakeAgain(*whole);
        }
    }
}

void Reload(const std::string& path) {
    LogInfo("{} changed", path);
    if (path.ends_with(".svg") || path.starts_with("Theme/Theme") || path.starts_with("Theme/Shapes")) {
        Theme::Reload();
        Sprites::Reload();
        for (Widget* widget : Scenes::FindComponents<Widget>(true)) widget->MarkChanged();
    } else {
        ReloadTemplate(path);
    }
}

}  // namespace

void LiveReload::Check() {
    for (const std::string& path : Content::List("")) {
        if (!path.ends_with(".xml") && !path.ends_with(".svg")) continue;
        std::error_code error;
        const fs::file_time_type time = fs::last_write_time(Content::DiskPath(path), error);
        if (error) continue;
        const auto [known, isNew] = g_times.try_emplace(path, time);
        if (isNew || known->second == time) continue;
        known->second = time;
        Reload(path);
    }
}

void LiveReload::Start() {
    static double next = -1;
    if (next >= 0) return;
    next = 0;
    Check();
    Runtime::AddWork(FramePoint::End, [] {
        if (Clock::RealTime() < next) return;
        next = Clock::RealTime() + 0.5;
        Check();
    });
}

}  // namespace engine
