#pragma once

#include <string>

#include "engine/ui/ScrollView.h"
#include "game/pitch/Avatar/AppearanceItems.h"
#include "game/widgets/Parts/CareerView.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

class AvatarStage;

// Where he dresses: he stands in the light and tries on what is touched, by category. One button buys the chosen thing
// or puts it on for good.
class AppearancePageGUI : public CareerView {
public:
    // The first category, with everything as it is now.
    void Open();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnFrame() override;

protected:
    void Fill() override;

private:
    void ShowHim();
    void FitShelf();
    void SelectAppearanceCategorie(const engine::SceneObject& tab);

    void SpawnAppearanceItems();
    engine::SceneObject* AddCell(const std::string& name);
    void AddAppearanceItem(const AppearanceShopItem& item);
    static void ShowState(const engine::SceneObject& cell, const AppearanceShopItem& item);
    void UpdateEquipedButtonStates();
    void Mark(const std::string& name);
    void OnClickAppearanceItem(const AppearanceShopItem& item);

    void SpawnSkinColours();
    void SkinColorByIndex(int number);
    void ShowHairColours(bool shown);

    void SetAppearanceInfo(const AppearanceShopItem& item);
    void ShowInfoWithoutItem(const char* key);
    void ShowButton(const AppearanceShopItem& item);
    void ShowLockReason(const AppearanceShopItem& item);

    void OnClickBuyEquip();
    void WearSelected();
    void Buy(const AppearanceShopItem& item);
    void OfferGemsForMissingCoins(const AppearanceShopItem& item);
    void PayWithGems(int gems);
    void ItemBought();

    AppearanceShopItem* Selected() { return m_items.GetShopItem(m_selected, m_element); }
    engine::ScrollView& Shelf() const;
    engine::SceneObject& Grid() const;
    AvatarStage& Stage() const;
    engine::SceneObject* Avatar() const;

    engine::TemplateName m_itemPreview;
    AppearanceItems m_items;
    engine::Ref<const engine::SceneObject> m_tab;
    AppearanceElement m_element{};  // of the category shown
    std::string m_selected;         // the name of the chosen item; empty: none
    float m_room = 0;               // by which the window is taller than the page
    TapLock m_buttonLock;
};

}  // namespace kickvane
