#include "game/system/Services/ObjectPoolEntity.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Content/TemplateLoading.h"
#include "game/system/Services/Services.h"

namespace kickvane {

void PoolEntity::OnClose(const std::any&) {
    m_openFlows.Stop();
    Dispose();
}

// --- one pool

void ObjectCollection::Init(Kind kind, int id, std::string path, int prewarmCount, std::any prewarmData) {
    m_kind = kind;
    m_id = id;
    m_path = std::move(path);
    m_loaded = {};
    m_collector = engine::SceneObject::Make(ShortClassName(*kind.type), Services::Transform);
    Flows().Run(Prewarm(prewarmCount, std::move(prewarmData)), "the pool of " + m_path);
}

engine::Task<> ObjectCollection::Prewarm(int count, std::any userData) {
    co_await engine::NextFrame();
    m_template = co_await Services::Resource->LoadAssetAsync<engine::Template>(m_path);
    for (int i = 0; m_template && i < count; ++i) {
        PoolEntity* entity = Build(userData);
        entity->Object().SetActive(false);
        m_parked.emplace_back(entity);
    }
    m_loaded.Set(m_template != nullptr);
}

PoolEntity* ObjectCollection::Build(const std::any& userData) {
    engine::SceneObject* object = m_template->Instantiate(m_collector);
    PoolEntity* entity = m_kind.take(*object);
    entity->PoolId = m_id;
    entity->OnInit(userData);
    return entity;
}

engine::Task<PoolEntity*> ObjectCollection::Acquire(std::any userData, engine::SceneObject* parent) {
    const engine::Ref<engine::SceneObject> place = parent;
    if (!co_await m_loaded) throw std::runtime_error("the template of the pool can't be loaded: " + m_path);
    while (!m_parked.empty() && !m_parked.front()) m_parked.pop_front();
    PoolEntity* entity = nullptr;
    if (m_parked.empty()) {
        entity = Build(userData);
    } else {
        entity = m_parked.front();
        m_parked.pop_front();
    }
    entity->Object().SetParent(place ? place : m_collector, engine::Keep::Local);
    entity->OnOpen(userData);
    entity->Object().SetActive(true);
    co_return entity;
}

void ObjectCollection::Release(PoolEntity* entity, const std::any& userData) {
    if (typeid(*entity) != *m_kind.type)
        throw std::invalid_argument("entity type is not " + ShortClassName(*m_kind.type));
    entity->OnClose(userData);
    entity->Object().SetActive(false);
    entity->Object().SetParent(m_collector, engine::Keep::Local);
    m_parked.emplace_back(entity);
}

void ObjectCollection::Dispose() {
    Entity::Dispose();
    m_loaded.Set(false);
    for (const auto& entity : std::exchange(m_parked, {}))
        if (entity) entity->OnRecycle({});
    if (m_collector) m_collector->Destroy();
    if (std::exchange(m_template, nullptr)) ReleaseTemplate(m_path);
}

// --- all pools

ObjectCollection* ObjectPoolEntity::Find(const std::type_info& type, const std::string& path) const {
    const auto place = m_collections.find({type, path});
    return place == m_collections.end() ? nullptr : place->second;
}

ObjectCollection& ObjectPoolEntity::MustFind(const std::type_info& type, const std::string& path) const {
    if (ObjectCollection* collection = Find(type, path)) return *collection;
    engine::LogError("Pool doesn't exists: {}", path);
    throw std::out_of_range("Pool doesn't exists: " + path);
}

void ObjectPoolEntity::CreatePool(ObjectCollection::Kind kind, const std::string& path, int prewarmCount,
                                  std::any prewarmData) {
    if (Find(*kind.type, path)) return engine::LogError("Pool already exists: {}", path);
    auto* collection = ComponentFactory::Acquire<ObjectCollection>();
    m_collections[{*kind.type, path}] = collection;
    collection->Init(kind, m_nextId++, path, prewarmCount, std::move(prewarmData));
}

void ObjectPoolEntity::Release(PoolEntity* entity) {
    for (auto& [key, collection] : m_collections)
        if (collection->PoolId() == entity->PoolId) return collection->Release(entity, {});
    engine::LogError("Pool doesn't exists: {}", entity->PoolId);
}

void ObjectPoolEntity::DestroyPool(const std::type_info& type, const std::string& path) {
    const auto place = m_collections.find({type, path});
    if (place == m_collections.end()) return engine::LogError("Pool doesn't exists: {}", path);
    ObjectCollection* collection = place->second;
    m_collections.erase(place);
    ComponentFactory::Release(collection);
}

void ObjectPoolEntity::DestroyAllPool() {
    for (auto& [key, collection] : std::exchange(m_collections, {})) ComponentFactory::Release(collection);
}

void ObjectPoolEntity::Dispose() {
    Entity::Dispose();
    DestroyAllPool();
}

}  // namespace kickvane
