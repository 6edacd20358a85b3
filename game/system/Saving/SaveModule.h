#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/system/Saving/SavableData.h"

namespace kickvane {

class DataPersistence;
class SavableContainer;

// One file and the record that it keeps.
class ISaveModule {
public:
    virtual ~ISaveModule() = default;
    virtual const std::string& ModuleId() const = 0;
    virtual SavePriority DefaultPriority() const = 0;
    virtual bool IsDirty() const = 0;
    virtual void MarkDirty() = 0;
    virtual void ClearDirty() = 0;
    // Writes the state of this moment. The module is clean afterwards unless it was marked again meanwhile.
    virtual engine::Task<> SaveAsync() = 0;
    virtual void SaveNow() = 0;  // the same, done when it returns
    virtual engine::Task<> LoadAsync() = 0;
};

// Where the record comes from and where a loaded one goes is up to its owner.
class SaveModule : public ISaveModule {
public:
    struct Owner {
        std::function<const engine::Record*()> getSnapshot;
        std::function<std::unique_ptr<engine::Record>()> make;
        std::function<void(std::unique_ptr<engine::Record>)> applyLoaded;  // may be empty
    };
    SaveModule(const DataPersistence& persistence, std::string moduleId, std::string_view relativePath, Owner owner,
               SavePriority priority = SavePriority::Normal);

    const std::string& FilePath() const { return m_filePath; }
    const std::string& ModuleId() const override { return m_moduleId; }
    SavePriority DefaultPriority() const override { return m_priority; }
    bool IsDirty() const override { return m_changes != m_written; }
    void MarkDirty() override { ++m_changes; }
    void ClearDirty() override { m_written = m_changes; }
    engine::Task<> SaveAsync() override;
    void SaveNow() override;
    engine::Task<> LoadAsync() override;

private:
    const engine::Record* Snapshot() const;

    const DataPersistence& m_persistence;
    std::string m_moduleId, m_filePath;
    Owner m_owner;
    SavePriority m_priority;
    int m_changes = 0, m_written = 0;  // a change during a write is told from those that it contains
};

// The module of the container's record of a class.
class SavableSaveModule final : public SaveModule {
public:
    SavableSaveModule(const DataPersistence& persistence, SavableContainer& container, const SavableType& type,
                      const std::string& moduleId, std::string_view relativePath, SavePriority priority);
};

}  // namespace kickvane
