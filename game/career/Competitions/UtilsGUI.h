#pragma once

#include <string>

namespace kickvane {

class CompeticionBase;
class CompetitionsGroup;
enum class PlayerAward;

// The pictures of what can be won.
class UtilsGUI {
public:
    // "Item_Cup_01" to "Item_Cup_08".
    static std::string CalculateCompetitionSprite(const CompeticionBase& competicion);
    static std::string CalculateCompetitionSprite(const CompetitionsGroup& group);
    static std::string CalculateAwardSpriteName(PlayerAward award);
};

}  // namespace kickvane
