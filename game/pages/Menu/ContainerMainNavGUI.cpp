#include "game/pages/Menu/ContainerMainNavGUI.h"

#include <array>

#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Menu/OvHomePlayButtonResizer.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/system/Saving/ShopKeys.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerMainNavGUI);

namespace {

using Guard = ChallengeFlagsLockerButtons;

struct Tab {
    MainNavContainer page;
    const char *button, *dot;
    void (ContainerMainNavGUI::*handler)();
};
constexpr std::array Tabs{
    Tab{MainNavContainer::HOME, "Button_Home", "Dot_01_Base/Dot_01_On", &ContainerMainNavGUI::OnHomeClicked},
    Tab{MainNavContainer::TRAINING, "Button_Training", "Dot_02_Base/Dot_02_On",
        &ContainerMainNavGUI::OnTrainingClicked},
    Tab{MainNavContainer::SOCIAL, "Button_Social", "Dot_03_Base/Dot_03_On", &ContainerMainNavGUI::OnSocialClicked},
    Tab{MainNavContainer::SHOP, "Button_Shop", "Dot_04_Base/Dot_04_On", &ContainerMainNavGUI::OnShopClicked},
};
constexpr const char* BarButtons = "Panel_MainNav/Container_MainNav/Container_Resp/";
constexpr const char* Dots = "Panel_MainNav/Container_MainNav/Grid_Scrolling_Dots/";

}  // namespace

void ContainerMainNavGUI::OnCreated() {
    m_lastSelectedTab = MainNavContainer::HOME;
    for (const Tab& tab : Tabs)
        Find<engine::Button>(std::string(BarButtons) + tab.button)->Tapped.Add(this, tab.handler);
}

void ContainerMainNavGUI::OnStart() {
    Require<MainNavigationGUI>().OnEnabledCallback.Add(this, &ContainerMainNavGUI::OnMainNavigationEnabled);
    PlayerMNG::Required().OnLevelUpdatedCallback.Add(this, &ContainerMainNavGUI::SetShopNotification);
    if (auto* play = Object().GetInChildren<OvHomePlayButtonResizer>(true))
        play->Resized.Add(this, [this] { ConfigureTabs(m_lastSelectedTab); });
    SetActiveTab(MainNavContainer::HOME);
}

void ContainerMainNavGUI::OnMainNavigationEnabled() {
    // Once the bar has its width.
    After(0.1F, [this] { ConfigureTabs(m_lastSelectedTab); });
    SetShopNotification();
}

// --- taps

void ContainerMainNavGUI::Go(MainNavContainer tab) {
    SetActiveTab(tab);
    Require<MainNavigationGUI>().CenterOnTab(tab);
}

void ContainerMainNavGUI::OnHomeClicked() {
    if (Guard::TakesTap()) Go(MainNavContainer::HOME);
}
void ContainerMainNavGUI::OnTrainingClicked() {
    if (Guard::TakesTap(0.1F)) Go(MainNavContainer::TRAINING);
}
void ContainerMainNavGUI::OnSocialClicked() {
    if (Guard::TakesTap()) Go(MainNavContainer::SOCIAL);
}
void ContainerMainNavGUI::OnShopClicked() {
    if (!Guard::TakesTap()) return;
    SetActiveTab(MainNavContainer::SHOP);
    if (ForcedShopBootsTab()) {
        Require<ShopGUI>().PopulateBootsFilter();  // the tab may be open already, with other gear
        Require<ShopGUI>().SetResourcesTabSelected();
    }
    Require<MainNavigationGUI>().CenterOnTab(MainNavContainer::SHOP);
}

// --- looks

void ContainerMainNavGUI::SetActiveTab(MainNavContainer page) {
    for (const Tab& tab : Tabs) {
        const bool isOn = tab.page == page;
        const engine::SceneObject* button = Child(std::string(BarButtons) + tab.button);
        button->ShowEither("Base_Circle_On", "Base_Circle_Off", isOn);
        Child(std::string(Dots) + tab.dot)->SetActive(isOn);
    }
    // "New!" stands above the small picture, and beside the large one of the chosen tab.
    const bool isShop = page == MainNavContainer::SHOP;
    Child(std::string(BarButtons) + "Button_Shop/Container_Label")
        ->SetLocalPosition(isShop ? engine::Vector3{-120, 64, 0} : engine::Vector3{10, 74, 0});
    ConfigureTabs(page);
}

void ContainerMainNavGUI::ConfigureTabs(MainNavContainer page) {
    m_lastSelectedTab = page;
    const int width = static_cast<int>(Find<engine::Widget>("Panel_MainNav/Container_MainNav/Container_Resp")->Width());
    const int unselected = (width - SELECTED_BUTTON_WIDTH) / 3;
    int x = -width / 2, previous = 0;
    for (const Tab& tab : Tabs) {
        const int own = tab.page == page ? SELECTED_BUTTON_WIDTH : unselected;
        x += previous / 2 + own / 2;
        previous = own;
        auto* button = Find<engine::Widget>(std::string(BarButtons) + tab.button);
        button->SetWidth(static_cast<float>(own));
        engine::Vector3 place = button->Object().LocalPosition();
        place.x = static_cast<float>(x);
        button->Object().SetLocalPosition(place);
    }
}

// --- news of the shop, which often come while the menu is hidden

bool ContainerMainNavGUI::ForcedShopBootsTab() { return engine::Settings::Has(PlayerPrefKeys::NEW_BOOTS_UNLOCK()); }

void ContainerMainNavGUI::SetShopNotification() {
    if (CheckNewUnlockedItems()) engine::Settings::SetInt(PlayerPrefKeys::NEW_BOOTS_UNLOCK(), 1);
    ShowShopNews();
}

void ContainerMainNavGUI::ShowShopNews() {
    const engine::SceneObject* shop = Child(std::string(BarButtons) + "Button_Shop");
    for (const char* mark : {"Notification", "Container_Label"}) shop->Child(mark)->SetActive(ForcedShopBootsTab());
}

// However he came to the boots, they are no news once he sees them.
void ContainerMainNavGUI::OnFrame() {
    const bool seesBoots = m_lastSelectedTab == MainNavContainer::SHOP && Require<ShopGUI>().ShowsBoots();
    if (!seesBoots || !ForcedShopBootsTab()) return;
    engine::Settings::Delete(PlayerPrefKeys::NEW_BOOTS_UNLOCK());
    ShowShopNews();
}

// The boots that every player gets at the start are no news.
bool ContainerMainNavGUI::CheckNewUnlockedItems() {
    ShopMNG& shop = ShopMNG::Required();
    if (!shop.UnlockedProductsDataLoaded()) return false;
    const std::size_t before = shop.GetUnlockedItems().size();
    shop.UpdateUnlockedProductsData(false);
    const auto& items = shop.GetUnlockedItems();
    return items.size() > before && !(items.size() == 1 && items.front().ItemId == "TutoBoots1");
}

}  // namespace kickvane
