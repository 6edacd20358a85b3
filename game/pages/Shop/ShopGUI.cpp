#include "game/pages/Shop/ShopGUI.h"

#include <algorithm>
#include <array>

#include "engine/host/Host.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Page.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Profile/PersonalizationPanelGUI.h"
#include "game/pages/Shop/ContainerOfferHeader.h"
#include "game/pages/Shop/ShopResourceData.h"
#include "game/pages/Shop/ShopUICenterOnChild.h"
#include "game/pages/Shop/UIPanelResizer.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/Parts/PriceText.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ShopGUI);

namespace {

using engine::SceneObject;

constexpr float TabLockSeconds = 0.75F, CentreDelaySeconds = 0.1F;

struct Tab {
    ShopGUI::ShopTab tab;
    const char* name;
    void (ShopGUI::*select)();
};
constexpr std::array Tabs{Tab{ShopGUI::ShopTab::DRINKS, "Drinks", &ShopGUI::SetDrinksTabSelected},
                          Tab{ShopGUI::ShopTab::RESOURCES, "Resources", &ShopGUI::SetResourcesTabSelectedWithNoFilter},
                          Tab{ShopGUI::ShopTab::LUXURY, "Luxury", &ShopGUI::SetLuxuryTabSelected},
                          Tab{ShopGUI::ShopTab::COINS, "Coins", &ShopGUI::SetCoinsTabSelected}};

struct FilterButton {
    const char* name;
    void (ShopGUI::*populate)();
    bool isOfLuxury = false;
};
constexpr std::array Filters{FilterButton{"Trainer", &ShopGUI::PopulateTrainerFilter},
                             FilterButton{"Agent", &ShopGUI::PopulateAgentFilter},
                             FilterButton{"Boots", &ShopGUI::PopulateBootsFilter},
                             FilterButton{"Objects", &ShopGUI::SetObjectsFilter, true},
                             FilterButton{"Vehicles", &ShopGUI::SetVehiclesFilter, true},
                             FilterButton{"Properties", &ShopGUI::SetPropertiesFilter, true},
                             FilterButton{"Gym", &ShopGUI::SetGymFilter, true}};

// Where the list lies on the page, without and with the filter bar above it.
constexpr UIPanelResizer::Stand FullArea{1258, -109}, FilterArea{1140, -168};
constexpr UIPanelResizer::Stand BarClosed{0.01F, 255}, BarOpen{118, 208};
constexpr float BarSeconds = 0.25F;

}  // namespace

SceneObject* ShopGUI::Part(const std::string& path) const { return Child(m_findChildPrefix + "/" + path); }
SceneObject* ShopGUI::PartOptional(const std::string& path) const {
    return ChildOptional(m_findChildPrefix + "/" + path);
}

void ShopGUI::DescribeFields(engine::FieldList& fields) {
    fields("findChildPrefix", m_findChildPrefix);
    fields("roomBelow", m_roomBelow);
}

void ShopGUI::OnCreated() {
    m_scroll = Part("Container_Shop_Tabs/ScrollView")->Find<engine::ScrollView>("");
    auto& bar = Part("Container_Shop_Tabs/Panel_Filter")->Require<engine::Panel>();
    bar.SetClipRegion({0, BarClosed.centre, bar.Width(), BarClosed.height});
    const auto bind = [this](const std::string& path, void (ShopGUI::*handler)()) {
        if (const SceneObject* button = PartOptional(path)) button->Require<engine::Button>().Tapped.Add(this, handler);
    };
    for (const Tab& tab : Tabs) bind(std::string("Container_Shop_Tabs/Tab_") + tab.name, tab.select);
    for (const FilterButton& filter : Filters)
        bind(std::string("Container_Shop_Tabs/Panel_Filter/Filter_Resources/Tab_") + filter.name, filter.populate);
    bind("Container_RepairAll", &ShopGUI::OnClickRepairAll);
    bind("Container_Coupon/Button_GiftCode", &ShopGUI::GiftCodeButton);
    if (SceneObject* panel = PartOptional("Panel_Personalitation"))
        panel->Require<PersonalizationPanelGUI>().OnPageShown.Add(this, &ShopGUI::ShowRepairAll);
    OffersMNG::Required().OnPacksUpdatedCallback.Add(this, &ShopGUI::Outdate);  // they come and go by the clock
}

// --- tabs

