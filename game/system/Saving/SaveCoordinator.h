#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/OrderedMap.h"
#include "game/system/Saving/SaveModule.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

// Decides when records are written: a while after the last change, so that many changes make one write, and at once
// when the game pauses or ends. One write of a module runs at a time; what changes during it is written by the next.
class SaveCoordinator : public Entity, public ISingleton {
public:
    engine::Event<const std::string&> OnModuleSaved;
    engine::Event<const std::string&, const std::string&> OnModuleSaveFailed;  // module id, reason

    void Register(std::unique_ptr<ISaveModule> module);  // replaces the one with the same id
    // For a state that is no savable record; the game has none yet.
    SaveModule& RegisterModule(std::string moduleId, std::string_view relativePath, SaveModule::Owner owner,
                               SavePriority priority = SavePriority::Normal);
    void Unregister(const std::string& moduleId);
    ISaveModule* TryGetModule(const std::string& moduleId) const;
    void ResetModules();

    // Loads all modules at the same time, then lets the records finish their set-up. Raises the first failure.
    engine::Task<> LoadAllRegisteredAsync();

    void MarkDirty(const std::string& moduleId);
    void RequestSave(const std::string& moduleId, std::optional<SavePriority> priority = {});
    engine::Task<> FlushNow(std::string moduleId = "");  // all changed modules without an id
    engine::Task<> FlushAllAsync();
    // Everything that changed is on disk when it returns. For a pause, when no frame follows, and the end of the game.
    void FlushAllNow();
    void CancelAllDebounced();

    void Dispose() override;

private:
    struct Slot {
        std::unique_ptr<ISaveModule> module;
        std::optional<double> dueAt;  // in game time
        bool isWaiting = false;       // a flow waits for it
        bool isWriting = false;
        bool writeAgain = false;
    };
    using SlotRef = std::shared_ptr<Slot>;

    engine::Task<> WriteWhenDue(SlotRef slot);
    engine::Task<> Write(SlotRef slot);
    void WriteNow(Slot& slot);
    void ReportFailure(const Slot& slot, const std::exception& error);

    engine::OrderedMap<std::string, SlotRef> m_slots;
    bool m_flushAllRunning = false;
};

}  // namespace kickvane
