#pragma once

#include "engine/physics/Physics.h"

namespace kickvane {

// Layers of the plays' colliders; scene files give them by number.
enum class PlayLayer {
    Default = 0,
    Triggers = 8,           // the ball's touch area
    SwipeGround = 9,        // where a finger draws
    InteractWithBall = 10,  // posts, bar, the keeper's hands
    Net = 11,
    OutOfBounds = 12,
    Goal = 13,
    Ground = 14,
    Targets = 15,
    GoalMouth = 16,  // what the keeper's foresight hits
    Footballers = 17,
};

constexpr std::uint32_t Mask(PlayLayer layer) { return engine::Physics::LayerMask(static_cast<int>(layer)); }

// Below the ball launcher.
namespace PlayPath {
inline constexpr const char* Camera = "CameraPivot/Main Camera";
}

// Tags of the objects that the plays look for.
namespace PlayTag {
inline constexpr const char *Ball = "Pelota", *Launcher = "BallLauncher", *Keeper = "Portero", *Manager = "3DManager",
                            *Goal = "GoalTrigger", *Post = "PosteCollider", *Net = "Red", *Out = "ColliderFueraBanda",
                            *Ground = "Ground", *Target = "Dianas", *KeeperHand = "PorteroCollider",
                            *Player = "ColliderJugador", *References = "Referencias3D",
                            *Celebrations = "ReferenciasCelebraciones";
}

}  // namespace kickvane
