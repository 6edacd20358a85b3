#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "game/pitch/Avatar/AppearanceShopItem.h"

namespace kickvane {

// All that he could wear, by element, each with its state now: from the shop's catalogue, his level, what he owns and
// what he wears.
class AppearanceItems {
public:
    using List = std::vector<AppearanceShopItem>;

    // A career must be there. Items that were handed out before are gone.
    void LoadAppearanceItems();
    List& GetShopItemsFromType(AppearanceElement element) { return m_lists[static_cast<std::size_t>(element)]; }
    AppearanceShopItem* GetShopItem(const std::string& itemName, AppearanceElement element);
    AppearanceShopItem* Worn(AppearanceElement element);
    // In the order of the shelf: nothing, the usual one, what he owns, what he can buy, what he can't yet. What only
    // crates and events give is not there before he has it.
    std::vector<AppearanceShopItem*> Shelf(AppearanceElement element);
    // It takes the place of what he wore.
    void Equip(AppearanceShopItem& item);

    static bool IsSpecialItem(const std::string& name);  // never his for free
    static bool IsEquipacion(const std::string& name) { return name.contains("Equipacion"); }
    static bool SupportsEmptyUnequipOption(AppearanceElement element);

private:
    void AddCatalogue();
    void AddNumbers();
    static ItemState StateOf(const AppearanceShopItem& item, const std::string& worn);

    std::array<List, engine::EnumNames<AppearanceElement>.size()> m_lists;
};

}  // namespace kickvane
