#include "game/pitch/Figures/IAStatus.h"

#include <set>

namespace kickvane {

std::map<ActionType, IAStatus::Maker>& IAStatus::Makers() {
    static std::map<ActionType, Maker> makers;
    return makers;
}

std::unique_ptr<IAStatus> IAStatus::Make(ActionType type) {
    const auto maker = Makers().find(type);
    if (maker == Makers().end()) return nullptr;
    std::unique_ptr<IAStatus> made = maker->second();
    made->m_type = type;
    return made;
}

const IAStatus::Actions& IAStatus::getBaseActions(ActionType type) {
    using IATransition::Celebrate, IATransition::Go2Sleep, IATransition::GoPassive, IATransition::IGetTheBall,
        IATransition::IGetTheHighBall, IATransition::ILostTheBall, IATransition::ImCloseTheBall,
        IATransition::IWantTheBall, IATransition::LostTarget, IATransition::NpcCollision, IATransition::PlayerShoot,
        IATransition::ReachTarget;
    using enum ActionType;
    // Most actions go on in the same ways when the footballer may move freely.
    const auto free = [](Actions others) {
        others.merge(
            Actions{{Go2Sleep, ActionAwaiting}, {GoPassive, ActionFollowPlay}, {Celebrate, ActionCelebration}});
        return others;
    };
    const auto running = [&free](Actions others) {
        others.merge(Actions{{IWantTheBall, ActionMoveToLookingAtBall},
                             {ILostTheBall, ActionCoverPosition},
                             {ImCloseTheBall, ActionPursueBall},
                             {IGetTheBall, ActionControlBall},
                             {NpcCollision, ActionCollisionReaction}});
        return free(std::move(others));
    };
    static const std::map<ActionType, Actions> table{
        {ActionAwaiting, free({{ILostTheBall, ActionCoverPosition},
                               {ImCloseTheBall, ActionPursueBall},
                               {IGetTheBall, ActionControlBall},
                               {NpcCollision, ActionCollisionReaction},
                               {PlayerShoot, ActionPlayerShoot}})},
        {ActionAwaitingBarrera,
         {{Go2Sleep, ActionAwaiting},
          {GoPassive, ActionSaltoBarrera},
          {IWantTheBall, ActionSaltoBarrera},
          {IGetTheBall, ActionControlBall},
          {Celebrate, ActionCelebration}}},
        {ActionCelebration, {{Go2Sleep, ActionAwaiting}}},
        {ActionChasing, free({{IWantTheBall, ActionMoveToLookingAtBall},
                              {NpcCollision, ActionCollisionReaction},
                              {LostTarget, ActionAwaiting}})},
        {ActionCollisionReaction,
         {{Go2Sleep, ActionAwaiting},
          {GoPassive, ActionFollowPlay},
          {IWantTheBall, ActionMoveToLookingAtBall},
          {ILostTheBall, ActionCoverPosition},
          {IGetTheBall, ActionControlBall}}},
        {ActionControlBall, {{Go2Sleep, ActionAwaiting}, {IGetTheBall, ActionShoot}}},
        {ActionCoverPosition, running({{ReachTarget, ActionAwaiting}})},
        {ActionFollowPlay, running({{ReachTarget, ActionAwaiting}})},
        {ActionInterceptBall, running({{IWantTheBall, ActionInterceptBall}})},
        {ActionMoveTo, free({{IWantTheBall, ActionMoveToLookingAtBall}, {ReachTarget, ActionControlBall}})},
        {ActionMoveToLookingAtBall, running({{IGetTheHighBall, ActionRemateAlto}, {ReachTarget, ActionAwaiting}})},
        {ActionPass, free({})},
        {ActionPlayerShoot, {{Go2Sleep, ActionAwaiting}, {Celebrate, ActionCelebration}}},
        {ActionPursueBall, running({{IWantTheBall, ActionPursueBall}})},
        {ActionRemateAlto, free({{IWantTheBall, ActionMoveToLookingAtBall}})},
        {ActionSaltoBarrera,
         free(
             {{IWantTheBall, ActionPursueBall}, {ImCloseTheBall, ActionPursueBall}, {IGetTheBall, ActionControlBall}})},
        {ActionShoot, free({{IWantTheBall, ActionPursueBall}})},
        {ActionWaypoint, free({{ImCloseTheBall, ActionPursueBall},
                               {IGetTheBall, ActionShoot},
                               {ReachTarget, ActionAwaiting},
                               {NpcCollision, ActionCollisionReaction}})},
    };
    const auto found = table.find(type == ActionWaypointLookingAtBall ? ActionWaypoint : type);
    static const Actions none;
    return found == table.end() ? none : found->second;
}

void IAStatus::Configure(const IAConfigure* configuration, NPCBaseController&) {
    m_actions.clear();
    std::set<IATransition> replaced;
    if (configuration)
        for (const IACFGReactions& reaction : configuration->reactions) {
            replaced.insert(reaction.razon);
            addTransition(reaction.razon, reaction.accion);
        }
    for (const auto& [transition, action] : getBaseActions(m_type))
        if (!replaced.contains(transition)) addTransition(transition, action);
    resetIA();
}

void IAStatus::addTransition(IATransition transition, ActionType action) {
    if (transition != IATransition::None && action != ActionType::None) m_actions.emplace(transition, action);
}

ActionType IAStatus::getOutputState(IATransition transition) const {
    const auto found = m_actions.find(transition);
    return found == m_actions.end() ? ActionType::None : found->second;
}

}  // namespace kickvane
