#include "game/career/Shop/ComprableItem.h"

namespace kickvane {

ComprableItem::ComprableItem(const engine::Json& row, std::string itemType)
    : Comprable(row, std::move(itemType)),
      m_durMax(row["DurMax"].Int()),
      m_durRest(row["DurRest"].Int()),
      m_tableDurRest(m_durRest) {}

const std::string& ComprableItem::ItemAgeComparer(const ComprableItem& other) const {
    return other.m_durMax - other.m_durRest > m_durMax - m_durRest ? other.m_name : m_name;
}

engine::Json ComprableItem::GetSerialization() const {
    return Comprable::GetSerialization().Set("DurMax", m_durMax).Set("DurRest", m_durRest);
}

}  // namespace kickvane
