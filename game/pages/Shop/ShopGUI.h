#pragma once

#include <string>

#include "engine/ui/ScrollView.h"
#include "game/pages/Shop/ShopBaseGUI.h"
#include "game/widgets/Parts/TapLock.h"
#include "game/widgets/PopUps/PopUpButtons.h"

namespace kickvane {

// The shop page of the main menu: drinks, gear, luxury and coins, one tab at a time in one list.
class ShopGUI : public ShopBaseGUI {
public:
    enum class ShopTab { DRINKS = 1, RESOURCES, LUXURY, COINS, NONE };

    // --- tabs. Taps on the tab that is shown, or right after another, do nothing.
    ShopTab GetCurrentTabSelected() const { return m_tab; }
    bool ShowsBoots() const {
        return m_tab == ShopTab::RESOURCES && (m_filter == Filter::None || m_filter == Filter::Boots);
    }
    void SetDrinksTabSelected();
    void RefreshDrinksTab() { Select(ShopTab::DRINKS); }
    void SetResourcesTabSelected();
    void SetResourcesTabSelectedWithNoFilter();
    void SetLuxuryTabSelected();
    void ShowLuxury(const std::string& good);
    void SetAppearanceTabSelected();
    void ReloadAppearance();
    void SetCoinsTabSelected();
    void RefreshCoinsTab() { Select(ShopTab::COINS); }
    void UpdateSelectedTab();
    // Brings a table of the first tab to the middle at once.
    void ScrollToSection(const char* table);

    // --- what the gear is narrowed to. Setting a filter doesn't list anything anew, populating does.
    void ClearResourcesFilters() { SetFilter(Filter::None); }
    void SetTrainerFilter() { SetFilter(Filter::Trainer); }
    void SetAgentFilter() { SetFilter(Filter::Agent); }
    void SetBootsFilter() { SetFilter(Filter::Boots); }
    void PopulateTrainerFilter() { Populate(Filter::Trainer); }
    void PopulateAgentFilter() { Populate(Filter::Agent); }
    void PopulateBootsFilter() { Populate(Filter::Boots); }

    // --- the same for luxury goods. Their bar never opens, since the panel over the list has tabs of its own.
    void ClearLuxuryFilters() { SetLuxuryFilter(Filter::None); }
    void SetObjectsFilter() { SetLuxuryFilter(Filter::Objects); }
    void SetVehiclesFilter() { SetLuxuryFilter(Filter::Vehicles); }
    void SetPropertiesFilter() { SetLuxuryFilter(Filter::Properties); }
    void SetGymFilter() { SetLuxuryFilter(Filter::Gym); }

    // --- purchases
    void OnClickRepairAll();

    void CenterOnCoins();
    void SetCenteredBoots(const std::string& boots) override;
    void OnNoInternetConnection() override { UpdateSelectedTab(); }
    void OnNoBackendConnection() override { UpdateSelectedTab(); }

    // --- gift codes. None are handed out yet, so their button stays hidden.
    void UpdateGiftCodeBtn();
    void GiftCodeButton();
    static void OnPopUpButton(PopUpButtons answer, const std::string& code);

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnFrame() override;

protected:
    // The tab that is shown.
    void Fill() override;

private:
    enum class Filter { None, Trainer, Agent, Boots, Objects, Vehicles, Properties, Gym };
    engine::SceneObject* Part(const std::string& path) const;  // of the page
    engine::SceneObject* PartOptional(const std::string& path) const;
    engine::SceneObject* TableOf(const char* tab) const {
        return Part(std::string("Container_Shop_Tabs/ScrollView/Table_") + tab);
    }
    bool RefusesTap(ShopTab tab) const { return m_tabLock.IsLocked() || m_tab == tab; }
    void Select(ShopTab tab);
    void ShowTab(ShopTab tab);
    void OpenFilterBar(bool open);
    void ShowArea();
    void OpenList();
    void SetFilter(Filter filter);
    void SetLuxuryFilter(Filter filter);
    void ShowFilters(Filter chosen, bool ofLuxury);
    void Populate(Filter filter);
    void PopulateResourcesTab();
    void PopulateLuxuryTab();
    void PopulateCoinsTab();
    engine::Task<> CenterOnBoughtBoots(std::string boots);
    void ShowRepairAll();
    void PopulateDrinkTab();
    void PopulateEnergyTab();
    template <typename Offer>
    void AddOffer(ShopCards& cards, const Offer& offer);
    void SpawnLevelOffers(engine::SceneObject& list);
    void SpawnOnlineOffers(engine::SceneObject& list);
    void SpawnCratesContainer(engine::SceneObject& list);
    void SpawnXpBoosterContainers(engine::SceneObject& table);
    void SpawnDrinksContainers(engine::SceneObject& table);

    std::string m_findChildPrefix = "Panel_MainNav/ScrollView/Table/Container_Shop";
    float m_roomBelow = 0;  // for the list, where no bar lies below it
    engine::Ref<engine::ScrollView> m_scroll;
    ShopTab m_tab = ShopTab::NONE;
    Filter m_filter = Filter::None;
    float m_room = 0, m_roomGiven = 0;  // how much taller than the page the window is, and what the parts know of it
    TapLock m_tabLock;
    engine::TaskHandle m_centring;
    bool m_barIsOpen = false;
};

}  // namespace kickvane
