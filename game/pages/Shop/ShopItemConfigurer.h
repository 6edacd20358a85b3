#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/pages/Shop/ShopResourceData.h"

namespace kickvane {

class ComprableItem;

// Fills a card of the shop from the catalogue and from what the player has, and binds its buttons to its
// ShopResourceData. Cards don't follow later changes: their list is filled anew.
class ShopItemConfigurer : public engine::Component {
public:
    // A thing that lasts for some matches: bought, renewed or equipped. Without a shop nothing can be tapped.
    void SetResourceGUIProperties(const std::string& itemId, ShopBaseGUI* shop);
    // Shown as part of an offer: no buttons at all.
    void SetPackConfig(const std::string& itemId, int matches);

protected:
    // The card's own facts about the item.
    virtual void SetSpecificResourceConfiguration(const std::string& /*itemId*/) {}
    // What the player uses now of this kind; none without one.
    virtual const ComprableItem* EquippedItem() const { return nullptr; }

    // --- shared by all cards
    // The one to buy or renew it, which is returned, and the one to use it. What isn't sold has only the latter's look.
    engine::SceneObject& ShowButtons(const ComprableItem& item, bool isSold, bool isEquipped);
    void ShowCalendars(engine::SceneObject& bought, int matches, int matchesLeft) const;
    void SetText(const char* path, const std::string& text) const { Find<engine::Label>(path)->SetText(text); }
    void Show(const char* path, bool shown) const;

private:
    enum class ButtonLook { Buy, Equip, Equipped };
    static void Paint(const engine::SceneObject& button, ButtonLook look);
    static void ShowPrice(const engine::SceneObject& button, int price);
    static void ShowText(const engine::SceneObject& button, const char* key);
    static const char* PriceLabel(const engine::SceneObject& button);
    void BindButtons(engine::SceneObject& buy, bool equips) const;
};

}  // namespace kickvane
