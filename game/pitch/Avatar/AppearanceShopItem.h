#pragma once

#include <string>

#include "game/career/Shop/ComprableApperance.h"

namespace kickvane {

enum class ItemState {
    Locked,    // his level is too low, or it comes only from crates, bundles and events
    Unlocked,  // on sale
    Bought,
    Equipped,
    LockedLikes  // too few people like him
};

// One thing to wear, as the wardrobe shows it.
struct AppearanceShopItem {
    static constexpr const char* None = " ";  // takes off what he wears

    std::string ItemName, SpriteName, Rarity, LockReason;
    int Price = 0;
    bool NeedGems = false;  // else the price is in coins
    int UnlockLevel = 0;
    ItemState State{};
    AppearanceElement Type{};
    std::string Localization;
    const ComprableApperance* ComprableAp = nullptr;  // none for what the wardrobe makes itself
    int UnlockLikes = 0;

    bool BoughtOrEquipped() const { return State == ItemState::Bought || State == ItemState::Equipped; }
};

}  // namespace kickvane
