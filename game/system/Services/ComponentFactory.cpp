#include "game/system/Services/ComponentFactory.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"

namespace kickvane {
namespace {

// All instances of one class. It owns the ones in use as well, so that a forgotten one goes with the process.
struct ComponentPool {
    std::unordered_map<ServiceComponent*, std::unique_ptr<ServiceComponent>> all;
    std::deque<ServiceComponent*> free;
};

std::mutex g_poolMutex;
std::unordered_map<std::type_index, ComponentPool> g_pools;
std::unordered_map<std::type_index, ServiceComponent*> g_singletons;
std::atomic<std::int64_t> g_nextId = 1;

void LogNotRegistered(const ComponentClass& type) {
    engine::LogError("Singleton component {} not registered", type.Name());
}

const bool g_resets = engine::Runtime::AddResetWork([] { ComponentFactory::Reset(); });

}  // namespace

ServiceComponent* ComponentFactory::AcquireFromPool(const ComponentClass& type, ServiceComponent* parent,
                                                    const std::any& userData) {
    ServiceComponent* component = nullptr;
    {
        const std::lock_guard lock(g_poolMutex);
        ComponentPool& pool = g_pools[*type.info];
        if (pool.free.empty()) {
            auto made = type.make();
            component = made.get();
            pool.all[component] = std::move(made);
        } else {
            component = pool.free.front();
            pool.free.pop_front();
        }
    }
    component->Parent = parent;
    component->m_id = g_nextId++;
    component->OnAcquire(userData);
    return component;
}

ServiceComponent* ComponentFactory::Acquire(const ComponentClass& type, const std::any& userData) {
    if (g_singletons.contains(*type.info)) {
        engine::LogWarning("Component {} is a singleton, returning the singleton instance", type.Name());
        return GetSingletonComponent(type);
    }
    return AcquireFromPool(type, nullptr, userData);
}

ServiceComponent* ComponentFactory::Acquire(const ComponentClass& type, ServiceComponent* parent,
                                            const std::any& userData) {
    return AcquireFromPool(type, parent, userData);
}

void ComponentFactory::TakeBack(ServiceComponent* component, bool useAgain) {
    if (!component) throw std::invalid_argument("Cannot release a null component.");
    if (component->IsDisposed()) throw std::logic_error("Cannot release a component that is free already.");
    component->Dispose();
    component->m_id = 0;
    component->Parent = nullptr;
    std::unique_ptr<ServiceComponent> dropped;
    const std::lock_guard lock(g_poolMutex);
    ComponentPool& pool = g_pools[typeid(*component)];
    if (useAgain) {
        pool.free.push_back(component);
    } else if (const auto place = pool.all.find(component); place != pool.all.end()) {
        dropped = std::move(place->second);
        pool.all.erase(place);
    }
}

void ComponentFactory::Release(ServiceComponent* component) { TakeBack(component, true); }
void ComponentFactory::Destroy(ServiceComponent* component) { TakeBack(component, false); }

ServiceComponent* ComponentFactory::RegisterSingletonComponent(const ComponentClass& type, ServiceComponent* instance) {
    if (g_singletons.contains(*type.info)) {
        engine::LogError("Singleton component {} already registered", type.Name());
        return nullptr;
    }
    if (!type.isSingleton) {
        LogNotRegistered(type);
        return nullptr;
    }
    if (!instance) instance = AcquireFromPool(type, nullptr, {});
    return g_singletons[*type.info] = instance;
}

ServiceComponent* ComponentFactory::GetSingletonComponent(const ComponentClass& type) {
    const auto place = g_singletons.find(*type.info);
    if (place != g_singletons.end()) return place->second;
    LogNotRegistered(type);
    return nullptr;
}

bool ComponentFactory::HasSingletonComponent(const ComponentClass& type) {
    if (!type.isSingleton) LogNotRegistered(type);
    return g_singletons.contains(*type.info);
}

void ComponentFactory::UnregisterSingletonComponent(const ComponentClass& type) {
    if (g_singletons.erase(*type.info) == 0) LogNotRegistered(type);
}

void ComponentFactory::Reset() {
    g_singletons.clear();
    std::unordered_map<std::type_index, ComponentPool> pools;
    {
        const std::lock_guard lock(g_poolMutex);
        pools.swap(g_pools);
    }
    g_nextId = 1;
}

}  // namespace kickvane
