/*
 * Gives neutral answers about the player's items: numbers are 0, yes-or-no questions are false,
 * the boots are null and the table is empty. The calls that buy, give, equip, load or save change
 * nothing, so no order between them matters and no state is shared. Callers have to cope with null
 * boots.
 */
#include "game/Shop/ItemsMNG.h"

namespace kickvane {

bool ItemsMNG::BootsExpired() { return {}; }
// Returned by reference, so the empty table is static and outlives the call; callers share the one
// object.
const ComprableTable<ComprableItemWearable>& ItemsMNG::getItems() const { static ComprableTable<ComprableItemWearable> none; return none; }
ComprableItemWearable* ItemsMNG::GetCurrentEquipedBoots() const { return {}; }
int ItemsMNG::GetItemsPower() const { return {}; }
int ItemsMNG::GetItemsTechnique() const { return {}; }
int ItemsMNG::GetItemsFreekicks() const { return {}; }
int ItemsMNG::GetItemsVision() const { return {}; }
bool ItemsMNG::IsCurrentEquipedBootsEpic() const { return {}; }
bool ItemsMNG::IsCurrentEquipedBootsSpecial() const { return {}; }
int ItemsMNG::GetItemValue(const std::string&) const { return {}; }
void ItemsMNG::EquiparObjeto(const std::string&) {}
void ItemsMNG::ComprarItems(const std::string&) {}
void ItemsMNG::RegaloItem(const std::string&, int) {}
void ItemsMNG::RegaloItemPack(const std::string&) {}
void ItemsMNG::RestarJornadaItems() {}
void ItemsMNG::setBootsDictionaryAndCurrentBoots(const std::string&) {}
void ItemsMNG::LoadData(int) {}
void ItemsMNG::SaveData() {}
void ItemsMNG::ResetData() {}
void ItemsMNG::OnStart() {}
void ItemsMNG::OnProfileLoaded(int) {}
// A coroutine that ends without waiting for anything, so whoever awaits it goes straight on.
engine::Task<> ItemsMNG::LoadDataWhenShopReady(int) { co_return; }
void ItemsMNG::TellSkills() {}

ENGINE_COMPONENT(ItemsMNG);

}  // namespace kickvane
