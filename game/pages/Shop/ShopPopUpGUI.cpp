#include "game/pages/Shop/ShopPopUpGUI.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ShopPopUpGUI);

ShopPopUpGUI* ShopPopUpGUI::Open() {
    engine::SceneObject* page = engine::Scenes::Find("Menu_ROOT/UI Root");
    return engine::Instantiate("Assets/ArtRes/Prefabs/UIPrefabs/Shop_PopUp", page)->Find<ShopPopUpGUI>("");
}

void ShopPopUpGUI::ShowTabs(bool drinks, bool resources, bool coins) {
    const engine::SceneObject& tabs = *Child("Panel_ShopPopup/Container_Shop/Container_Shop_Tabs");
    tabs.Child("Tab_Drinks")->SetActive(drinks);
    tabs.Child("Tab_Resources")->SetActive(resources);
    tabs.ShowEither("Tab_Coins", "Tab_Coins_Alone", coins);
}

void ShopPopUpGUI::SetDrinksTabEnabled(Action onFinished) {
    m_store = Store::Drinks;
    m_onFinished = std::move(onFinished);
    ShowTabs(true, false, true);
}

void ShopPopUpGUI::SetResourcesTabEnabled(Action onFinished) {
    m_store = Store::Resources;
    m_onFinished = std::move(onFinished);
    ShowTabs(false, true, true);
}

void ShopPopUpGUI::SetCoinsTabEnabled(Action onFinished) {
    m_store = Store::Coins;
    m_onFinished = std::move(onFinished);
    ShowTabs(false, false, false);
}

void ShopPopUpGUI::OnCreated() {
    ShopGUI::OnCreated();
    Find<engine::Button>("Panel_ShopPopup/Button_Close")->Tapped.Add(this, &ShopPopUpGUI::ClosePopUp);
}

void ShopPopUpGUI::OnStart() {
    if (m_store == Store::Drinks) SetDrinksTabSelected();
    if (m_store == Store::Resources) {
        SetBootsFilter();
        SetResourcesTabSelected();
    }
    if (m_store == Store::Coins) {
        SetCoinsTabSelected();
        CenterOnCoins();
    }
}

void ShopPopUpGUI::ClosePopUp() {
    const Action onFinished = std::move(m_onFinished);
    Object().Destroy();
    // Questions and notices of this shop go with it.
    if (OvPopUpMNG& popups = OvPopUpMNG::Required(); popups.IsActivePopUp()) popups.DismissAndClear();
    if (onFinished) onFinished();
}

}  // namespace kickvane
