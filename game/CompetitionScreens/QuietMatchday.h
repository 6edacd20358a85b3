#pragma once

#include "engine/tasks/Task.h"

namespace kickvane {

// Until the match has its scene, the season plays the matchday here, and a popup tells the result.
engine::Task<> PlayQuietMatchday();

}  // namespace kickvane
