#pragma once

#include "game/system/Services/ServiceComponent.h"

namespace kickvane {

// Makes, hands out and takes back the framework's components. Released ones are used again, oldest first. Acquiring and
// releasing work from any thread; singletons belong to the main thread.
class ComponentFactory {
public:
    // A registered singleton is returned itself, with a warning.
    static ServiceComponent* Acquire(const ComponentClass& type, const std::any& userData = {});
    static ServiceComponent* Acquire(const ComponentClass& type, ServiceComponent* parent, const std::any& userData);
    // Always an instance of its own.
    template <typename T>
    static T* Acquire(const std::any& userData = {}) {
        return static_cast<T*>(AcquireFromPool(ComponentClass::Of<T>(), nullptr, userData));
    }
    template <typename T>
    static T* Acquire(ServiceComponent* parent, const std::any& userData) {
        return static_cast<T*>(AcquireFromPool(ComponentClass::Of<T>(), parent, userData));
    }

    static void Release(ServiceComponent* component);
    // The same, but the component is not used again.
    static void Destroy(ServiceComponent* component);

    // One instance for the process. Without an instance a new one is acquired. None comes back, after an error line,
    // when the class is registered already or is no ISingleton.
    static ServiceComponent* RegisterSingletonComponent(const ComponentClass& type,
                                                        ServiceComponent* instance = nullptr);
    static ServiceComponent* GetSingletonComponent(const ComponentClass& type);
    static bool HasSingletonComponent(const ComponentClass& type);
    static void UnregisterSingletonComponent(const ComponentClass& type);

    template <typename T>
    static T* RegisterSingletonComponent(T* instance = nullptr) {
        return static_cast<T*>(RegisterSingletonComponent(ComponentClass::Of<T>(), instance));
    }
    template <typename T>
    static T* GetSingletonComponent() {
        return static_cast<T*>(GetSingletonComponent(ComponentClass::Of<T>()));
    }
    template <typename T>
    static bool HasSingletonComponent() {
        return HasSingletonComponent(ComponentClass::Of<T>());
    }
    template <typename T>
    static T* GetOrAddSingletonComponent() {
        return HasSingletonComponent<T>() ? GetSingletonComponent<T>() : RegisterSingletonComponent<T>();
    }
    template <typename T>
    static void UnregisterSingletonComponent() {
        UnregisterSingletonComponent(ComponentClass::Of<T>());
    }

    // Drops everything, as at the end of a run.
    static void Reset();

private:
    static ServiceComponent* AcquireFromPool(const ComponentClass& type, ServiceComponent* parent,
                                             const std::any& userData);
    static void TakeBack(ServiceComponent* component, bool useAgain);
};

}  // namespace kickvane