void ShopGUI::SetDrinksTabSelected() {
    if (!RefusesTap(ShopTab::DRINKS)) Select(ShopTab::DRINKS);
}
void ShopGUI::SetResourcesTabSelected() {
    if (!RefusesTap(ShopTab::RESOURCES)) Select(ShopTab::RESOURCES);
}
void ShopGUI::SetResourcesTabSelectedWithNoFilter() {
    if (RefusesTap(ShopTab::RESOURCES)) return;
    ClearResourcesFilters();
    Select(ShopTab::RESOURCES);
}
void ShopGUI::SetLuxuryTabSelected() {
    if (!RefusesTap(ShopTab::LUXURY)) Select(ShopTab::LUXURY);
}
void ShopGUI::ShowLuxury(const std::string& good) {
    auto& panel = Part("Panel_Personalitation")->Require<PersonalizationPanelGUI>();
    if (m_tab != ShopTab::LUXURY || panel.ShowsOutfit()) Select(ShopTab::LUXURY);
    panel.ShowLuxury(good);
}
void ShopGUI::SetCoinsTabSelected() {
    if (!RefusesTap(ShopTab::COINS)) Select(ShopTab::COINS);
}

void ShopGUI::SetAppearanceTabSelected() {
    if (m_tabLock.IsLocked()) return;
    Select(ShopTab::LUXURY);
    if (SceneObject* panel = PartOptional("Panel_Personalitation"))
        panel->Require<PersonalizationPanelGUI>().InitOnAppearance();
}

void ShopGUI::ReloadAppearance() {
    if (m_tab == ShopTab::LUXURY) Select(ShopTab::LUXURY);
}

void ShopGUI::UpdateSelectedTab() {
    if (m_tab == ShopTab::NONE) SetDrinksTabSelected();
}

void ShopGUI::Select(ShopTab tab) {
    m_tabLock.Lock(TabLockSeconds);
    FX::Clear();
    m_tab = tab;
    OpenFilterBar(tab == ShopTab::RESOURCES);
    if (tab == ShopTab::RESOURCES) ShowFilters(m_filter, false);
    ShowArea();
    ShowTab(tab);
    if (SceneObject* panel = PartOptional("Panel_Personalitation")) {
        panel->SetActive(tab == ShopTab::LUXURY);
        if (tab == ShopTab::LUXURY) panel->Require<PersonalizationPanelGUI>().InitOnLuxury();
    }
    OpenList();
}

void ShopGUI::ShowTab(ShopTab selected) {
    for (const Tab& tab : Tabs) {
        const SceneObject* button = PartOptional(std::string("Container_Shop_Tabs/Tab_") + tab.name);
        if (!button) continue;
        button->Child(std::string("Tab_On_") + tab.name)->SetActive(tab.tab == selected);
        button->Child(std::string("Tab_Off_") + tab.name)->SetActive(tab.tab != selected);
        TableOf(tab.name)->SetActive(tab.tab == selected);
    }
}

void ShopGUI::OpenFilterBar(bool open) {
    if (std::exchange(m_barIsOpen, open) == open) return;
    auto& bar = Part("Container_Shop_Tabs/Panel_Filter")->Require<UIPanelResizer>();
    bar.StartTween(open ? BarClosed : BarOpen, open ? BarOpen : BarClosed, BarSeconds);
}

// In a tall window the tabs keep to the top, and the list gets longer.
void ShopGUI::ShowArea() {
    for (const char* part : {"Container_Shop_Tabs", "Panel_Personalitation", "Container_RepairAll"})
        if (SceneObject* object = PartOptional(part)) {
            const engine::Vector3 place = object->LocalPosition();
            object->SetLocalPosition({place.x, place.y + (m_room - m_roomGiven) / 2, 0});
        }
    m_roomGiven = m_room;
    const UIPanelResizer::Stand& area = m_tab == ShopTab::RESOURCES || m_tab == ShopTab::LUXURY ? FilterArea : FullArea;
    const float more = m_room + m_roomBelow;
    const float height = area.height + more, centre = area.centre - more / 2;
    engine::Panel& panel = m_scroll->GetPanel();
    panel.SetClipRegion({0, centre, panel.Width(), height});
    Part("Container_Shop_Tabs/Edge")->SetLocalPosition({0, centre - height / 2, 0});
}

void ShopGUI::OnFrame() {
    const engine::Page* page = engine::Page::Of(Object());
    const float room = page ? std::max(0.0F, page->SeenSize().y - engine::Page::Height) : 0;
    if (std::exchange(m_room, room) != room) ShowArea();
}

void ShopGUI::OpenList() {
    if (m_tab == ShopTab::COINS) PopulateCoinsTab();
    if (m_tab == ShopTab::RESOURCES) SetCenteredBoots(ItemsMNG::Required().PairToPutOn());
    FillNow();
    m_scroll->ResetPosition();
}

// The list stays where it was.
void ShopGUI::Fill() {
    if (m_tab == ShopTab::DRINKS) PopulateDrinkTab();
    if (m_tab == ShopTab::RESOURCES) PopulateResourcesTab();
    ShowRepairAll();
    m_scroll->Restrict();
}

// --- gear

void ShopGUI::SetFilter(Filter filter) { ShowFilters(m_filter = filter, false); }

