/*
 * Fills a shop card for one type of crate and opens the popup with its contents. SetConfig must
 * come first, since it stores the crate and the shop that ShowCrateContent passes on. Price and
 * name come from constants and localized texts, except for the online crate, whose values are read
 * from CratesMNG.
 */
#include "game/Rewards/Crates/ShopCrateConfigurer.h"

#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Rewards/CrateDropTablesLoader.h"
#include "game/Rewards/Crates/PopupInfoCrate.h"
#include "game/Rewards/CratesMNG.h"
#include "game/Rewards/Opening/RewardChest.h"
#include "game/Shop/Screens/PriceText.h"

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
    // Reached by the online crate, whose price isn't fixed. Without a CratesMNG it is 0.
    const auto* crates = CratesMNG::Instance();
    return crates ? crates->OnlineCrate.Price : 0;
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
    const auto* crates = CratesMNG::Instance();
    return crates ? crates->OnlineCrate.Title : "";
}

void ShopCrateConfigurer::SetConfig(ShopBaseGUI* shop, Crate::Type type) {
    m_shopGUI = shop;
    m_Crate = Crate(type, PriceOf(type));
    // The children are found by their names in the template and used without a check, so renaming
    // one there means changing it here too.
    const engine::SceneObject& card = *Child("Button_Gacha");
    card.Find<RewardChest>("Icon_Gacha_Box")->SetLook(RewardChest::LookOf(type));
    card.Find<engine::Label>("Label_Gacha_Name")->SetText(NameOf(type));
    kickvane::ShowPrice(*card.Find<engine::Label>("Container_Price/Price"), m_Crate.Price);
    // The price lies on the card as a button of its own, so both need the handler for a tap
    // anywhere to open the popup.
    for (const char* button : {"Button_Gacha", "Button_Gacha/Container_Price"})
        Find<engine::Button>(button)->Tapped.AddOnce(this, &ShopCrateConfigurer::ShowCrateContent);
}

void ShopCrateConfigurer::ShowCrateContent() {
    const auto* menu = Menu_Production_LS::Instance();
    // An open popup is found by its name under the UI root, so a second tap doesn't stack another
    // one on it.
    if (!menu || menu->ChildOptional("UI Root/Popup_Info_Gacha")) return;
    // The contents are filled at the tap, not in SetConfig. If they are still empty, the player
    // gets a short message instead of a popup with nothing in it.
    CrateDropTablesLoader::FillCrateContent(m_Crate, true);
    if (m_Crate.CrateContent().IsEmpty()) {
        engine::LogError("[ShopCrateConfigurer] 宝箱掉落表未加载，无法展示 {}", m_Crate.GetIdItemCrate());
        OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_IAPFailed"), true);
        return;
    }
    if (engine::SceneObject* popup =
            engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/Popup_Info_Gacha", menu->ChildOptional("UI Root")))
        popup->Get<PopupInfoCrate>()->SetCrateInfo(m_Crate, m_shopGUI);
}

}  // namespace kickvane
