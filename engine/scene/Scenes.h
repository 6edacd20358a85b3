#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace engine {

class Scene : public Trackable {
public:
    const std::string& Name() const { return m_name; }        // the last part of its address
    const std::string& Address() const { return m_address; }  // empty for a scene made in code
    bool IsLoaded() const { return IsAlive(); }
    std::vector<SceneObject*> Roots() const { return m_root->Children(); }

private:
    friend class Scenes;
    friend class SceneObject;
    friend class TemplateBuilder;
    std::string m_name, m_address;
    std::unique_ptr<SceneObject> m_root;  // hidden: its children have no parent as far as anybody sees
};

enum class SceneLoad { Additive, Single };

// All loaded scenes, in the order in which they were loaded, and look-ups over all of them.
class Scenes {
public:
    // At least one frame passes. None comes back, after an error line, when the file is missing or broken.
    static Task<Scene*> Load(std::string address, SceneLoad how = SceneLoad::Additive);
    static Scene* LoadNow(const std::string& address, SceneLoad how = SceneLoad::Additive);
    static Scene* Make(std::string name);
    static Task<> Unload(Scene* scene);
    static void UnloadNow(Scene* scene);
    static std::vector<Scene*> Loaded();
    static Scene* FindLoaded(std::string_view nameOrAddress);
    // Where new objects without a parent go.
    static Scene* Active();
    static void SetActive(Scene* scene);
    // The root object and all below it survive every load.
    static void KeepAlways(SceneObject* root);

    // "/Root/A": from the roots, inactive too. "A/B": may start anywhere, roots first, inactive too. "Name": active
    // ones.
    static Found<SceneObject> Find(std::string_view path);
    static Found<SceneObject> FindTagged(std::string_view tag);
    static std::vector<SceneObject*> FindAllTagged(std::string_view tag);
    // On active objects only.
    template <typename T>
    static Found<T> FindComponent() {
        for (const auto& scene : All())
            if (T* found = scene->m_root->GetInChildren<T>()) return found;
        return nullptr;
    }
    template <typename T>
    static std::vector<T*> FindComponents(bool inactiveToo = false) {
        std::vector<T*> found;
        for (const auto& scene : All())
            for (T* one : scene->m_root->GetAllInChildren<T>(inactiveToo)) found.push_back(one);
        return found;
    }

    // Unloads everything, as at the end of a run.
    static void Reset();

private:
    friend class SceneObject;
    static std::vector<std::unique_ptr<Scene>>& All();
};

// For classes of which one instance lives on a scene object: class PlayerMNG : public Component, public
// Single<PlayerMNG>.
template <typename T>
class Single {
public:
    // The living instance; looked for in the scenes when there is none; none when there is no such active object.
    static T* Instance() {
        if (!s_instance && s_count > 0) s_instance = Scenes::FindComponent<T>();
        return s_instance;
    }
    // For callers that can't do without it: throws, with the class's name, when there is none.
    static T& Required() {
        T* instance = Instance();
        if (!instance) ThrowAbsent(typeid(T), "no active object carries one");
        return *instance;
    }

protected:
    Single() { ++s_count; }
    ~Single() { --s_count; }

private:
    inline static Ref<T> s_instance;
    inline static int s_count = 0;  // while there is none, many ask in every frame
};

}  // namespace engine
