#pragma once

#include "game/career/Shop/Comprable.h"

namespace kickvane {

// A thing that wears out: boots by uses, all others by match days.
class ComprableItem : public Comprable {
public:
    ComprableItem(const engine::Json& row, std::string itemType);

    int DurMax() const { return m_durMax; }    // what one purchase gives
    int DurRest() const { return m_durRest; }  // what the player has left
    bool IsFull() const { return m_durRest >= m_durMax; }
    void SetDurRest(int uses) { m_durRest = uses; }
    void ResetDurRest() { m_durRest = m_tableDurRest; }  // as for a new career

    int HelperLevel() const { return m_durMax < 25 ? 1 : 2; }
    // The name of whichever of the two is more worn.
    const std::string& ItemAgeComparer(const ComprableItem& other) const;
    engine::Json GetSerialization() const override;

protected:
    int m_durMax, m_durRest, m_tableDurRest;
};

}  // namespace kickvane
