#include "game/system/Services/EventCenterComponent.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/system/Services/Services.h"

namespace kickvane {

void EventCenterComponent::OnAcquire(const std::any& userData) {
    Entity::OnAcquire(userData);
    m_handlers.clear();
}

void EventCenterComponent::Remove(std::int64_t eventId, engine::Trackable* owner, const std::string& key) {
    const auto place = m_handlers.find(eventId);
    if (place == m_handlers.end()) return engine::LogError("事件{}不存在", eventId);
    auto& handlers = place->second;
    const auto handler =
        std::ranges::find_if(handlers, [&](const Handler& one) { return one.owner.Get() == owner && one.key == key; });
    if (handler != handlers.end()) handlers.erase(handler);
}

void EventCenterComponent::Fire(std::int64_t eventId, IEventArgs* args) {
    if (const auto place = m_handlers.find(eventId); place != m_handlers.end()) {
        std::erase_if(place->second, [](const Handler& handler) { return !handler.owner; });
        // A copy of its own, so that a handler may fire again.
        const std::vector<Handler> handlers = place->second;
        for (const Handler& handler : handlers)
            if (handler.owner) handler.call(eventId, args);
    }
    Services::Reference->Release(args);
}

}  // namespace kickvane
