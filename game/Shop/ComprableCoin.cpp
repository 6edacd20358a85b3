/*
 * Builds a heap of coins priced in gems, as the true passed to the base says, and adds the coin
 * amount to the base's serialized form.
 */
#include "game/Shop/ComprableCoin.h"

#include "engine/storage/Json.h"

namespace kickvane {

ComprableCoin::ComprableCoin(std::string name, int price, int amount)
    : Comprable(std::move(name), static_cast<float>(price), true), m_coinsAmount(amount) {
    m_itemType = COINS;
    setDescription();
}

engine::Json ComprableCoin::GetSerialization() const {
    return Comprable::GetSerialization().Set("Amount", m_coinsAmount);
}

}  // namespace kickvane
