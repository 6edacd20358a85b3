#pragma once

#include <concepts>
#include <cstddef>
#include <stdexcept>
#include <utility>

#include "engine/core/Failure.h"

namespace engine {

// Base of everything that others may hold a Ref to. Main thread only.
class Trackable {
public:
    // Throws when there are several times as many as the game ever needs. Content from a server can ask for any number,
    // also through components that make more of it.
    Trackable() {
        constexpr int Most = 100'000;
        if (s_living == Most) throw std::length_error("there are too many objects");
        ++s_living;
    }
    Trackable(const Trackable&) : Trackable() {}
    Trackable(Trackable&&) noexcept { ++s_living; }  // the other one is about to go
    Trackable& operator=(const Trackable&) { return *this; }
    virtual ~Trackable() {
        Expire();
        --s_living;
    }

    struct Anchor {
        bool alive = true;
        int holders = 0;
    };
    Anchor* GetAnchor() const {
        if (!m_anchor) m_anchor = new Anchor;
        return m_anchor;
    }

    // False once the object is destroyed, also while its memory still stands until the end of the frame.
    bool IsAlive() const { return !m_expired; }

protected:
    // From now on every Ref to this object reads as none.
    void Expire() {
        m_expired = true;
        if (!m_anchor) return;
        m_anchor->alive = false;
        if (m_anchor->holders == 0) delete m_anchor;
        m_anchor = nullptr;
    }

private:
    static inline int s_living = 0;
    mutable Anchor* m_anchor = nullptr;
    bool m_expired = false;
};

// What a look-up answers: a pointer that may be none, and throws when it is used all the same.
template <typename T>
class Found {
public:
    Found(T* object) : m_object(object) {}
    operator T*() const { return m_object; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!m_object) ThrowAbsent(typeid(T*), "it was looked for in vain");
        return *m_object;
    }

private:
    T* m_object;
};

// A reference that does not own: it reads as none from the moment its object is destroyed.
template <typename T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) { Take(object); }
    Ref(const Ref& other) { Take(other.Get()); }
    Ref(Ref&& other) noexcept : m_object(other.m_object), m_anchor(std::exchange(other.m_anchor, nullptr)) {}
    template <typename U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) {
        Take(other.Get());
    }
    template <typename U>
    Ref(const Found<U>& found) {
        Take(found);
    }
    ~Ref() { Drop(); }
    Ref& operator=(const Ref& other) {
        if (this != &other) Reset(other.Get());
        return *this;
    }
    Ref& operator=(Ref&& other) noexcept {
        std::swap(m_object, other.m_object);
        std::swap(m_anchor, other.m_anchor);
        return *this;
    }

    T* Get() const { return m_anchor && m_anchor->alive ? m_object : nullptr; }
    operator T*() const { return Get(); }
    // Both throw when it reads as none.
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* object = Get();
        if (!object) ThrowAbsent(typeid(T*), "the reference to it was never set, or it is destroyed");
        return *object;
    }
    explicit operator bool() const { return Get() != nullptr; }

    void Reset(T* object = nullptr) {
        Drop();
        Take(object);
    }

private:
    void Take(T* object) {
        if (!object || !object->IsAlive()) return;
        m_object = object;
        m_anchor = static_cast<const Trackable*>(object)->GetAnchor();  // a class may have an anchor of its own
        ++m_anchor->holders;
    }
    void Drop() {
        if (m_anchor && --m_anchor->holders == 0 && !m_anchor->alive) delete m_anchor;
        m_anchor = nullptr;
    }

    T* m_object = nullptr;
    Trackable::Anchor* m_anchor = nullptr;
};

}  // namespace engine
