#include "game/pitch/Figures/IAController.h"

#include <algorithm>

#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

NPCBaseController& IAController::Self() { return static_cast<NPCBaseController&>(*this); }

void IAController::addIAState(std::unique_ptr<IAStatus> state) {
    if (!state) return;
    const ActionType type = state->Type();
    const bool first = m_states.empty();
    if (FindState(type)) return;
    m_states.push_back(std::move(state));
    if (!first || m_default != ActionType::None) return;
    m_defaultStatus = type;
    ForceState(type);
}

IAStatus* IAController::FindState(ActionType type) const {
    const auto found = std::ranges::find(m_states, type, &IAStatus::Type);
    return found == m_states.end() ? nullptr : found->get();
}

void IAController::ForceState(ActionType type) {
    IAStatus* state = FindState(type);
    if (!state) return;
    m_last = m_current;
    m_current = type;
    m_state = state;
    m_state->onSet(Self());
}

void IAController::ResetStatus(ActionType type) {
    for (const auto& state : m_states) state->resetIA();
    ForceState(type);
}

void IAController::doIATransition(IATransition transition) {
    if (m_state && transition != IATransition::None) ForceState(m_state->getOutputState(transition));
}

void IAController::deleteIAState(ActionType type) {
    if (type == m_current) {
        m_state = nullptr;
        m_current = ActionType::None;
    }
    std::erase_if(m_states, [type](const auto& state) { return state->Type() == type; });
}

}  // namespace kickvane
