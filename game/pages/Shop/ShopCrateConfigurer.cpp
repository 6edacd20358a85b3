#include "game/pages/Shop/ShopCrateConfigurer.h"

#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Rewards/CrateDropTablesLoader.h"
#include "game/career/Rewards/CratesMNG.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Shop/PopupInfoCrate.h"
#include "game/pages/Shop/ShopBaseGUI.h"
#include "game/widgets/Parts/PriceText.h"
#include "game/widgets/Parts/RewardChest.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ShopCrateConfigurer);

using engine::Localized;

namespace {

int PriceOf(Crate::Type type) {
    switch (type) {
        case Crate::Type::BIG:
            return ShopCrateConfigurer::CRATE_BIG_COST;
        case Crate::Type::ELITE:
            return ShopCrateConfigurer::CRATE_ELITE_COST;
        case Crate::Type::CHAMPION:
            return ShopCrateConfigurer::CRATE_CHAMPION_COST;
        case Crate::Type::ONLINE:
            break;
    }
    return CratesMNG::Required().OnlineCrate.Price;
}

}  // namespace

std::string ShopCrateConfigurer::NameOf(Crate::Type type) {
    switch (type) {
        case Crate::Type::BIG:
            return Localized("K_Box_Big_Name");
        case Crate::Type::ELITE:
            return Localized("K_Box_Super_Name");
        case Crate::Type::CHAMPION:
            return Localized("K_Box_Magic_Name");
        case Crate::Type::ONLINE:
            break;
    }
    return CratesMNG::Required().OnlineCrate.Title;
}

void ShopCrateConfigurer::SetConfig(ShopBaseGUI* shop, Crate::Type type, bool connected) {
    m_shopGUI = shop;
    m_Crate = Crate(type, PriceOf(type));
    const engine::SceneObject& card = *Child("Button_Gacha");
    card.Find<RewardChest>("Icon_Gacha_Box")->SetLook(RewardChest::LookOf(type));
    card.Find<engine::Label>("Label_Gacha_Name")->SetText(NameOf(type));
    kickvane::ShowPrice(*card.Find<engine::Label>("Container_Price/Price"), m_Crate.Price);
    Refresh(connected);
    CratesMNG::Required().OnConnectionChanged.AddOnce(this, &ShopCrateConfigurer::Refresh);
}

void ShopCrateConfigurer::Refresh(bool connected) {
    Child("Button_Gacha/Item_Off")->SetActive(!connected);
    for (const char* button : {"Button_Gacha", "Button_Gacha/Container_Price"}) {
        auto& tapped = Find<engine::Button>(button)->Tapped;
        tapped.Clear();
        if (connected) tapped.Add(this, &ShopCrateConfigurer::ShowCrateContent);
    }
    if (!connected && m_shopGUI) m_shopGUI->OnNoInternetConnection();
}

void ShopCrateConfigurer::ShowCrateContent() {
    engine::SceneObject* page = MenuScene::Required().Child("UI Root");
    if (page->ChildOptional("Popup_Info_Gacha")) return;
    CrateDropTablesLoader::FillCrateContent(m_Crate, true);
    if (m_Crate.CrateContent().IsEmpty()) {
        engine::LogError("[ShopCrateConfigurer] 宝箱掉落表未加载，无法展示 {}", m_Crate.GetIdItemCrate());
        OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_IAPFailed"), true);
        return;
    }
    if (engine::SceneObject* popup = engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/Popup_Info_Gacha", page))
        popup->Require<PopupInfoCrate>().SetCrateInfo(m_Crate);
}

}  // namespace kickvane
