/*
 * Registers the boosters manager as a component and defines its methods with empty bodies or
 * default results. Adding, equipping or using a booster changes nothing here, amounts are 0, and
 * the yes-or-no queries, like reading a file, answer false, so callers take the path for a player
 * without boosters.
 */
#include "game/Shop/BoostersMNG.h"

namespace kickvane {

void BoostersMNG::AddBooster(Boosters::Type, int) {}
int BoostersMNG::GetBoosterAmount(Boosters::Type) const { return {}; }
bool BoostersMNG::IsBoosterEquiped(const Boosters&) const { return {}; }
void BoostersMNG::Equip(const Boosters&, BoosterSockets) {}
void BoostersMNG::UseBooster(const Boosters&) {}
void BoostersMNG::ConsumeBooster(Boosters::Type, int) {}
void BoostersMNG::SetScheduledEnd(const Boosters&, int) {}
bool BoostersMNG::SolidDefenseEnabled() const { return {}; }
void BoostersMNG::UnlockSlotActions() {}
void BoostersMNG::OnPlayEnd() {}
void BoostersMNG::UnlockLevelSlot() {}
void BoostersMNG::UnlockLockedSlot() {}
void BoostersMNG::TryToUnlockLevelSlot() {}
void BoostersMNG::LoadData() {}
void BoostersMNG::SaveData() {}
void BoostersMNG::OnCreated() {}
void BoostersMNG::OnStart() {}
void BoostersMNG::ResetToNewCareer() {}
bool BoostersMNG::ReadFile(const std::string&) { return {}; }

ENGINE_COMPONENT(BoostersMNG);

}  // namespace kickvane
