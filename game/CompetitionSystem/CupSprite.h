#pragma once

#include <string>

namespace kickvane {

class CompeticionBase;
class CompetitionsGroup;

// Which cup a competition is played for: "Item_Cup_01" to "Item_Cup_08".
std::string CupSprite(const CompeticionBase& competicion);
std::string CupSprite(const CompetitionsGroup& group);

}  // namespace kickvane
