#pragma once

#include <functional>

#include "engine/tasks/Task.h"

namespace kickvane {

class LabelLerper;
class OvUpdater;

// These waits end in the frame after a press, so that one press ends one wait. A press in this frame counts too, one
// on a popup or on what has only just come up never does.

// In real time, which stands while a question holds the clock; true when a press has ended it.
engine::Task<bool> WaitForSecondsOrTap(float seconds, std::function<void()> onPress = {});
// The press also ends the count or the bar at its value.
engine::Task<bool> WaitForSecondsOrTap(float seconds, LabelLerper* label);
engine::Task<bool> WaitForSecondsOrTapUpdaters(float seconds, OvUpdater* updater);
engine::Task<> WaitForTap();

}  // namespace kickvane
