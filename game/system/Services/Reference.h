#pragma once

#include <deque>
#include <memory>
#include <mutex>
#include <type_traits>
#include <typeindex>
#include <unordered_map>

#include "game/system/Services/Entity.h"

namespace kickvane {

// A small object that is used again and again: Clear makes it as new.
class IReference {
public:
    virtual ~IReference() = default;
    virtual void Clear() = 0;

private:
    friend class ReferenceStore;
    bool m_isFree = false;
};

// Keeps released references by their exact class and hands them out again, oldest first. It owns all that it made. Any
// thread may use it.
class ReferenceStore {
public:
    struct Counts {
        int UsingReferenceCount = 0, UnusedReferenceCount = 0;
        // So far; the last two count instances that were made and dropped.
        int AcquireReferenceCount = 0, ReleaseReferenceCount = 0, AddReferenceCount = 0, RemoveReferenceCount = 0;
    };

    template <typename T>
    T* Acquire() {
        static_assert(std::is_base_of_v<IReference, T>);
        return static_cast<T*>(
            Acquire(typeid(T), []() -> std::unique_ptr<IReference> { return std::make_unique<T>(); }));
    }
    // Clears the reference and keeps it for the next one who asks. False when it was free already.
    bool Release(IReference* reference);
    void RemoveFree(const std::type_info& type);
    void Clear();
    // Drops those in use as well, as at the end of a run.
    void Reset();
    int ClassCount() const;
    Counts CountsOf(const std::type_info& type) const;

private:
    struct ReferenceCollection {
        std::unordered_map<const IReference*, std::unique_ptr<IReference>> all;
        std::deque<IReference*> free;
        Counts counts;
        void RemoveAll();  // that are free
    };
    using Make = std::unique_ptr<IReference> (*)();
    IReference* Acquire(const std::type_info& type, Make make);

    mutable std::mutex m_mutex;
    std::unordered_map<std::type_index, ReferenceCollection> m_collections;
};

// The pool for the whole process; misuse raises an error.
class ReferencePool {
public:
    inline static bool EnableStrictCheck = false;  // a second release raises an error, where it does nothing

    template <typename T>
    static T* Acquire() {
        return Store().Acquire<T>();
    }
    static void Release(IReference* reference);
    static ReferenceStore& Store();
};

// The pool of the app root, GameRoot::Reference; misuse is logged.
class ReferenceComponent : public Entity, public ISingleton {
public:
    template <typename T>
    T* Acquire() {
        return m_store.Acquire<T>();
    }
    void Release(IReference* reference);
    template <typename T>
    void RemoveAll() {
        m_store.RemoveFree(typeid(T));
    }
    void ClearAll() { m_store.Clear(); }
    int Count() const { return m_store.ClassCount(); }

private:
    ReferenceStore m_store;
};

}  // namespace kickvane
