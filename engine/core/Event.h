#pragma once

#include <algorithm>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

// A list of handlers, called synchronously in the order in which they were added. Handlers may add and remove while it
// runs: one added meanwhile is not called in this run, one removed meanwhile is not called any more. The handlers of a
// destroyed owner vanish by themselves.
template <typename... Args>
class Event {
public:
    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;
    ~Event() {
        if (m_destroyed) *m_destroyed = true;
    }

    template <typename Owner, typename Class, typename Result>
    void Add(Owner* owner, Result (Class::*method)(Args...)) {
        Append(owner, Key(method), [owner, method](Args... args) { (owner->*method)(args...); });
    }
    template <typename Owner, typename Class, typename Result>
        requires(sizeof...(Args) > 0)
    void Add(Owner* owner, Result (Class::*method)()) {
        Append(owner, Key(method), [owner, method](Args...) { (owner->*method)(); });
    }
    // A function that lives as long as its owner.
    void Add(Trackable* owner, std::function<void(Args...)> function) { Append(owner, {}, std::move(function)); }
    // A function that lives as long as the event.
    void Add(std::function<void(Args...)> function) { Append(nullptr, {}, std::move(function)); }

    // Does nothing when the owner's method is there already; it is called every time, as with Add.
    template <typename Owner, typename Method>
    void AddOnce(Owner* owner, Method method) {
        if (!Has(owner, method)) Add(owner, method);
    }
    template <typename Owner, typename Method>
    bool Has(Owner* owner, Method method) const {
        return Find(owner, Key(method)) != nullptr;
    }
    // Takes away the earliest of these handlers.
    template <typename Owner, typename Method>
    void Remove(Owner* owner, Method method) {
        if (Handler* handler = Find(owner, Key(method))) Kill(*handler);
        Sweep();
    }
    void RemoveAllOf(Trackable* owner) {
        for (auto& handler : m_handlers)
            if (handler->owner.Get() == owner) Kill(*handler);
        Sweep();
    }
    void Clear() {
        for (auto& handler : m_handlers) Kill(*handler);
        Sweep();
    }

    int Count() const {
        return static_cast<int>(
            std::ranges::count_if(m_handlers, [](const auto& handler) { return handler->Lives(); }));
    }
    bool IsEmpty() const { return Count() == 0; }
    // Whose the first living handler is; none when there is none or it has no owner.
    Trackable* FirstOwner() const {
        for (auto& handler : m_handlers)
            if (handler->Lives()) return handler->owner.Get();
        return nullptr;
    }

    void operator()(Args... args) {
        if (m_handlers.empty()) return;
        bool destroyed = false;
        bool* outer = std::exchange(m_destroyed, &destroyed);
        ++m_depth;
        struct Leave {
            Event* event;
            bool* destroyed;
            bool* outer;
            ~Leave() {
                if (*destroyed) {
                    if (outer) *outer = true;
                    return;
                }
                event->m_destroyed = outer;
                --event->m_depth;
                event->Sweep();
            }
        } leave{this, &destroyed, outer};
        const std::size_t count = m_handlers.size();
        for (std::size_t i = 0; i < count && !destroyed; ++i) {
            Handler& handler = *m_handlers[i];
            if (handler.Lives()) {
                const auto keep = m_handlers[i];
                keep->call(args...);
            }
        }
    }

private:
    using MethodKey = std::vector<char>;
    struct Handler {
        Ref<Trackable> owner;
        bool owned = false;
        bool removed = false;
        MethodKey key;
        std::function<void(Args...)> call;
        bool Lives() const { return !removed && (!owned || owner); }
    };

    template <typename Method>
    static MethodKey Key(Method method) {
        MethodKey key(sizeof method);
        std::memcpy(key.data(), &method, sizeof method);
        return key;
    }
    void Append(Trackable* owner, MethodKey key, std::function<void(Args...)> call) {
        if (m_handlers.size() == m_handlers.capacity()) Sweep();  // before it grows it forgets owners that have gone
        auto handler = std::make_shared<Handler>();
        handler->owner = owner;
        handler->owned = owner != nullptr;
        handler->key = std::move(key);
        handler->call = std::move(call);
        m_handlers.push_back(std::move(handler));
    }
    Handler* Find(const Trackable* owner, const MethodKey& key) const {
        for (auto& handler : m_handlers)
            if (handler->Lives() && handler->owner.Get() == owner && handler->key == key) return handler.get();
        return nullptr;
    }
    static void Kill(Handler& handler) { handler.removed = true; }
    void Sweep() {
        if (m_depth == 0) std::erase_if(m_handlers, [](const auto& handler) { return !handler->Lives(); });
    }

    std::vector<std::shared_ptr<Handler>> m_handlers;
    int m_depth = 0;
    bool* m_destroyed = nullptr;
};

}  // namespace engine
