/*
 * Adds durability to a shop item: the maximum, what is left, and a second copy of the starting
 * rest that stays apart from the running value.
 */
#include "game/Shop/ComprableItem.h"

#include "engine/storage/Json.h"

namespace kickvane {

ComprableItem::ComprableItem(std::string name, float price, int durMax, int durRest, bool needGems)
    : Comprable(std::move(name), price, needGems), m_durMax(durMax), m_durRest(durRest), m_tableDurRest(durRest) {}

// Names the item with more wear: 4 left of 10 is a wear of 6, 15 left of 20 only 5. On a tie this
// item's own name is returned. The reference is valid only while its item lives.
const std::string& ComprableItem::ItemAgeComparer(const ComprableItem& other) const {
    return other.m_durMax - other.m_durRest > m_durMax - m_durRest ? other.m_name : m_name;
}

engine::Json ComprableItem::GetSerialization() const {
    return Comprable::GetSerialization().Set("DurMax", m_durMax).Set("DurRest", m_durRest);
}

}  // namespace kickvane
