#include "game/system/Saving/SaveModule.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "game/system/Saving/DataPersistence.h"
#include "game/system/Saving/SavableContainer.h"

namespace kickvane {

SaveModule::SaveModule(const DataPersistence& persistence, std::string moduleId, std::string_view relativePath,
                       Owner owner, SavePriority priority)
    : m_persistence(persistence),
      m_moduleId(std::move(moduleId)),
      m_filePath(persistence.CombinePersistentPath(relativePath)),
      m_owner(std::move(owner)),
      m_priority(priority) {
    if (engine::Trim(m_moduleId).empty()) throw std::invalid_argument("moduleId 不能为空");
}

static SaveModule::Owner OwnerIn(SavableContainer& container, const SavableType& type, const std::string& moduleId) {
    SaveModule::Owner owner;
    owner.getSnapshot = [&container, type] { return container.TryGet(type.type); };
    owner.make = [type] { return type.make(); };
    owner.applyLoaded = [&container, moduleId](std::unique_ptr<engine::Record> loaded) {
        container.Register(std::unique_ptr<SavableData>(static_cast<SavableData*>(loaded.release())), moduleId);
    };
    return owner;
}

SavableSaveModule::SavableSaveModule(const DataPersistence& persistence, SavableContainer& container,
                                     const SavableType& type, const std::string& moduleId,
                                     std::string_view relativePath, SavePriority priority)
    : SaveModule(persistence, moduleId, relativePath, OwnerIn(container, type, moduleId), priority) {}

const engine::Record* SaveModule::Snapshot() const {
    const engine::Record* record = m_owner.getSnapshot();
    if (!record) engine::LogWarning("[SaveModule] {} 快照为 null，跳过保存", m_moduleId);
    return record;
}

engine::Task<> SaveModule::SaveAsync() {
    const engine::Record* record = Snapshot();
    if (!record) co_return;
    const int changes = m_changes;
    co_await m_persistence.SaveAsync(m_filePath, record);
    m_written = changes;
}

void SaveModule::SaveNow() {
    if (const engine::Record* record = Snapshot()) {
        m_persistence.Save(m_filePath, record);
        ClearDirty();
    }
}

engine::Task<> SaveModule::LoadAsync() {
    std::unique_ptr<engine::Record> record = m_owner.make();
    const DataPersistence::LoadResult result = co_await m_persistence.TryLoadAsync(m_filePath, *record);
    const bool isUsable =
        result == DataPersistence::LoadResult::Loaded || result == DataPersistence::LoadResult::Missing;
    if (isUsable && m_owner.applyLoaded) m_owner.applyLoaded(std::move(record));
    ClearDirty();
}

}  // namespace kickvane
