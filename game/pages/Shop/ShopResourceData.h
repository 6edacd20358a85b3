#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Label.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

class ShopBaseGUI;

// Stands behind every card that sells something: pays for it, or offers a way to pay.
class ShopResourceData : public engine::Component {
public:
    // What an info button shows for a moment, and what it covers meanwhile.
    struct LockedViews {
        engine::Ref<engine::SceneObject> info, skills, locked, conditions;
    };

    void Init(std::string itemId, ItemTab tab, ShopBaseGUI* shop);
    const std::string& ItemId() const { return m_order.itemId; }
    void SetLockedViews(const LockedViews& views) { m_locked = views; }

    // --- taps
    void OnBuyClick();
    void OnTryClick();
    void OnAuxEquipClicked();
    void OnInfoClicked();

    // --- effects
    void ShowTween();           // of the thing that was bought
    void HighlightContainer();  // of the whole card
    // Counts a sale's time down; at its end the list is filled anew.
    engine::Task<> StartTimer(engine::DateTime end, engine::Ref<engine::Label> label);

    static bool OwnedItem(const std::string& name);

private:
    // What the card sells, and where. It outlives the card, whose list may be filled anew under a question.
    struct Order {
        std::string itemId;
        ItemTab tab = ItemTab::RESOURCES;
        engine::Ref<ShopBaseGUI> shop;
        engine::Ref<ShopResourceData> card;

        bool IsFull() const;
        void Buy() const;
        void OfferGemsForMissingCoins() const;
        void PayWithGems(int gems) const;
    };

    bool CheckEnergyAndRelationMaxed() const;
    void TryPurchase();
    void HideInfo();

    Order m_order;
    LockedViews m_locked;
    TapLock m_buttonLock;
};

}  // namespace kickvane
