#pragma once

namespace kickvane {

// What a match may be waiting for.
enum class ChanceType {
    shoot,
    freeKick,
    penalty,
    corner,
    wonBall,      // the user gets the ball in midfield
    porteria,     // the user is in front of the goal
    intercept,    // told only
    moveForward,  // told only
    standby,
};

}  // namespace kickvane
