#pragma once

#include "engine/core/Math.h"

namespace engine {
class Camera;
}

namespace kickvane {

class NPCBaseController;
class PorteroIANuevo;

// Cuts to what is told after a chance: faces, each time from another side, and the ball in the net from behind.
class CloseUp {
public:
    // Who shot and didn't score, with one of the gestures for that.
    static void OfRegret(engine::Camera& camera, NPCBaseController& shooter);
    static void OfNet(engine::Camera& camera, engine::Vector3 ball);
    // False when somebody stands before him.
    static bool OfDespair(engine::Camera& camera, PorteroIANuevo& keeper);
};

}  // namespace kickvane
