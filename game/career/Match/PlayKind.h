#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/career/Match/MatchSound.h"
#include "game/career/Training/MiniGameType.h"

namespace kickvane {

enum class SkillTypes;

// What the game has to know of a kind of 3D play. A new one for matches is a row in PlayKind.cpp, and its templates.
struct PlayKind {
    std::string_view scene = "Partido";  // "Entrenamiento" and "Tutorial" are drills
    // Where its plays come from, by level from 0 on; the last one serves all above. None: it has no plays.
    std::vector<std::string> families;
    std::vector<SkillTypes> skills;  // that make the other side late
    float cost = 0;                  // of a failure, from his rating; one that costs nothing isn't counted either
    bool varies = true;              // mirrored, and seen from elsewhere each time
    bool hasGoal = true;             // otherwise there is a board on the pitch
    bool high = false;               // a pass is met in the air, with the head or an overhead kick

    // Keys of the commentary.
    const char* announced = nullptr;  // none: it speaks for itself
    std::vector<std::string> scored{"K_PARTIDO_PLAYERGOAL"};
    const char* passed = nullptr;  // for a pass that arrives; none: it should have become a goal
    const char* failed = "K_PARTIDO_CHANCEMISSED";

    std::optional<MatchSound> whistle;  // of the referee, who awards set pieces
    bool IsSetPiece() const { return whistle.has_value(); }

    const std::string& Family(int level) const {
        return families.at(static_cast<std::size_t>(std::clamp(level, 0, static_cast<int>(families.size()) - 1)));
    }

    static const PlayKind& Of(MiniGameType type);
    // Of a play or a family: "jugadatl_2/5", "jugadatl_2".
    static MiniGameType TypeOf(const std::string& play);
};

}  // namespace kickvane
