#pragma once

#include <map>
#include <memory>

#include "game/pitch/Basics/ActionType.h"
#include "game/pitch/Figures/IAConfigure.h"

namespace kickvane {

class NPCBaseController;

// One thing that one footballer can do, and where he goes from there. Raising a transition switches at once: the new
// action has begun when the call comes back.
class IAStatus {
public:
    using Actions = std::map<IATransition, ActionType>;

    static std::unique_ptr<IAStatus> Make(ActionType type);
    virtual ~IAStatus() = default;

    ActionType Type() const { return m_type; }
    // The transitions that every footballer has in this action.
    static const Actions& getBaseActions(ActionType type);
    virtual void Configure(const IAConfigure* configuration, NPCBaseController& npc);
    // The first entry for a transition stays.
    void addTransition(IATransition transition, ActionType action);
    void deleteTransition(IATransition transition) { m_actions.erase(transition); }
    ActionType getOutputState(IATransition transition) const;

    virtual void resetIA() {}
    virtual void onSet(NPCBaseController&) {}
    virtual void checkWorld(NPCBaseController&) {}
    virtual void updateIA(NPCBaseController&) {}

    // For the action's own file.
    template <typename T>
    static bool Register(ActionType type) {
        Makers()[type] = []() -> std::unique_ptr<IAStatus> { return std::make_unique<T>(); };
        return true;
    }

private:
    using Maker = std::unique_ptr<IAStatus> (*)();
    static std::map<ActionType, Maker>& Makers();

    Actions m_actions;
    ActionType m_type = ActionType::None;
};

#define IA_ACTION(Class) [[maybe_unused]] const bool g_registered##Class = IAStatus::Register<Class>(ActionType::Class)

}  // namespace kickvane
