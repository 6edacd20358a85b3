#pragma once

#include "game/Shop/ComprableItem.h"

namespace kickvane {

class ComprableItemPersonalAgent : public ComprableItem {
public:
    ComprableItemPersonalAgent(std::string name, int durMax, int durRest, int bonusSalary, int bonusGoals,
                               int bonusAssists, int bonusSponsors, float price, bool needGems);

    // Coins a match, a goal, an assist, and a match for each sponsor.
    int BonusSalary() const { return m_bonusSalary; }
    int BonusGoals() const { return m_bonusGoals; }
    int BonusAssists() const { return m_bonusAssists; }
    int BonusSponsors() const { return m_bonusSponsors; }
    engine::Json GetSerialization() const override;

private:
    int m_bonusSalary, m_bonusGoals, m_bonusAssists, m_bonusSponsors;
};

}  // namespace kickvane