void ShopGUI::SetLuxuryFilter(Filter filter) {
    ShowFilters(filter, true);
    PopulateLuxuryTab();
}

void ShopGUI::ShowFilters(Filter chosen, bool ofLuxury) {
    for (std::size_t i = 0; i < Filters.size(); ++i) {
        const std::string name = Filters[i].name;
        SceneObject& button = *Part("Container_Shop_Tabs/Panel_Filter/Filter_Resources/Tab_" + name);
        const bool isOn = chosen == static_cast<Filter>(i + 1);
        button.SetActive(Filters[i].isOfLuxury == ofLuxury);
        button.ShowEither(name + "_On", name + "_Off", isOn);
    }
}

// The goods stand on the panel over it.
void ShopGUI::PopulateLuxuryTab() {
    TableOf("Luxury")->DestroyChildren();
    m_scroll->ResetPosition();
}

void ShopGUI::Populate(Filter filter) {
    if (m_filter == filter) return;
    SetFilter(filter);
    if (m_tab == ShopTab::RESOURCES) OpenList();
}

void ShopGUI::PopulateResourcesTab() {
    ShopCards cards(*TableOf("Resources"));
    if (m_filter == Filter::None || m_filter == Filter::Boots) AddBootsToResourcesTab(cards);
    if (m_filter == Filter::None || m_filter == Filter::Trainer) AddTrainersToResourcesTab(cards);
    if (m_filter == Filter::None || m_filter == Filter::Agent) AddAgentsToResourcesTab(cards);
    cards.Finish();
}

void ShopGUI::SetCenteredBoots(const std::string& boots) {
    m_centring.Stop();
    m_centring = Run(CenterOnBoughtBoots(boots));
}

// The list has been filled by then.
engine::Task<> ShopGUI::CenterOnBoughtBoots(std::string boots) {
    co_await engine::Seconds(CentreDelaySeconds);
    if (GuideProgress::Required().PlayingTutorial()) co_return;
    const SceneObject& list = *TableOf("Resources");
    for (const SceneObject* card : list.Children()) {
        auto& order = card->Require<ShopResourceData>();
        if (order.ItemId() != boots) continue;
        list.Require<ShopUICenterOnChild>().CenterOn(*card);
        co_return order.HighlightContainer();
    }
}

// --- coins

void ShopGUI::PopulateCoinsTab() {
    SceneObject& list = *TableOf("Coins");
    list.DestroyChildren();
    if (LiveOpsMNG::Required().IsDoublingGems())
        if (SceneObject* header = MakeCard("Container_Header_DoubleGems", list))
            header->Require<DoubleGemsHeaderConfigurer>().Init();
    MakeCard("Container_Header_Coins", list);
    SceneObject* table = MakeCard("Container_Table_Coins", list);
    for (const auto& [name, bundle] : ShopMNG::Required().GetCoins())
        if (SceneObject* card = MakeCard("Container_Coins", *table)) SetCoinsGUIProperties(*card, name);
    Reposition(table);
    Reposition(&list);
}

// Right after another tab was opened, theirs has refused.
void ShopGUI::CenterOnCoins() {
    if (m_tab != ShopTab::COINS) RefreshCoinsTab();
    After(CentreDelaySeconds, [this] { m_scroll->SpringTo({0, 550}, 50); });
}

// --- purchases

void ShopGUI::ShowRepairAll() {
    SceneObject* button = PartOptional("Container_RepairAll");
    if (!button) return;
    const int cost = LujoMNG::Required().GetRepairAllCost();
    const bool showsGoods =
        m_tab == ShopTab::LUXURY && !Part("Panel_Personalitation")->Require<PersonalizationPanelGUI>().ShowsOutfit();
    button->SetActive(showsGoods && cost > 0);
    ShowPrice(*button->Find<engine::Label>("Price/Label_Coins"), cost);
    button->Require<engine::Button>().SetInteractive(PlayerMNG::Required().Coins() >= cost);
}

void ShopGUI::OnClickRepairAll() {
    if (LujoMNG::Required().RepairAll()) IAPHelper::Instance().OnLuxuryBought();
}

// --- gift codes

void ShopGUI::UpdateGiftCodeBtn() {
    if (SceneObject* coupon = PartOptional("Container_Coupon")) coupon->SetActive(false);
}

void ShopGUI::GiftCodeButton() {
    LockScreen::Lock();
    OvPopUpMNG::Required().ShowCouponInputPopUpOk(engine::Localized("K_GiftCodePopup"), " ", "OK",
                                                  &ShopGUI::OnPopUpButton);
}

void ShopGUI::OnPopUpButton(PopUpButtons answer, const std::string&) {
    if (answer == PopUpButtons::BT_EXTRA) engine::Host::OpenLink(BuildSettings::SocialPage());
    OvPopUpMNG::Required().DismissPopUp();
}

}  // namespace kickvane
