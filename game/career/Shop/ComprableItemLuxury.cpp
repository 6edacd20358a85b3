#include "game/career/Shop/ComprableItemLuxury.h"

#include "engine/core/Text.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/career/Tunables/OvValues.h"

namespace kickvane {

ComprableItemLuxury::ComprableItemLuxury(const engine::Json& row)
    : ComprableItem(row, LUXURY),
      m_energy(row["Energy"].Int()),
      m_luxury(row["Luxury"].Int()),
      m_category(static_cast<LuxuryType>(row["Category"].Int())),
      m_fansBonus(row["FansBonus"].Int()),
      m_teamBonus(row["TeamBonus"].Int()),
      m_coachBonus(row["CoachBonus"].Int()) {
    setDescription();
    if (m_energy > 0)
        m_description = engine::ReplaceAll(std::move(m_description), "$value", engine::format("-{}", m_energy));
}

float ComprableItemLuxury::SocialPoints(int bonus) {
    constexpr float Scale = 100.0F / (100 - OvValues::MAX_BASE_RELATION);
    return Scale * static_cast<float>(bonus);
}

int ComprableItemLuxury::ReparationCost() const {
    if (m_durMax < 1) return 0;
    const float kept = m_price * static_cast<float>(m_durRest) / static_cast<float>(m_durMax);
    return engine::RoundToEven((m_price - kept) * OvValues::SHOP_REPAIR_PRICE_MULTIPLIER);
}

engine::Json ComprableItemLuxury::GetSerialization() const {
    return ComprableItem::GetSerialization().Set("Energy", m_energy).Set("Luxury", m_luxury);
}

}  // namespace kickvane
