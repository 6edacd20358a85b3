#pragma once

namespace kickvane {

// What a footballer of a play does.
enum class ActionType {
    None,
    ActionWaypoint,
    ActionWaypointLookingAtBall,
    ActionChasing,
    ActionShoot,
    ActionAwaiting,
    ActionInterceptBall,
    ActionPursueBall,
    ActionControlBall,
    ActionMoveTo,
    ActionMoveToLookingAtBall,
    ActionFollowPlay,
    ActionCoverPosition,
    ActionRemateAlto,
    ActionAwaitingBarrera,
    ActionSaltoBarrera,
    ActionCelebration,
    ActionPlayerShoot,
    ActionCollisionReaction,
    ActionPass,
};

// Why he changes what he does.
enum class IATransition {
    None,
    SawTarget,
    EnterTarget,
    ExitTarget,
    ReachTarget,
    AwaitTarget,
    LostTarget,
    Go2Sleep,
    GoPassive,
    IWantTheBall,
    ILostTheBall,
    ImCloseTheBall,
    IGetTheBall,
    IGetTheHighBall,
    Celebrate,
    PlayerShoot,
    NpcCollision,
    NpcPass,
};

}  // namespace kickvane
