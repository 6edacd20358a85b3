#pragma once

#include <cstring>
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "game/system/Services/Reference.h"

namespace kickvane {

// What an event carries. It belongs to the pool again once all handlers ran.
class IEventArgs : public IReference {
public:
    virtual std::int64_t Id() const = 0;
};

// Handlers by event number: GameRoot::Event.
class EventCenterComponent : public Entity, public ISingleton {
public:
    template <typename Owner>
    void Subscribe(std::int64_t eventId, Owner* owner, void (Owner::*method)(std::int64_t, IEventArgs*)) {
        m_handlers[eventId].push_back(
            {owner, Key(method), [owner, method](std::int64_t id, IEventArgs* args) { (owner->*method)(id, args); }});
    }
    // Takes away the earliest of these handlers.
    template <typename Owner>
    void Unsubscribe(std::int64_t eventId, Owner* owner, void (Owner::*method)(std::int64_t, IEventArgs*)) {
        Remove(eventId, owner, Key(method));
    }
    // Calls those who are subscribed now, whatever they change meanwhile, and releases the argument, if there is one.
    void Fire(std::int64_t eventId, IEventArgs* args);

    void OnAcquire(const std::any& userData) override;

private:
    struct Handler {
        engine::Ref<engine::Trackable> owner;
        std::string key;
        std::function<void(std::int64_t, IEventArgs*)> call;
    };
    template <typename Method>
    static std::string Key(Method method) {
        std::string key(sizeof method, '\0');
        std::memcpy(key.data(), &method, sizeof method);
        return key;
    }
    void Remove(std::int64_t eventId, engine::Trackable* owner, const std::string& key);

    std::unordered_map<std::int64_t, std::vector<Handler>> m_handlers;
};

}  // namespace kickvane
