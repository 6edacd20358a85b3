#pragma once

#include "game/career/Shop/Comprable.h"

namespace kickvane {

// A heap of coins, bought with gems.
class ComprableCoin : public Comprable {
public:
    explicit ComprableCoin(const engine::Json& row) : Comprable(row, COINS), m_coinsAmount(row["Amount"].Int()) {
        m_needGems = true;
        setDescription();
    }
    int Amount() const { return m_coinsAmount; }  // in units of the coin scale
    engine::Json GetSerialization() const override {
        return Comprable::GetSerialization().Set("Amount", m_coinsAmount);
    }

private:
    int m_coinsAmount;
};

}  // namespace kickvane
