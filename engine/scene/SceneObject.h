#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Failure.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

enum class Keep { Local, World };

// A thing in a scene: a name, a place, children and components. Owned by its parent.
class SceneObject final : public Trackable {
public:
    // A new, empty, active object: the last child of the parent, or of the active scene's roots without one.
    static SceneObject* Make(std::string name, SceneObject* parent = nullptr);

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& Tag() const { return m_tag; }
    void SetTag(std::string tag) { m_tag = std::move(tag); }
    int Layer() const { return m_layer; }
    void SetLayer(int layer, bool withChildren = true);
    Scene& GetScene() const;
    // "/Menu_ROOT/UI Root/Panel", for messages; and the file that it was loaded from.
    std::string Path() const;
    const std::string& File() const;

    // --- activity
    bool IsActiveSelf() const { return m_activeSelf; }
    bool IsActive() const { return m_active; }          // itself and everything above it
    double ActiveSince() const { return m_changedAt; }  // real time, while it is active
    void SetActive(bool active);
    // At once for look-ups, layouts, counts and Refs; the memory stays until the end of the frame.
    void Destroy();
    void Destroy(float afterGameSeconds);

    // --- tree
    Found<SceneObject> Parent() const;  // none of a root
    SceneObject* Topmost();
    void SetParent(SceneObject* parent, Keep keep = Keep::World);  // none: a root of its scene
    bool IsBelow(const SceneObject* ancestor) const;               // also true for itself
    int ChildCount() const { return static_cast<int>(m_children.size()); }
    SceneObject* ChildAt(int index) const;       // none outside
    std::vector<SceneObject*> Children() const;  // a copy: safe to change the tree meanwhile
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void MoveToLast() { SetSiblingIndex(1 << 30); }
    void DestroyChildren();
    // Grows whenever an object anywhere got a parent or another place among its siblings.
    static std::uint32_t OrderChanges() { return s_orderChanges; }

    // --- look-ups; they see inactive objects unless said otherwise. Those by name throw, with path and template, when
    // the thing is not there; their twins that end in Optional answer none.
    SceneObject* Child(std::string_view path) const;
    SceneObject* ChildOptional(std::string_view path) const;
    // Of two children that take turns: the first one, or the other.
    void ShowEither(std::string_view first, std::string_view other, bool isFirst) const;
    void ShowFirst(int count) const;  // so many of its children, and no others
    // The first child with this name at any depth.
    SceneObject* Descendant(std::string_view name) const;
    SceneObject* DescendantOptional(std::string_view name) const;
    template <typename T>
    T* Get() const {
        for (const auto& component : m_components)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    template <typename T>
    std::vector<T*> GetAll() const {
        std::vector<T*> found;
        for (const auto& component : m_components)
            if (T* one = dynamic_cast<T*>(component.get())) found.push_back(one);
        return found;
    }
    // On this object or below it, in the order of the tree.
    template <typename T>
    T* GetInChildren(bool inactiveToo = false) const {
        if (T* own = !m_active && !inactiveToo ? nullptr : Get<T>()) return own;
        for (const auto& child : m_children)
            if (child->m_activeSelf || inactiveToo)
                if (T* found = child->template GetInChildren<T>(inactiveToo)) return found;
        return nullptr;
    }
    template <typename T>
    std::vector<T*> GetAllInChildren(bool inactiveToo = false) const {
        std::vector<T*> found;
        Collect(found, inactiveToo);
        return found;
    }
    template <typename T>
    T* GetInParents() const {
        for (const SceneObject* object = this; object; object = object->Parent())
            if (T* found = object->Get<T>()) return found;
        return nullptr;
    }
    // For a component that must be there: they throw like the look-ups by name.
    template <typename T>
    T& Require() const {
        return *Find<T>("");
    }
    template <typename T>
    T& RequireInChildren(bool inactiveToo = false) const {
        T* found = GetInChildren<T>(inactiveToo);
        if (!found) ThrowMissing(ClassName(typeid(T)), "*");
        return *found;
    }
    template <typename T>
    T& RequireInParents() const {
        T* found = GetInParents<T>();
        if (!found) ThrowMissing(ClassName(typeid(T)), "..");
        return *found;
    }
    template <typename T>
    T* GetOrAdd() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    // The component of a child; of the object itself for an empty path.
    template <typename T>
    T* Find(std::string_view path) const {
        T* found = FindOptional<T>(path);
        if (!found) ThrowMissing(ClassName(typeid(T)), path);
        return found;
    }
    template <typename T>
    T* FindOptional(std::string_view path) const {
        const SceneObject* child = path.empty() ? this : ChildOptional(path);
        return child ? child->Get<T>() : nullptr;
    }

    template <typename T>
    T* Add() {
        return static_cast<T*>(Add(ComponentType::Of<T>()));
    }
    Component* Add(const ComponentType& type);
    void Remove(Component* component);
    const std::vector<std::unique_ptr<Component>>& Components() const { return m_components; }

    // --- place
    const Vector3& LocalPosition() const { return m_position; }
    const Quaternion& LocalRotation() const { return m_rotation; }
    const Vector3& LocalScale() const { return m_scale; }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalEuler(Vector3 degrees) { SetLocalRotation(Quaternion::Euler(degrees)); }
    void SetLocalScale(Vector3 scale);
    void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }
    Vector3 Position() const { return LocalToWorld().Point({}); }
    Quaternion Rotation() const;
    Vector3 WorldScale() const;
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    Vector3 ForwardAxis() const { return Rotation() * engine::Forward; }
    Vector3 RightAxis() const { return Rotation() * engine::Right; }
    void LookAt(Vector3 point, Vector3 up = engine::Up);
    const Matrix4& LocalToWorld() const;
    Vector3 ToWorld(Vector3 localPoint) const { return LocalToWorld().Point(localPoint); }
    Vector3 ToLocal(Vector3 worldPoint) const { return LocalToWorld().Inverse().Point(worldPoint); }
    // Grows whenever the world place may have changed. Ask LocalToWorld() after it, or later changes go unseen.
    std::uint32_t MoveCount() const { return m_moveCount; }

private:
    friend class Component;
    friend class Runtime;
    friend class Scene;
    friend class Scenes;
    friend class TemplateBuilder;
    SceneObject() = default;

