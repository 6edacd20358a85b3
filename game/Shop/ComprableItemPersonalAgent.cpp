/*
 * Builds a personal agent, an item with durability and four bonuses, and adds the bonuses to the
 * item's serialized form.
 */
#include "game/Shop/ComprableItemPersonalAgent.h"

#include "engine/storage/Json.h"

namespace kickvane {

// The maximum durability comes before the rest here, while the personal trainer takes them the
// other way round. Both are plain ints, so the compiler won't notice a swap.
ComprableItemPersonalAgent::ComprableItemPersonalAgent(std::string name, int durMax, int durRest, int bonusSalary,
                                                       int bonusGoals, int bonusAssists, int bonusSponsors, float price,
                                                       bool needGems)
    : ComprableItem(std::move(name), price, durMax, durRest, needGems),
      m_bonusSalary(bonusSalary),
      m_bonusGoals(bonusGoals),
      m_bonusAssists(bonusAssists),
      m_bonusSponsors(bonusSponsors) {
    m_itemType = AGENT;
}

engine::Json ComprableItemPersonalAgent::GetSerialization() const {
    return ComprableItem::GetSerialization()
        .Set("BonusSalary", m_bonusSalary)
        .Set("BonusGoals", m_bonusGoals)
        .Set("BonusAssists", m_bonusAssists)
        .Set("BonusSponsors", m_bonusSponsors);
}

}  // namespace kickvane
