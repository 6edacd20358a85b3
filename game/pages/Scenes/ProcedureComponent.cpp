#include "game/pages/Scenes/ProcedureComponent.h"

#include "game/system/Services/Services.h"

namespace kickvane {

void ProcedureComponent::OnAcquire(const std::any& userData) {
    Entity::OnAcquire(userData);
    m_fsm = Services::Fsm->CreateFsm(this);
}

void ProcedureComponent::Dispose() {
    Entity::Dispose();
    m_first = nullptr;
    if (m_fsm && Services::Fsm) Services::Fsm->DestroyFsm(m_fsm);
    m_fsm = nullptr;
}

void ProcedureComponent::AddProcedure(std::unique_ptr<ProcedureBase> procedure) {
    if (!m_first) m_first = procedure.get();
    m_fsm->AddState(std::move(procedure));
}

void ProcedureComponent::StartProcedure() {
    if (m_first) m_fsm->Start(m_first);
}

ProcedureBase* ProcedureComponent::CurrentProcedure() const {
    return dynamic_cast<ProcedureBase*>(m_fsm->CurrentState());
}

const std::type_info* ProcedureComponent::CurrentProcedureType() const {
    const ProcedureBase* current = CurrentProcedure();
    return current ? &typeid(*current) : nullptr;
}

}  // namespace kickvane
