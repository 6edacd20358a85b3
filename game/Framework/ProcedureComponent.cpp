/*
 * Runs the game's procedures as states of one state machine. OnAcquire creates the machine, so it
 * has to come before AddProcedure and StartProcedure. The machine takes ownership of each
 * procedure, while the list keeps plain pointers in order of adding.
 */
#include "game/Framework/ProcedureComponent.h"

#include "game/Framework/GameRoot.h"

namespace kickvane {

void ProcedureComponent::OnAcquire(const std::any& userData) {
    Entity::OnAcquire(userData);
    m_fsm = GameRoot::Fsm->CreateFsm(this);
}

void ProcedureComponent::Dispose() {
    Entity::Dispose();
    // Cleared before the machine goes, as these pointers own nothing.
    m_registeredProcedures.clear();
    if (m_fsm && GameRoot::Fsm) GameRoot::Fsm->DestroyFsm(m_fsm);
    m_fsm = nullptr;
}

void ProcedureComponent::AddProcedure(std::unique_ptr<ProcedureBase> procedure) {
    ProcedureBase* added = procedure.get();
    m_fsm->AddState(std::move(procedure));
    m_registeredProcedures.push_back(added);
}

void ProcedureComponent::StartProcedure() {
    // The procedure added first is the one that starts.
    if (!m_registeredProcedures.empty()) m_fsm->Start(m_registeredProcedures.front());
}

ProcedureBase* ProcedureComponent::CurrentProcedure() const {
    return dynamic_cast<ProcedureBase*>(m_fsm->CurrentState());
}

const std::type_info* ProcedureComponent::CurrentProcedureType() const {
    const ProcedureBase* current = CurrentProcedure();
    return current ? &typeid(*current) : nullptr;
}

}  // namespace kickvane
