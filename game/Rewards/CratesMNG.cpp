/*
 * Registers CratesMNG as a component; its start and online loading do nothing.
 */
#include "game/Rewards/CratesMNG.h"

namespace kickvane {

void CratesMNG::LoadOnlineCrateInfo(const std::string&) {}
void CratesMNG::OnStart() {}

ENGINE_COMPONENT(CratesMNG);

}  // namespace kickvane
