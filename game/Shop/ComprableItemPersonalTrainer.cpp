/*
 * Builds a personal trainer, an item with durability, and adds its energy recovery to the
 * serialized form under the key Energy.
 */
#include "game/Shop/ComprableItemPersonalTrainer.h"

#include "engine/storage/Json.h"

namespace kickvane {

// The rest comes before the maximum here, but the base wants the maximum first, so the two change
// places in the call below.
ComprableItemPersonalTrainer::ComprableItemPersonalTrainer(std::string name, int durRest, int durMax,
                                                           int energyRecovery, int trainingEnergyDiscount,
                                                           int extraTrainings, bool needGems, float price)
    : ComprableItem(std::move(name), price, durMax, durRest, needGems),
      m_energyRecovery(energyRecovery),
      m_trainingEnergyDiscount(trainingEnergyDiscount),
      m_trainings(extraTrainings) {
    m_itemType = TRAINER;
}

engine::Json ComprableItemPersonalTrainer::GetSerialization() const {
    return ComprableItem::GetSerialization().Set("Energy", m_energyRecovery);
}

}  // namespace kickvane
