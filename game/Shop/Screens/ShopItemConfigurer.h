#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/Shop/Screens/ShopResourceData.h"

namespace engine {
class Button;
}

namespace kickvane {

class ComprableItem;

// Fills a card of the shop from the catalogue and from what the player has, and binds its buttons to its
// ShopResourceData. Cards don't follow later changes: their list is filled anew.
class ShopItemConfigurer : public engine::Component {
public:
    // A thing that lasts for some matches: bought, renewed or equipped. Without a shop nothing can be tapped.
    void SetResourceGUIProperties(const std::string& itemId, ShopBaseGUI* shop);
    // Shown as part of an offer: no buttons at all.
    void SetPackConfig(const std::string& itemId);

protected:
    // The card's own facts about the item.
    virtual void SetSpecificResourceConfiguration(const std::string& /*itemId*/) {}
    // What the player uses now of this kind; none without one.
    virtual const ComprableItem* EquippedItem() const { return nullptr; }

    // --- shared by all cards
    enum class ButtonLook { Buy, Equip, Equipped };
    static void Paint(const engine::SceneObject& button, ButtonLook look);
    static void ShowPrice(const engine::SceneObject& button, int price);
    static void ShowText(const engine::SceneObject& button, const char* key);
    static const char* PriceLabel(const engine::SceneObject& button);
    // The one of the two that takes the item's currency; the other is hidden.
    engine::SceneObject& ChooseBuyButton(const Comprable& item) const;
    void BindButtons(engine::SceneObject& buy, ShopResourceData& controller, bool equips) const;
    void ShowCalendars(engine::SceneObject& bought, bool showBought, const ComprableItem& item) const;
    void SetText(const char* path, const std::string& text) const { Find<engine::Label>(path)->SetText(text); }
    void Show(const char* path, bool shown) const;
};

}  // namespace kickvane
