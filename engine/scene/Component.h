#pragma once

#include <cstring>
#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/FieldList.h"
#include "engine/tasks/Scheduler.h"

namespace engine {

class Collider;
class ComponentType;
class Scene;
struct CollisionInfo;

// A piece of behaviour on an object. Its hooks are called in this order: created, enabled, started, then every frame,
// disabled, destroyed. A component that overrides no per-frame hook costs nothing per frame.
class Component : public Trackable {
public:
    Component();
    ~Component() override;

    SceneObject& Object() const { return *m_object; }
    const std::string& Name() const;  // of the object
    const ComponentType& Type() const { return *m_type; }

    // Its own switch; IsRunning also asks for the object and everything above it.
    bool IsEnabled() const { return m_enabled; }
    void SetEnabled(bool enabled);
    bool IsRunning() const { return m_running; }
    // Stops it until its object is shown again.
    void Rest() {
        SetEnabled(false);
        m_enabled = true;
    }

    // --- look-ups on the object, see SceneObject
    SceneObject* Child(std::string_view path) const;
    SceneObject* ChildOptional(std::string_view path) const;
    void ShowEither(std::string_view first, std::string_view other, bool isFirst) const;
    template <typename T>
    T* Get() const;
    template <typename T>
    T& Require() const;
    template <typename T>
    T* Find(std::string_view path) const;
    template <typename T>
    T* FindOptional(std::string_view path) const;

    // --- flows and delayed calls
    // Runs until it is done or this component is destroyed.
    TaskHandle Run(Task<> task);
    // Runs until it is done, stopped, or this component's object is deactivated or destroyed.
    TaskHandle Routine(Task<> task);
    void StopRoutines();
    // Calls later in game time, also when the object was deactivated meanwhile. Several may be pending.
    template <typename Class>
    void After(float seconds, void (Class::*method)()) {
        AddCall(seconds, 0, Key(method), [this, method] { (static_cast<Class*>(this)->*method)(); });
    }
    void After(float seconds, std::function<void()> function) { AddCall(seconds, 0, {}, std::move(function)); }
    template <typename Class>
    void Every(float firstSeconds, float interval, void (Class::*method)()) {
        AddCall(firstSeconds, interval, Key(method), [this, method] { (static_cast<Class*>(this)->*method)(); });
    }
    template <typename Class>
    void CancelAfter(void (Class::*method)()) {
        CancelCalls(Key(method));
    }
    void CancelAllAfter();

    // Makes a call on this component's behalf: what it throws is logged with the component's place, and harms no other.
    template <typename Call>
    void Guarded(Call&& call) const {
        try {
            call();
        } catch (...) {
            LogFailure(Description());
        }
    }
    std::string Description() const;  // "ShopGUI on /Menu_ROOT/UI Root/Shop"

    // --- hooks, for the component's class to override
    virtual void DescribeFields(FieldList&) {}
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStart() {}
    virtual void OnPhysicsStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnPaused(bool) {}
    virtual void OnFocus(bool) {}
    virtual void OnQuit() {}
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnCollisionEnter(const CollisionInfo&) {}

private:
    friend class SceneObject;
    friend class Runtime;
    friend class TemplateBuilder;
    using MethodKey = std::string;
    template <typename Method>
    static MethodKey Key(Method method) {
        MethodKey key(sizeof method, '\0');
        std::memcpy(key.data(), &method, sizeof method);
        return key;
    }
    void AddCall(float seconds, float interval, MethodKey key, std::function<void()> function);
    void CancelCalls(const MethodKey& key);
    void UpdateRunning();
    void KeepFlow(TaskHandle handle, bool routine);
    void StopFlows(bool routinesOnly);

    struct Flow {
        TaskHandle handle;
        bool routine;
    };
    SceneObject* m_object = nullptr;
    const ComponentType* m_type = nullptr;
    std::vector<Flow> m_flows;
    int m_enlisted = 0;  // hooks in whose lists it stands
    bool m_enabled = true;
    bool m_running = false;
    bool m_started = false;
    bool m_created = false;
};

// What the engine knows about a component's class.
class ComponentType {
public:
    enum Hook { PhysicsStep = 1, Frame = 2, LateFrame = 4 };
    std::string name;
    std::string element;  // lower-case element that makes an object with this component; empty for most
    int hooks = 0;
    const std::type_info* info = nullptr;
    Component* (*make)() = nullptr;
    bool isLasting = false;               // see ENGINE_LASTING
    mutable Ref<Component> lasting = {};  // the newest of such a class

    template <typename T>
    static const ComponentType& Of() {
        static const ComponentType& type = Add(Describe<T>());
        return type;
    }
    static std::vector<std::string> Names();  // of all that files may name
    static const ComponentType* FindByName(std::string_view name);
    static const ComponentType* FindByElement(std::string_view element);

    template <typename T>
    static bool Register(const char* name, const char* element = "", bool isLasting = false) {
        ComponentType type = Describe<T>();
        type.name = name;
        type.element = element;
        type.isLasting = isLasting;
        Add(std::move(type));
        return true;
    }

private:
    template <typename T>
    static ComponentType Describe() {
        ComponentType type;
        type.info = &typeid(T);
        type.make = []() -> Component* { return new T; };
        if (!std::is_same_v<decltype(&T::OnPhysicsStep), void (Component::*)()>) type.hooks |= PhysicsStep;
        if (!std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>) type.hooks |= Frame;
        if (!std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>) type.hooks |= LateFrame;
        return type;
    }
    static const ComponentType& Add(ComponentType type);
};

// In the class's .cpp file. Files then know the component by its name: <ShopGUI openCurve="..."/>.
#define ENGINE_COMPONENT(Class) static const bool Class##_registered = ::engine::ComponentType::Register<Class>(#Class)
// For what lives for the whole run, like services and managers that own files. Content may come from a server, so a
// file that is loaded later can bring none: only a scene that replaces all others and Template::InstantiateLasting, one
// at a time.
#define ENGINE_LASTING(Class) \
    static const bool Class##_registered = ::engine::ComponentType::Register<Class>(#Class, "", true)
// As ENGINE_COMPONENT, and a lower-case element that makes a child object with it: <label name="..." key="..."/>.
#define ENGINE_WIDGET(Class, element) \
    static const bool Class##_registered = ::engine::ComponentType::Register<Class>(#Class, element)

}  // namespace engine

#include "engine/scene/SceneObject.h"
