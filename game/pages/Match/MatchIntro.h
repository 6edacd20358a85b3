#pragma once

#include "engine/tasks/Task.h"

namespace kickvane {

// Both teams come out of the tunnel and shake hands; where the cup is at stake, it stands beside them.
struct MatchIntro {
    static engine::Task<> IntroPartido();
    static void EndIntro();  // also of one that broke off
};

}  // namespace kickvane
