#pragma once

#include "game/career/Shop/ComprableItem.h"

namespace kickvane {

class ComprableItemPersonalAgent : public ComprableItem {
public:
    explicit ComprableItemPersonalAgent(const engine::Json& row)
        : ComprableItem(row, AGENT),
          m_bonusSalary(row["BonusSalary"].Int()),
          m_bonusGoals(row["BonusGoals"].Int()),
          m_bonusAssists(row["BonusAssists"].Int()),
          m_bonusSponsors(row["BonusSponsors"].Int()) {}

    // Coins a match, a goal, an assist, and a match for each sponsor.
    int BonusSalary() const { return m_bonusSalary; }
    int BonusGoals() const { return m_bonusGoals; }
    int BonusAssists() const { return m_bonusAssists; }
    int BonusSponsors() const { return m_bonusSponsors; }
    engine::Json GetSerialization() const override {
        return ComprableItem::GetSerialization()
            .Set("BonusSalary", m_bonusSalary)
            .Set("BonusGoals", m_bonusGoals)
            .Set("BonusAssists", m_bonusAssists)
            .Set("BonusSponsors", m_bonusSponsors);
    }

private:
    int m_bonusSalary, m_bonusGoals, m_bonusAssists, m_bonusSponsors;
};

}  // namespace kickvane