    template <typename T>
    void Collect(std::vector<T*>& found, bool inactiveToo) const {
        if (m_active || inactiveToo)
            for (const auto& component : m_components)
                if (T* one = dynamic_cast<T*>(component.get())) found.push_back(one);
        for (const auto& child : m_children)
            if (child->m_activeSelf || inactiveToo) child->Collect(found, inactiveToo);
    }
    SceneObject* ChildNamed(std::string_view name) const;
    SceneObject* MakeChild(std::string name);  // without any hook
    SceneObject* Attach(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> Detach();
    Component* AddQuietly(const ComponentType& type);  // without any hook
    void CallCreated();                                // for this object and all below it
    void UpdateActive();
    void CallDestroyed();
    void ExpireAll();
    void MarkMoved();
    [[noreturn]] void ThrowMissing(std::string_view what, std::string_view path) const;

    static inline std::uint32_t s_orderChanges = 0;
    std::string m_name, m_tag;
    std::shared_ptr<const std::string> m_file;
    Scene* m_scene = nullptr;  // set on a scene's hidden root only
    SceneObject* m_parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> m_children;
    std::vector<std::unique_ptr<Component>> m_components;
    Vector3 m_position, m_scale{1, 1, 1};
    Quaternion m_rotation;
    mutable Matrix4 m_localToWorld;
    mutable bool m_placeKnown = false;
    std::uint32_t m_moveCount = 0;
    int m_layer = 0;
    double m_changedAt = 0;
    bool m_activeSelf = true, m_active = false, m_created = false, m_destroying = false;
};

template <typename T>
T* ComponentOf(SceneObject* object) {
    return object ? object->Get<T>() : nullptr;
}

template <typename T>
T* Component::Get() const {
    return m_object->Get<T>();
}
template <typename T>
T& Component::Require() const {
    return m_object->Require<T>();
}
template <typename T>
T* Component::Find(std::string_view path) const {
    return m_object->Find<T>(path);
}
template <typename T>
T* Component::FindOptional(std::string_view path) const {
    return m_object->FindOptional<T>(path);
}

}  // namespace engine
