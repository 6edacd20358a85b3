#pragma once

#include <span>

#include "game/career/Player/GuideProgress.h"

namespace kickvane {

// What happens in the first three matches of a career, minute by minute.
struct MatchScript {
    enum class Action { Play, OurGoal, TheirGoal, Intercept, MoveForward, Shoot };
    enum class When { Always, Ahead, NotAhead, Behind, NotBehind };
    struct Line {
        int minute;
        Action action;
        When when = When::Always;
        const char* play = "";
    };
    // Empty for steps without a match.
    static std::span<const Line> Of(GuideProgress::TutorialSteps step);
    // The first line of the minute that fits the score, or none.
    static const Line* Find(std::span<const Line> script, int minute, int lead);
};

}  // namespace kickvane
