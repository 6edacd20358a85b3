#pragma once

#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/scene/Component.h"
#include "game/system/Services/ComponentFactory.h"

namespace kickvane {

// A component that owns others, grouped by their exact class. Releasing it releases them too.
class Entity : public ServiceComponent {
public:
    void Dispose() override;

    void AddComponent(ServiceComponent* component);
    template <typename T>
    T* AddComponent(const std::any& userData = {}) {
        T* child = ComponentFactory::Acquire<T>(this, userData);
        m_children[typeid(T)].push_back(child);
        return child;
    }
    void RemoveComponent(ServiceComponent* component, bool release);
    // None when there is no child of this class; an index beyond their number is an error.
    ServiceComponent* GetComponent(const std::type_info& type, int index = 0) const;
    template <typename T>
    T* GetComponent(int index = 0) const {
        return static_cast<T*>(GetComponent(typeid(T), index));
    }

private:
    engine::OrderedMap<std::type_index, std::vector<ServiceComponent*>> m_children;
};

// A scene component that carries an entity, made when it is first asked for and released with the scene object.
class EntityMono : public engine::Component {
public:
    kickvane::Entity& Entity();

    void AddComponent(ServiceComponent* component) { Entity().AddComponent(component); }
    template <typename T>
    T* AddComponent(const std::any& userData = {}) {
        return Entity().template AddComponent<T>(userData);
    }
    void RemoveComponent(ServiceComponent* component, bool release) { Entity().RemoveComponent(component, release); }
    template <typename T>
    T* GetEntityComponent(int index = 0) {
        return Entity().template GetComponent<T>(index);
    }

    // Ends what the entity holds; the entity itself stays.
    virtual void Dispose();
    // Overrides call this one.
    void OnDestroyed() override;

private:
    kickvane::Entity* m_entity = nullptr;
};

}  // namespace kickvane
