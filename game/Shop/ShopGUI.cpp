/*
 * Builds the card list of the shop page from the catalogue in ShopMNG. A tap on a tab goes through
 * a Set...TabSelected method to Select, which switches the tab images and calls Fill when the tab
 * or the filter differs from what is shown. Fill empties the list and has AddCard make the cards.
 * The Populate...Filter methods and SetBootsFilter just store m_filter, so a Select call has to
 * follow before the list changes. OnCreated must run first, since it finds m_list and m_scroll.
 */
#include "game/Shop/ShopGUI.h"

#include <array>

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ShopGUI);

namespace {

constexpr const char* Page = "Panel_MainNav/ScrollView/Table/Container_Shop/Container_Shop_Tabs/";

struct Tab {
    ShopGUI::ShopTab tab;
    const char* name;
    void (ShopGUI::*select)();
};
// OnCreated and Select both walk this table. The name is part of the paths Tab_, Tab_On_ and
// Tab_Off_, so it must match the objects in the scene.
constexpr std::array Tabs{Tab{ShopGUI::ShopTab::DRINKS, "Drinks", &ShopGUI::SetDrinksTabSelected},
                          Tab{ShopGUI::ShopTab::RESOURCES, "Resources", &ShopGUI::SetResourcesTabSelected},
                          Tab{ShopGUI::ShopTab::LUXURY, "Luxury", &ShopGUI::SetLuxuryTabSelected},
                          Tab{ShopGUI::ShopTab::COINS, "Coins", &ShopGUI::SetCoinsTabSelected}};

}  // namespace

void ShopGUI::DescribeFields(engine::FieldList& fields) { fields("itemTemplate", m_itemTemplate); }

void ShopGUI::OnCreated() {
    const std::string page = Page;
    m_scroll = Find<engine::ScrollView>(page + "ScrollView");
    m_list = Find<engine::Layout>(page + "ScrollView/Table");
    for (const Tab& tab : Tabs)
        // The tab itself shows everything that it has.
        Find<engine::Button>(page + "Tab_" + tab.name)->Tapped.Add(this, [this, select = tab.select] {
            // Cleared before the call, so that Select compares None with m_shownFilter and refills
            // a narrowed list even when this tab is already open.
            ClearResourcesFilters();
            (this->*select)();
        });
}

void ShopGUI::Select(ShopTab selected) {
    for (const Tab& tab : Tabs) {
        const engine::SceneObject* button = Child(std::string(Page) + "Tab_" + tab.name);
        button->Child(std::string("Tab_On_") + tab.name)->SetActive(tab.tab == selected);
        button->Child(std::string("Tab_Off_") + tab.name)->SetActive(tab.tab != selected);
    }
    // m_tab starts as NONE, so the first choice of a tab gets past this and fills the list.
    if (m_tab == selected && m_shownFilter == m_filter) return;
    m_tab = selected;
    m_shownFilter = m_filter;
    Fill();
}

void ShopGUI::UpdateSelectedTab() { Select(m_tab == ShopTab::NONE ? ShopTab::RESOURCES : m_tab); }

void ShopGUI::CenterOnCoins() { m_scroll->ResetPosition(); }

void ShopGUI::Fill() {
    m_list->Object().DestroyChildren();
    const auto* shop = ShopMNG::Instance();
    if (!shop) return;
    // Without a filter all three kinds pass, in the order trainers, agents, boots; with Boots just
    // the last. The other tabs ignore the filter.
    const auto shows = [this](Filter kind) { return m_filter == Filter::None || m_filter == kind; };
    if (m_tab == ShopTab::DRINKS) Add(shop->GetDrinks());
    if (m_tab == ShopTab::RESOURCES && shows(Filter::Trainers)) Add(shop->GetTrainer());
    if (m_tab == ShopTab::RESOURCES && shows(Filter::Agents)) Add(shop->GetAgent());
    if (m_tab == ShopTab::RESOURCES && shows(Filter::Boots)) Add(shop->GetItems());
    if (m_tab == ShopTab::LUXURY) Add(shop->GetLuxury());
    if (m_tab == ShopTab::COINS) Add(shop->GetCoins());
    m_list->Reposition();
    m_scroll->ResetPosition();
}

template <typename Table>
void ShopGUI::Add(const Table& items) {
    for (const auto& [name, item] : items) AddCard(*item);
}

void ShopGUI::AddCard(const Comprable& item) {
    engine::SceneObject* card = engine::Instantiate(m_itemTemplate, &m_list->Object());
    if (!card) return;
    card->Find<engine::Sprite>("Item")->SetSprite(item.SpriteName());
    card->Find<engine::Label>("Label_Name")->SetText(item.ItemLocalization());
    card->Find<engine::Label>("Label_Price")->SetText(engine::GroupedText(item.Price()));
    card->Find<engine::Sprite>("Icon_Price")->SetSprite(item.NeedGems() ? "1f48e" : "coin");
}

}  // namespace kickvane
