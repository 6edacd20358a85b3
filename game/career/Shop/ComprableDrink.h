#pragma once

#include <array>

#include "game/career/Shop/Comprable.h"

namespace kickvane {

class ComprableDrink : public Comprable {
public:
    explicit ComprableDrink(const engine::Json& row);
    // Name, price in coins, amount, energy, and "True" or "False" for skill, relationship and isBote. No table has this
    // form.
    explicit ComprableDrink(const std::array<std::string, 7>& texts);

    int Amount() const { return m_amount; }  // cans that the player has
    void SetAmount(int cans) { m_amount = cans; }
    int Energy() const { return m_energy; }
    bool Skill() const { return m_skill; }
    bool RelationShip() const { return m_relationship; }
    bool IsBote() const { return m_isBote; }

    // These are sold at the price of the table, always.
    bool IsXPBooster() const;
    bool IsStaticPrice() const override { return IsXPBooster(); }
    void SetCurrentPurchases(int) override {}
    int IncrementCurrentPurchases() override { return 0; }
    engine::Json GetSerialization() const override;

private:
    int m_amount, m_energy;
    bool m_skill, m_relationship, m_isBote;
};

}  // namespace kickvane
