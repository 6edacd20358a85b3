#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Layout;
class ScrollView;
}  // namespace engine

namespace kickvane {

class Comprable;

// The shop page of the main menu: four tabs, and what the catalogue has for the one that is shown.
class ShopGUI : public engine::Component {
public:
    enum class ShopTab { NONE, DRINKS, RESOURCES, LUXURY, COINS };
    std::string CenteredBootsID;  // the boots to begin with when the list shows next

    ShopTab CurrentShopTabSelected() const { return m_tab; }
    void SetDrinksTabSelected() { Select(ShopTab::DRINKS); }
    void SetResourcesTabSelected() { Select(ShopTab::RESOURCES); }
    void SetLuxuryTabSelected() { Select(ShopTab::LUXURY); }
    void SetCoinsTabSelected() { Select(ShopTab::COINS); }
    void SetAppearanceTabSelected() {}
    void UpdateSelectedTab();
    void UpdateDrinkTab() {}
    void UpdateGiftCodeBtn() {}
    void CenterOnCoins();

    // What the tab for gear is narrowed to.
    void ClearResourcesFilters() { m_filter = Filter::None; }
    void PopulateTrainerFilter() { m_filter = Filter::Trainers; }
    void PopulateAgentFilter() { m_filter = Filter::Agents; }
    void PopulateBootsFilter() { m_filter = Filter::Boots; }
    void SetBootsFilter() { m_filter = Filter::Boots; }

    void InterceptCameraUIEvents(bool /*intercept*/) {}

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    enum class Filter { None, Trainers, Agents, Boots };
    void Select(ShopTab tab);
    void Fill();
    template <typename Table>
    void Add(const Table& items);
    void AddCard(const Comprable& item);

    engine::TemplateName m_itemTemplate;
    engine::Ref<engine::Layout> m_list;
    engine::Ref<engine::ScrollView> m_scroll;
    ShopTab m_tab = ShopTab::NONE;
    Filter m_filter = Filter::None, m_shownFilter = Filter::None;
};

}  // namespace kickvane
