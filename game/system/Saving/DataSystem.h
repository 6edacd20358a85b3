#pragma once

#include <string>
#include <vector>

#include "game/system/Saving/SavableData.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

class DataPersistence;
class SavableContainer;
class SaveCoordinator;

// How the record of one class is kept. A class without an entry of its own gets the defaults.
struct SavableModuleConfig {
    bool enabled = true;
    std::string type;          // the record's class
    std::string moduleId;      // blank: the class's name
    std::string relativePath;  // blank: "Saves/CLASS.mpack"
    SavePriority defaultPriority = SavePriority::Normal;

    static SavableModuleConfig CreateDefault(const SavableType& type) { return {.type = type.name}; }
    std::string ResolvedModuleId() const;
    std::string ResolvedRelativePath() const;
    void DescribeFields(engine::FieldList& fields);
};

struct SavableModuleListMerger {
    // One entry for each class, in their order; those that are configured keep their settings.
    static std::vector<SavableModuleConfig> Merge(const std::vector<SavableModuleConfig>& configured,
                                                  const std::vector<SavableType>& discovered);
};

// Keeps the savable records: brings up their services, and writes what changed when the game is paused or ends.
class DataSystem : public EntityMono {
public:
    DataPersistence* Persistence() const { return m_persistence; }
    SaveCoordinator* Coordinator() const { return m_coordinator; }
    SavableContainer* Container() const { return m_container; }

    // After the login: makes the records, then reads their files.
    void RegisterAllSavableModules();
    void RegisterSavableModule(const SavableModuleConfig& config);
    engine::Task<> LoadAllModulesAsync();
    void RequestSave(const std::string& moduleId);

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnPaused(bool paused) override;
    void OnQuit() override { FlushNow(); }
    void OnDestroyed() override;

private:
    void FlushNow();

    bool flushOnPause = true, flushOnQuit = true;
    std::vector<SavableModuleConfig> savableModules;
    DataPersistence* m_persistence = nullptr;
    SaveCoordinator* m_coordinator = nullptr;
    SavableContainer* m_container = nullptr;
};

}  // namespace kickvane
