#include "game/system/Services/Entity.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Text.h"

namespace kickvane {

void Entity::Dispose() {
    ServiceComponent::Dispose();
    for (auto& [type, children] : std::exchange(m_children, {}))
        for (ServiceComponent* child : children) ComponentFactory::Release(child);
}

void Entity::AddComponent(ServiceComponent* component) {
    auto& children = m_children[typeid(*component)];
    if (std::ranges::find(children, component) != children.end())
        throw std::logic_error(engine::format("Component {} is already registered", FullClassName(typeid(*component))));
    component->Parent = this;
    children.push_back(component);
}

void Entity::RemoveComponent(ServiceComponent* component, bool release) {
    auto* children = m_children.Find(typeid(*component));
    if (!children || std::erase(*children, component) == 0)
        throw std::logic_error(engine::format("Component {} is not registered", FullClassName(typeid(*component))));
    component->Parent = nullptr;
    if (release) ComponentFactory::Release(component);
}

ServiceComponent* Entity::GetComponent(const std::type_info& type, int index) const {
    const auto* children = m_children.Find(type);
    return !children || children->empty() ? nullptr : children->at(static_cast<std::size_t>(index));
}

kickvane::Entity& EntityMono::Entity() {
    if (!m_entity) m_entity = ComponentFactory::Acquire<kickvane::Entity>();
    return *m_entity;
}

void EntityMono::Dispose() {
    if (m_entity) m_entity->Dispose();
}

void EntityMono::OnDestroyed() {
    if (auto* entity = std::exchange(m_entity, nullptr)) ComponentFactory::Release(entity);
}

}  // namespace kickvane
