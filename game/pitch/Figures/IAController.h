#pragma once

#include <memory>
#include <vector>

#include "game/pitch/Figures/IABase.h"
#include "game/pitch/Figures/IAStatus.h"

namespace kickvane {

// The actions of one footballer: one of them is current, transitions lead from one to the next.
class IAController : public IABase {
public:
    void addIAState(std::unique_ptr<IAStatus> state);
    void deleteIAState(ActionType type);  // without his current one he does nothing until another is forced
    IAStatus* FindState(ActionType type) const;
    void ForceState(ActionType type);
    void ResetStatus(ActionType type);
    void doIATransition(IATransition transition);
    ActionType CurrentStateID() const { return m_current; }
    ActionType LastIA() const { return m_last; }
    IAStatus* CurrentState() const { return m_state; }

protected:
    ActionType m_default = ActionType::None;        // forced once all states are there
    ActionType m_defaultStatus = ActionType::None;  // the first one added

private:
    NPCBaseController& Self();

    std::vector<std::unique_ptr<IAStatus>> m_states;
    IAStatus* m_state = nullptr;
    ActionType m_current = ActionType::None, m_last = ActionType::None;
};

}  // namespace kickvane
