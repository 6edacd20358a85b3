#include "game/system/Services/Reference.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"

namespace kickvane {

namespace {
const bool g_resetsPool = engine::Runtime::AddResetWork([] { ReferencePool::Store().Reset(); });
}  // namespace

IReference* ReferenceStore::Acquire(const std::type_info& type, Make make) {
    const std::lock_guard lock(m_mutex);
    ReferenceCollection& collection = m_collections[type];
    ++collection.counts.UsingReferenceCount;
    ++collection.counts.AcquireReferenceCount;
    if (!collection.free.empty()) {
        IReference* reference = collection.free.front();
        collection.free.pop_front();
        reference->m_isFree = false;
        return reference;
    }
    ++collection.counts.AddReferenceCount;
    auto made = make();
    IReference* reference = made.get();
    collection.all[reference] = std::move(made);
    return reference;
}

bool ReferenceStore::Release(IReference* reference) {
    reference->Clear();
    const std::lock_guard lock(m_mutex);
    if (reference->m_isFree) return false;
    reference->m_isFree = true;
    ReferenceCollection& collection = m_collections[typeid(*reference)];
    collection.free.push_back(reference);
    ++collection.counts.ReleaseReferenceCount;
    --collection.counts.UsingReferenceCount;
    return true;
}

void ReferenceStore::RemoveFree(const std::type_info& type) {
    const std::lock_guard lock(m_mutex);
    m_collections[type].RemoveAll();
}

void ReferenceStore::ReferenceCollection::RemoveAll() {
    counts.RemoveReferenceCount += static_cast<int>(free.size());
    for (const IReference* reference : std::exchange(free, {})) all.erase(reference);
}

void ReferenceStore::Clear() {
    const std::lock_guard lock(m_mutex);
    for (auto& [type, collection] : m_collections) collection.RemoveAll();
    std::erase_if(m_collections, [](const auto& entry) { return entry.second.all.empty(); });
}

void ReferenceStore::Reset() {
    const std::lock_guard lock(m_mutex);
    m_collections.clear();
}

int ReferenceStore::ClassCount() const {
    const std::lock_guard lock(m_mutex);
    return static_cast<int>(m_collections.size());
}

ReferenceStore::Counts ReferenceStore::CountsOf(const std::type_info& type) const {
    const std::lock_guard lock(m_mutex);
    const auto place = m_collections.find(type);
    if (place == m_collections.end()) return {};
    Counts counts = place->second.counts;
    counts.UnusedReferenceCount = static_cast<int>(place->second.free.size());
    return counts;
}

ReferenceStore& ReferencePool::Store() {
    static ReferenceStore store;
    return store;
}

void ReferencePool::Release(IReference* reference) {
    if (!reference) throw std::invalid_argument("Reference is invalid.");
    if (!Store().Release(reference) && EnableStrictCheck) throw std::logic_error("The reference has been released.");
}

void ReferenceComponent::Release(IReference* reference) {
    if (!reference)
        engine::LogError("Reference is invalid.");
    else if (!m_store.Release(reference))
        engine::LogError("The reference '{}' has been released.", FullClassName(typeid(*reference)));
}

}  // namespace kickvane
