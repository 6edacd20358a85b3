#include "game/system/Saving/SaveCoordinator.h"

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/core/Log.h"
#include "engine/tasks/Waits.h"
#include "game/system/Saving/DataPersistence.h"
#include "game/system/Saving/SavableContainer.h"

namespace kickvane {
namespace {

constexpr engine::EnumTable<SavePriority, double> DebounceSeconds{{10, 3, 1, 0}};

}  // namespace

void SaveCoordinator::Register(std::unique_ptr<ISaveModule> module) {
    if (!module) return engine::LogError("module is null");
    const std::string id = module->ModuleId();
    if (m_slots.Has(id)) {
        engine::LogWarning("[SaveCoordinator] 模块 {} 已注册，将覆盖旧实例", id);
        Unregister(id);
    }
    auto slot = std::make_shared<Slot>();
    slot->module = std::move(module);
    m_slots[id] = std::move(slot);
}

SaveModule& SaveCoordinator::RegisterModule(std::string moduleId, std::string_view relativePath,
                                            SaveModule::Owner owner, SavePriority priority) {
    auto module = std::make_unique<SaveModule>(*ComponentFactory::GetOrAddSingletonComponent<DataPersistence>(),
                                               std::move(moduleId), relativePath, std::move(owner), priority);
    SaveModule& registered = *module;
    Register(std::move(module));
    return registered;
}

void SaveCoordinator::Unregister(const std::string& moduleId) {
    if (const SlotRef slot = m_slots.Get(moduleId)) slot->dueAt.reset();
    m_slots.Erase(moduleId);
}

ISaveModule* SaveCoordinator::TryGetModule(const std::string& moduleId) const {
    const SlotRef slot = m_slots.Get(moduleId);
    return slot ? slot->module.get() : nullptr;
}
void SaveCoordinator::ResetModules() {
    CancelAllDebounced();
    m_slots.Clear();
}

engine::Task<> SaveCoordinator::LoadAllRegisteredAsync() {
    std::vector<engine::Task<>> loads;
    for (const auto& [id, slot] : m_slots) loads.push_back(slot->module->LoadAsync());
    co_await engine::All(std::move(loads));
    if (!ComponentFactory::HasSingletonComponent<SavableContainer>()) co_return;
    const std::vector<SavableData*> records = SavableContainer::Instance()->All();
    for (SavableData* record : records)
        if (auto* initialized = dynamic_cast<IInit*>(record)) initialized->Init();
    std::vector<engine::Task<>> inits;
    for (SavableData* record : records)
        if (auto* initialized = dynamic_cast<IInitAsync*>(record)) inits.push_back(initialized->InitAsync());
    co_await engine::All(std::move(inits));
}

void SaveCoordinator::MarkDirty(const std::string& moduleId) {
    if (ISaveModule* module = TryGetModule(moduleId))
        module->MarkDirty();
    else
        engine::LogWarning("[SaveCoordinator] MarkDirty: 未注册模块 {}", moduleId);
}

void SaveCoordinator::RequestSave(const std::string& moduleId, std::optional<SavePriority> priority) {
    const SlotRef slot = m_slots.Get(moduleId);
    if (!slot) {
        engine::LogWarning("[SaveCoordinator] RequestSave: 未注册模块 {}", moduleId);
        return;
    }
    slot->module->MarkDirty();
    const double delay = DebounceSeconds[priority.value_or(slot->module->DefaultPriority())];
    if (delay == 0) return WriteNow(*slot);  // with all else that this frame stores
    slot->dueAt = engine::Clock::Time() + delay;
    if (!slot->isWaiting) Flows().Run(WriteWhenDue(slot), "[SaveCoordinator]");
}

engine::Task<> SaveCoordinator::WriteWhenDue(SlotRef slot) {
    slot->isWaiting = true;
    co_await engine::Until([slot] { return !slot->dueAt || engine::Clock::Time() >= *slot->dueAt; });
    slot->isWaiting = false;
    if (!slot->dueAt) co_return;
    slot->dueAt.reset();
    try {
        co_await Write(slot);
    } catch (const std::exception&) {
        // Reported by Write. The module stays dirty and goes with the next save.
    }
}

engine::Task<> SaveCoordinator::Write(SlotRef slot) {
    if (!slot->module->IsDirty()) co_return;
    if (slot->isWriting) {
        slot->writeAgain = true;
        co_await engine::Until([slot] { return !slot->isWriting; });
        co_return;
    }
    slot->isWriting = true;
    std::exception_ptr failure;
    do {
        slot->writeAgain = false;
        failure = nullptr;
        try {
            co_await slot->module->SaveAsync();
            OnModuleSaved(slot->module->ModuleId());
        } catch (const std::exception& error) {
            failure = std::current_exception();
            ReportFailure(*slot, error);
        }
    } while (slot->writeAgain && slot->module->IsDirty());
    slot->isWriting = false;
    if (failure) std::rethrow_exception(failure);
}

void SaveCoordinator::ReportFailure(const Slot& slot, const std::exception& error) {
    engine::LogError("[SaveCoordinator] 模块 {} 保存失败: {}", slot.module->ModuleId(), error.what());
    OnModuleSaveFailed(slot.module->ModuleId(), error.what());
}

engine::Task<> SaveCoordinator::FlushNow(std::string moduleId) {
    if (moduleId.empty()) {
        co_await FlushAllAsync();
    } else if (const SlotRef slot = m_slots.Get(moduleId)) {
        slot->dueAt.reset();
        co_await Write(slot);
    }
}

engine::Task<> SaveCoordinator::FlushAllAsync() {
    if (m_flushAllRunning) co_return;
    m_flushAllRunning = true;
    std::exception_ptr failure;
    const auto slots = m_slots;
    for (const auto& [id, slot] : slots) {
        slot->dueAt.reset();
        try {
            co_await Write(slot);
        } catch (const std::exception&) {
            if (!failure) failure = std::current_exception();  // the others are written all the same
        }
    }
    m_flushAllRunning = false;
    if (failure) std::rethrow_exception(failure);
}

void SaveCoordinator::WriteNow(Slot& slot) {
    slot.dueAt.reset();
    if (!slot.module->IsDirty()) return;
    try {
        slot.module->SaveNow();
        OnModuleSaved(slot.module->ModuleId());
    } catch (const std::exception& error) {
        ReportFailure(slot, error);
    }
}

void SaveCoordinator::FlushAllNow() {
    for (const auto& [id, slot] : m_slots) WriteNow(*slot);
}

void SaveCoordinator::CancelAllDebounced() {
    for (const auto& [id, slot] : m_slots) slot->dueAt.reset();
}

void SaveCoordinator::Dispose() {
    Entity::Dispose();
    m_slots.Clear();
    m_flushAllRunning = false;
    OnModuleSaved.Clear();
    OnModuleSaveFailed.Clear();
}

}  // namespace kickvane
