#include <algorithm>
#include <cmath>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/ui/Localization.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/pages/Profile/AppearancePageGUI.h"
#include "game/pages/Profile/AvatarStage.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

// One button buys the chosen thing, or puts on what he owns.
namespace kickvane {

using engine::Localized;

void AppearancePageGUI::OnClickBuyEquip() {
    if (!m_buttonLock.Take()) return;
    const AppearanceShopItem* item = Selected();
    if (item && item->State == ItemState::Bought) WearSelected();
    if (item && item->State == ItemState::Unlocked) Buy(*item);
}

void AppearancePageGUI::WearSelected() {
    SoundMNG::Required().SoundSelect2();
    AppearanceShopItem& item = *Selected();
    PlayerMNG& player = PlayerMNG::Required();
    if (item.Type == AppearanceElement::Number) {
        const int number = engine::ToInt(item.ItemName);
        player.SetTShirtNumber(number);
        player.GetUserProfileData().Number = number;
        ProfileManager::Required().UpdateSelectedProfile();
    } else {
        Avatar3DMNG::Required().ChangeUser(Avatar(), item.Type, item.ItemName);
    }
    m_items.Equip(item);
    UpdateEquipedButtonStates();
    SetAppearanceInfo(item);
}

void AppearancePageGUI::Buy(const AppearanceShopItem& item) {
    PlayerMNG& player = PlayerMNG::Required();
    if ((item.NeedGems ? player.Gems() : player.Coins()) >= item.Price) {
        const engine::Files::Together together;
        if (item.NeedGems)
            player.AddGems(-item.Price);
        else
            player.AddCoins(-item.Price);
        return ItemBought();
    }
    item.NeedGems ? OvPopUpMNG::Required().ShowNotEnoughGems() : OfferGemsForMissingCoins(item);
}

void AppearancePageGUI::OfferGemsForMissingCoins(const AppearanceShopItem& item) {
    const int missing = item.Price - PlayerMNG::Required().Coins();
    const int gems = static_cast<int>(std::ceil(OvValues::GetGemRatio(missing) * static_cast<float>(missing)));
    OvPopUpMNG::Required().ShowPopUpBuyWithGems(
        Localized("K_BuyMissingCoins"), Localized("K_NotEnoughCoins"), gems,
        [self = engine::Ref<AppearancePageGUI>(this), name = item.ItemName, gems](PopUpButtons answer) {
            OvPopUpMNG::Required().DismissPopUp();
            // Only for what the question was about.
            if (self && answer == PopUpButtons::BT_OK && self->m_selected == name) self->PayWithGems(gems);
        });
}

void AppearancePageGUI::PayWithGems(int gems) {
    const AppearanceShopItem* item = Selected();
    if (!item || item->State != ItemState::Unlocked) return;
    PlayerMNG& player = PlayerMNG::Required();
    if (player.Gems() < gems) return OvPopUpMNG::Required().ShowNotEnoughGems();
    const engine::Files::Together together;
    // Coins that came in meanwhile stay his.
    player.AddCoins(std::max(0, item->Price - player.Coins()), false);
    player.AddCoins(-item->Price);
    player.AddGems(-gems);
    ItemBought();
}

void AppearancePageGUI::ItemBought() {
    SoundMNG::Required().SoundComprar();
    PlayerMNG& player = PlayerMNG::Required();
    UserProfileData& profile = player.GetUserProfileData();
    const auto keep = [&profile](const std::string& item) {
        if (!profile.HasBought(item)) profile.BoughtItems.push_back(item);
    };
    keep(m_selected);
    // The number of his first shirt was free, and stays his.
    if (m_element == AppearanceElement::Number) keep(std::to_string(player.TShirtNumber()));
    profile.UpdateBoughtItems();
    IAPHelper::Instance().OnLuxuryBought();
    WearSelected();
    Stage().Cheer();
}

}  // namespace kickvane
