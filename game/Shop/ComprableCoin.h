#pragma once

#include "game/Shop/Comprable.h"

namespace kickvane {

// A heap of coins, bought with gems.
class ComprableCoin : public Comprable {
public:
    ComprableCoin(std::string name, int price, int amount);
    int Amount() const { return m_coinsAmount; }  // in units of the coin scale
    engine::Json GetSerialization() const override;

private:
    int m_coinsAmount;
};

}  // namespace kickvane
