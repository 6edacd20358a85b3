#pragma once

namespace kickvane {

// What is heard in the stadium.
enum class MatchSound { Whistle, BreakWhistle, FinalWhistle, Penalty, Crowd, GoalFor, GoalAgainst, NearMiss, Boos };

}  // namespace kickvane
