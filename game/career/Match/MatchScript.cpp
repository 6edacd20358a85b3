#include "game/career/Match/MatchScript.h"

#include <algorithm>
#include <array>

namespace kickvane {

namespace {

using enum MatchScript::Action;
using enum MatchScript::When;
using Line = MatchScript::Line;

constexpr std::array First{
    Line{5, Play, Always, "jugadapase_0/1"},
    Line{11, Intercept},
    Line{16, TheirGoal},
    Line{25, Intercept},
    Line{28, TheirGoal},
    Line{32, TheirGoal, NotBehind},
    Line{39, TheirGoal, NotBehind},
    Line{48, OurGoal, NotAhead},
    Line{53, Play, Always, "jugadatl_1/1"},
    Line{61, OurGoal, NotAhead},
    Line{68, Play, Always, "jugadaarea_0/1"},
    Line{70, Intercept},
    Line{84, Play, NotAhead, "jugadatl_1/2"},
    Line{89, OurGoal, NotAhead},
};
constexpr std::array Second{
    Line{5, Play, Always, "jugadapase_0/2"},
    Line{11, Intercept},
    Line{17, Play, Always, "jugadatl_1/7"},
    Line{25, Intercept},
    Line{28, Play, NotAhead, "jugadaarea_0/2"},
    Line{39, OurGoal, NotAhead},
    Line{44, TheirGoal, Ahead},
    Line{48, Intercept},
    Line{57, TheirGoal},
    Line{63, Play, Always, "jugadapase_0/4"},
    Line{70, Intercept},
    Line{78, Play, Behind, "jugadatl_1/3"},
    Line{78, Intercept},
    Line{83, OurGoal, Behind},
    Line{88, TheirGoal, Ahead},
};
constexpr std::array Third{
    Line{5, Play, Always, "jugadapase_0/3"},
    Line{8, MoveForward},
    Line{11, Intercept},
    Line{21, Intercept},
    Line{28, Shoot},
    Line{33, Play, Always, "jugadatl_1/4"},
    Line{42, Intercept, Ahead},
    Line{42, Shoot},
    Line{44, OurGoal, NotAhead},
    Line{49, Intercept},
    Line{51, Play, NotAhead, "jugadatl_1/5"},
    Line{55, Play, Always, "jugadaarea_0/4"},
    Line{57, Intercept},
    Line{59, TheirGoal, Ahead},
    Line{66, OurGoal, NotAhead},
    Line{70, Intercept},
    Line{79, Play, Always, "jugadaarea_0/5"},
    Line{84, Play, Always, "jugadatl_1/6"},
    Line{88, OurGoal, NotAhead},
};

bool Fits(MatchScript::When when, int lead) {
    if (when == Ahead) return lead > 0;
    if (when == NotAhead) return lead <= 0;
    if (when == Behind) return lead < 0;
    return when == Always || lead >= 0;
}

}  // namespace

std::span<const MatchScript::Line> MatchScript::Of(GuideProgress::TutorialSteps step) {
    if (step == GuideProgress::TutorialSteps::FirstMatch) return First;
    if (step == GuideProgress::TutorialSteps::SecondMatch) return Second;
    if (step == GuideProgress::TutorialSteps::ThirdMatch) return Third;
    return {};
}

const MatchScript::Line* MatchScript::Find(std::span<const Line> script, int minute, int lead) {
    const auto line =
        std::ranges::find_if(script, [&](const Line& one) { return one.minute == minute && Fits(one.when, lead); });
    return line == script.end() ? nullptr : &*line;
}

}  // namespace kickvane
