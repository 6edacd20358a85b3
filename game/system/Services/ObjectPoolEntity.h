#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

// Base of scene objects that are parked instead of destroyed.
class PoolEntity : public EntityMono {
public:
    int PoolId = 0;
    virtual void OnInit(const std::any& /*userData*/) {}     // once, when it is built
    virtual void OnOpen(const std::any& /*userData*/) {}     // each time it is handed out
    virtual void OnClose(const std::any& userData);          // each time it is taken back; overrides call this one
    virtual void OnRecycle(const std::any& /*userData*/) {}  // before it goes for good
    // Work that ends when it is taken back.
    FlowGroup& OpenFlows() { return m_openFlows; }

private:
    FlowGroup m_openFlows;
};

// The parked instances of one class, made from one template.
class ObjectCollection : public Entity {
public:
    struct Kind {
        const std::type_info* type;
        PoolEntity* (*take)(engine::SceneObject& object);  // the object's component; added when the template has none
    };
    void Init(Kind kind, int id, std::string path, int prewarmCount, std::any prewarmData);
    // Waits until the template is there; raises an error when it can't be had.
    engine::Task<PoolEntity*> Acquire(std::any userData, engine::SceneObject* parent);
    void Release(PoolEntity* entity, const std::any& userData);
    int PoolId() const { return m_id; }
    void Dispose() override;

private:
    engine::Task<> Prewarm(int count, std::any userData);
    PoolEntity* Build(const std::any& userData);

    Kind m_kind{};
    int m_id = 0;
    std::string m_path;
    std::shared_ptr<const engine::Template> m_template;
    std::deque<engine::Ref<PoolEntity>> m_parked;
    engine::Ref<engine::SceneObject> m_collector;  // holds the parked ones
    engine::Promise<bool> m_loaded;                // whether the template is there
};

// Pools of scene objects that come and go often, by class and template: GameRoot::ObjectPool.
class ObjectPoolEntity : public Entity, public ISingleton {
public:
    // Fills itself in the background.
    template <typename T>
    void CreatePool(const std::string& path, int prewarmCount, std::any prewarmData = {}) {
        CreatePool({&typeid(T), [](engine::SceneObject& object) -> PoolEntity* { return object.GetOrAdd<T>(); }}, path,
                   prewarmCount, std::move(prewarmData));
    }
    template <typename T>
    bool HasPool(const std::string& path) const {
        return Find(typeid(T), path) != nullptr;
    }
    template <typename T>
    engine::Task<T*> Acquire(std::string path, std::any userData = {}) {
        return AcquireWithParent<T>(std::move(path), nullptr, std::move(userData));
    }
    template <typename T>
    engine::Task<T*> AcquireWithParent(std::string path, engine::SceneObject* parent, std::any userData = {}) {
        co_return static_cast<T*>(co_await MustFind(typeid(T), path).Acquire(std::move(userData), parent));
    }
    void Release(PoolEntity* entity);
    template <typename T>
    void DestroyPool(const std::string& path) {
        DestroyPool(typeid(T), path);
    }
    void DestroyAllPool();
    void Dispose() override;

private:
    using Key = std::pair<std::type_index, std::string>;
    void CreatePool(ObjectCollection::Kind kind, const std::string& path, int prewarmCount, std::any prewarmData);
    void DestroyPool(const std::type_info& type, const std::string& path);
    ObjectCollection* Find(const std::type_info& type, const std::string& path) const;
    ObjectCollection& MustFind(const std::type_info& type, const std::string& path) const;

    std::map<Key, ObjectCollection*> m_collections;
    int m_nextId = 1;
};

}  // namespace kickvane
