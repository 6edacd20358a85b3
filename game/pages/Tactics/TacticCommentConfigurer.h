#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/career/Tactics/Boosters.h"

namespace kickvane {

// Turns a line of commentary into one about a tactic: it was played, or its effect wears off.
class TacticCommentConfigurer : public engine::Component {
public:
    static constexpr const char* KEY_BOOSTER_START = "K_MatchTactic_Begins";  // what lasts a while
    static constexpr const char* KEY_BOOSTER_USED = "K_MatchTactic_Used";     // what helps at once
    static constexpr const char* KEY_BOOSTER_END = "K_MatchTactic_Ends";

    void SetConfig(Boosters::Type tactic, const std::string& minute, bool ends);
};

}  // namespace kickvane
