#include "game/career/Shop/Comprable.h"

#include <algorithm>
#include <limits>

#include "engine/core/Text.h"
#include "game/career/Shop/NameToSpritesAndLocatizationDB.h"
#include "game/career/Shop/ShopMNG.h"

namespace kickvane {

Comprable::Comprable(const engine::Json& row, std::string itemType)
    : m_itemType(std::move(itemType)),
      m_name(row["Name"].Text()),
      m_price(row["Price"].Float()),
      m_originalPrice(m_price),
      m_needGems(row["NeedGems"].Flag()),
      m_duplicatedRewardHC(row["DuplicatedRewardHC"].Int()),
      m_duplicatedRewardSC(row["DuplicatedRewardSC"].Int()) {
    setSpriteName();
    setLocalization();
}

int Comprable::Price() const {
    return IsStaticPrice() ? static_cast<int>(m_originalPrice) : engine::RoundToEven(m_price);
}

void Comprable::SetPrice(int price) {
    if (!IsStaticPrice()) m_price = static_cast<float>(std::max(0, price));
}

int Comprable::MaxPurchases() const { return IsStaticPrice() ? std::numeric_limits<int>::max() : m_maxPurchases; }

int Comprable::CurrentPurchases() const { return IsStaticPrice() ? 0 : m_currentPurchases; }

void Comprable::UpdateIncreasingPrice() {
    if (IsStaticPrice() || m_maxPurchases < 1) return;
    const int scale = m_needGems ? 1 : ShopMNG::Required().CoinsScale();
    m_price = PriceOfNext(m_originalPrice * static_cast<float>(scale));
}

void Comprable::setSpriteName() { m_spriteName = NameToSpritesAndLocatizationDB::getSpriteName(m_name); }

void Comprable::setLocalization() {
    NameToSpritesAndLocatizationDB::initializeDB();
    m_localization = NameToSpritesAndLocatizationDB::getItemLocalization(m_name);
}

void Comprable::setDescription() {
    NameToSpritesAndLocatizationDB::initializeDB();
    m_description = NameToSpritesAndLocatizationDB::getItemDescription(m_name);
}

engine::Json Comprable::GetSerialization() const {
    return engine::Json::Object()
        .Set("ItemType", m_itemType)
        .Set("Name", m_name)
        .Set("Price", Price())
        .Set("NeedGems", m_needGems);
}

}  // namespace kickvane
