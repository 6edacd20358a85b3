#include "game/system/Saving/DataSystem.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/scene/FieldList.h"
#include "game/system/Saving/DataPersistence.h"
#include "game/system/Saving/SavableContainer.h"
#include "game/system/Saving/SaveCoordinator.h"

namespace kickvane {

ENGINE_LASTING(DataSystem);

std::string SavableModuleConfig::ResolvedModuleId() const {
    const std::string_view own = engine::Trim(moduleId);
    const SavableType* known = SavableDiscovery::ResolveType(type);
    return !own.empty() ? std::string(own) : known ? SavableDefaults::GetModuleId(*known) : std::string();
}
std::string SavableModuleConfig::ResolvedRelativePath() const {
    const std::string_view own = engine::Trim(relativePath);
    const SavableType* known = SavableDiscovery::ResolveType(type);
    return !own.empty() ? std::string(own) : known ? SavableDefaults::GetRelativePath(*known) : std::string();
}
void SavableModuleConfig::DescribeFields(engine::FieldList& fields) {
    fields("enabled", enabled);
    fields("type", type);
    fields("moduleId", moduleId);
    fields("relativePath", relativePath);
    fields("defaultPriority", defaultPriority);
}

std::vector<SavableModuleConfig> SavableModuleListMerger::Merge(const std::vector<SavableModuleConfig>& configured,
                                                                const std::vector<SavableType>& discovered) {
    std::vector<SavableModuleConfig> merged;
    for (const SavableType& type : discovered) {
        const auto found = std::ranges::find(configured, type.name, &SavableModuleConfig::type);
        merged.push_back(found == configured.end() ? SavableModuleConfig::CreateDefault(type) : *found);
    }
    return merged;
}

void DataSystem::DescribeFields(engine::FieldList& fields) {
    fields("flushOnPause", flushOnPause);
    fields("flushOnQuit", flushOnQuit);
    fields("savableModules", savableModules);
}

void DataSystem::OnCreated() {
    m_persistence = ComponentFactory::GetOrAddSingletonComponent<DataPersistence>();
    m_coordinator = ComponentFactory::GetOrAddSingletonComponent<SaveCoordinator>();
    m_container = ComponentFactory::GetOrAddSingletonComponent<SavableContainer>();
}

void DataSystem::RegisterAllSavableModules() {
    if (!m_coordinator) {
        engine::LogError("[DataSystem] 请先完成 Awake 初始化");
        return;
    }
    for (const SavableModuleConfig& config :
         SavableModuleListMerger::Merge(savableModules, SavableDiscovery::Discover())) {
        // After another login in the same run the modules go on.
        if (!config.enabled || m_coordinator->TryGetModule(config.ResolvedModuleId())) continue;
        try {
            RegisterSavableModule(config);
        } catch (const std::exception& error) {
            engine::LogError("[DataSystem] 注册 {} 失败: {}", config.ResolvedModuleId(), error.what());
        }
    }
}

void DataSystem::RegisterSavableModule(const SavableModuleConfig& config) {
    const SavableType* type = SavableDiscovery::ResolveType(config.type);
    if (!type) throw std::logic_error("[DataSystem] 无法解析类型: " + config.type);
    const std::string id = config.ResolvedModuleId();
    m_container->GetOrCreate(*type, id);
    m_coordinator->Register(std::make_unique<SavableSaveModule>(*m_persistence, *m_container, *type, id,
                                                                config.ResolvedRelativePath(), config.defaultPriority));
}

engine::Task<> DataSystem::LoadAllModulesAsync() { return m_coordinator->LoadAllRegisteredAsync(); }
void DataSystem::RequestSave(const std::string& moduleId) { m_coordinator->RequestSave(moduleId); }

void DataSystem::OnPaused(bool paused) {
    if (paused && flushOnPause && m_coordinator) m_coordinator->FlushAllNow();
}
void DataSystem::OnDestroyed() {
    EntityMono::OnDestroyed();
    FlushNow();
}
void DataSystem::FlushNow() {
    if (flushOnQuit && ComponentFactory::HasSingletonComponent<SaveCoordinator>()) m_coordinator->FlushAllNow();
}

}  // namespace kickvane
