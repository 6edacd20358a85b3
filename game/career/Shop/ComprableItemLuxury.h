#pragma once

#include "game/career/Shop/ComprableItem.h"

namespace kickvane {

enum class LuxuryType { GADGET = 1, VEHICLE = 2, PROPERTY = 3, GYM = 4 };

class ComprableItemLuxury : public ComprableItem {
public:
    explicit ComprableItemLuxury(const engine::Json& row);

    int Energy() const { return m_energy; }  // minutes off the wait for energy
    int Luxury() const { return m_luxury; }  // lifestyle points
    LuxuryType Category() const { return m_category; }
    int FansBonus() const { return m_fansBonus; }
    int TeamBonus() const { return m_teamBonus; }
    int CoachBonus() const { return m_coachBonus; }
    // What a bonus adds to a relation on the scale that players see.
    static float SocialPoints(int bonus);
    int ReparationCost() const;
    engine::Json GetSerialization() const override;

private:
    int m_energy, m_luxury;
    LuxuryType m_category;
    int m_fansBonus, m_teamBonus, m_coachBonus;
};

}  // namespace kickvane
