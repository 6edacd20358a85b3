#pragma once

#include "engine/tasks/Task.h"

namespace kickvane {

class LabelLerper;
class OvUpdater;

// Waits in game time. A press anywhere ends it, also one in this frame, and gives true.
engine::Task<bool> WaitOrTap(float seconds);
// The press also ends the count or the bar at its value.
engine::Task<> WaitOrTap(float seconds, float value, LabelLerper* label);
engine::Task<> WaitOrTap(float seconds, OvUpdater* updater);
// Ends in the frame after the press, so that the next wait takes another one.
engine::Task<> WaitForTap();

}  // namespace kickvane
