#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "engine/storage/Json.h"

namespace kickvane {

// One entry of the shop's catalogue, known everywhere by its Name. The catalogue owns the records; what the player has
// left of a thing stands in the record itself.
class Comprable : public engine::Trackable {
public:
    static constexpr const char* DRINK = "DRINK";
    static constexpr const char* ENERGY = "ENERGY";
    static constexpr const char* ENERGYBUFF = "ENERGYBUFF";
    static constexpr const char* REGULAR_ITEM = "ITEM";
    static constexpr const char* AGENT = "AGENT";
    static constexpr const char* TRAINER = "TRAINER";
    static constexpr const char* LUXURY = "LUXURY";
    static constexpr const char* PACK = "PACK";
    static constexpr const char* COINS = "COINS";
    static constexpr const char* GEMS = "GEMS";
    static constexpr const char* APPEARANCE = "APPEARANCE";
    static constexpr const char* TACTIC_BOOSTER = "TACTICBOOSTER";

    // Every kind reads itself from its row in the shop's tables.
    explicit Comprable(const engine::Json& row, std::string itemType = "");

    const std::string& ItemType() const { return m_itemType; }
    const std::string& Name() const { return m_name; }
    const std::string& SpriteName() const { return m_spriteName; }
    const std::string& ItemLocalization() const { return m_localization; }  // the displayed name
    const std::string& LocalizationKey() const { return m_localizationKey; }
    const std::string& Description() const { return m_description; }
    const std::string& Rarity() const { return m_rarity; }
    const std::string& LockReason() const { return m_lockReason; }
    bool NeedGems() const { return m_needGems; }  // else the price is in coins
    int DuplicatedRewardHC() const { return m_duplicatedRewardHC; }
    int DuplicatedRewardSC() const { return m_duplicatedRewardSC; }

    // What is shown and paid now.
    int Price() const;
    void SetPrice(int price);
    float OriginalPrice() const { return m_originalPrice; }  // of the table

    // How often it may be bought; below 1 means without limit.
    int MaxPurchases() const;
    int CurrentPurchases() const;
    void ResetCurrentPurchases() { m_currentPurchases = 0; }
    // The next price of a thing that gets dearer with every purchase.
    void UpdateIncreasingPrice();

    virtual bool IsStaticPrice() const { return false; }
    virtual void SetCurrentPurchases(int count) { m_currentPurchases = count; }
    virtual int IncrementCurrentPurchases() { return m_currentPurchases++; }
    virtual engine::Json GetSerialization() const;

protected:
    // What the next one costs, from the price of the first.
    virtual float PriceOfNext(float first) const { return first * static_cast<float>(m_currentPurchases + 1); }

    // By the item's key. Boots and looks bring their own picture and name, and overwrite these.
    void setSpriteName();
    void setLocalization();
    void setDescription();

    std::string m_itemType, m_name, m_spriteName, m_localization, m_localizationKey, m_description, m_rarity,
        m_lockReason;
    float m_price = 0, m_originalPrice = 0;
    bool m_needGems = false;
    int m_maxPurchases = -1, m_currentPurchases = 0;
    int m_duplicatedRewardHC = 0, m_duplicatedRewardSC = 0;
};

}  // namespace kickvane
