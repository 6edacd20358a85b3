#pragma once

#include "game/system/Services/Fsm.h"

namespace kickvane {

class ProcedureComponent;
using ProcedureFsm = Fsm<ProcedureComponent>;

// A stage of the app's start: one is current.
class ProcedureBase : public FsmState<ProcedureComponent> {};

// Leads through the stages: GameRoot::Procedure.
class ProcedureComponent : public Entity, public ISingleton {
public:
    void AddProcedure(std::unique_ptr<ProcedureBase> procedure);
    // With the first that was added.
    void StartProcedure();
    ProcedureBase* CurrentProcedure() const;
    const std::type_info* CurrentProcedureType() const;  // none before the start
    ProcedureFsm& Machine() const { return *m_fsm; }

    void OnAcquire(const std::any& userData) override;
    void Dispose() override;

private:
    ProcedureBase* m_first = nullptr;
    ProcedureFsm* m_fsm = nullptr;
};

}  // namespace kickvane
