/*
 * Builds a luxury item from a table row, prices its repair by the durability lost, and adds energy
 * and luxury to the serialized form.
 */
#include "game/Shop/ComprableItemLuxury.h"

#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "game/World/OvValues.h"

namespace kickvane {

ComprableItemLuxury::ComprableItemLuxury(const Row& row)
    : ComprableItem(row.name, row.price, row.durMax, row.durRest, row.needGems),
      m_energy(row.energy),
      m_luxury(row.luxury),
      m_category(static_cast<LuxuryType>(row.category)),
      m_fansBonus(row.fansBonus),
      m_teamBonus(row.teamBonus),
      m_coachBonus(row.coachBonus) {
    m_itemType = LUXURY;
    m_duplicatedRewardHC = row.duplicatedRewardHC;
    m_duplicatedRewardSC = row.duplicatedRewardSC;
    setDescription();
    // The text must be set before its placeholder is filled. An energy of 5 is written as -5; at
    // zero or below the text stays as it is.
    if (m_energy > 0)
        m_description = engine::ReplaceAll(std::move(m_description), "$value", engine::format("-{}", m_energy));
}

int ComprableItemLuxury::ReparationCost() const {
    // Guards the division below; an item without durability costs nothing to repair.
    if (m_durMax < 1) return 0;
    // At a price of 1000 with 25 of 100 left, 250 is kept, and the missing 750 times the
    // multiplier is the cost.
    const float kept = m_price * static_cast<float>(m_durRest) / static_cast<float>(m_durMax);
    return engine::RoundToEven((m_price - kept) * OvValues::SHOP_REPAIR_PRICE_MULTIPLIER);
}

engine::Json ComprableItemLuxury::GetSerialization() const {
    return ComprableItem::GetSerialization().Set("Energy", m_energy).Set("Luxury", m_luxury);
}

}  // namespace kickvane
