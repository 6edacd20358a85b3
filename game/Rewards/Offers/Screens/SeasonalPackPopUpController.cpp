/*
 * Fills the seasonal popups with the pack's coins and gems, a pair of epic boots chosen by the
 * player's level, the prices and the countdown. Christmas and Halloween share this Init; Christmas
 * also sends money flying from the coins container before the common purchase handling runs.
 */
#include "game/Rewards/Offers/Screens/SeasonalPackPopUpController.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "game/Career/PlayerMNG.h"
#include "game/Rewards/Offers/Screens/OfferSlots.h"

namespace kickvane {

ENGINE_COMPONENT(ChristmasPackPopUpController);
ENGINE_COMPONENT(HalloweenPackPopUpController);

using engine::Label;

void SeasonalPackPopUpController::Init(const OffersMNG::PackRef& pack) {
    m_pack = pack;
    ShowFrame("Panel_StarterPack", "Container_Base", pack->LocalizedName());
    for (const auto& [type, value] : pack->Content) {
        // Other content types are passed over, and a pack without coins or gems leaves that label
        // as the template has it.
        if (type == "COINS") Panel().Find<Label>("Container_Coins_Pack/Label_Num")->SetNumber(engine::ToInt(value));
        if (type == "GEMS") Panel().Find<Label>("Container_Gems_Pack/Label_Num")->SetNumber(engine::ToInt(value));
    }
    // The boot ids start at level 2 here: a level 1 player gets Boots_Epic_02_L2, a level 7 player
    // Boots_Epic_02_L7.
    const int level = std::max(2, PlayerMNG::Required().Level());
    FillBootsContainerInfo(engine::format("Boots_Epic_02_L{}", level), level);
    ShowPrices("Button_Buy/Label_Price", "Button_Buy/Label_Price_Old");
    CountDown("Container_LimitedOffer/Label_Time", pack->ExpirationDate, OfferTime::Clock);
}

void SeasonalPackPopUpController::FillBootsContainerInfo(const std::string& bootsId, int level) const {
    engine::SceneObject& container = *Panel().Child("Container_Boots_Pack");
    // The container is hidden when ShowBoots reports false for the id.
    container.SetActive(ShowBoots(container, "Label_Title", bootsId));
    container.Find<Label>("Label_BootsLevel")->SetNumber(level);
}

void ChristmasPackPopUpController::OnIAPProcessSuccess(const std::string& id) {
    OfferSlots::FlyMoney(m_pack->Content, 20, Panel().Child("Container_Coins_Pack")->Position());
    SeasonalPackPopUpController::OnIAPProcessSuccess(id);
}

}  // namespace kickvane
