/*
 * Fills the popup for a single pack and starts its countdown. Title and description come from the
 * online pack object when OffersMNG holds one; discount, contents and end date come from the pack
 * passed to Init.
 */
#include "game/Rewards/Offers/MultiItemPackPopupController.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "game/Rewards/Offers/OfferSlots.h"

namespace kickvane {

ENGINE_COMPONENT(MultiItemPackPopupController);

using engine::Label;

void MultiItemPackPopupController::Init(const OffersMNG::PackRef& pack) {
    m_pack = pack;
    ShowFrame("Panel_Multi_Item");
    // Without an online object the title falls back to the pack's localized name and the comment
    // is blanked.
    const auto* online = OffersMNG::Instance()->OnlinePackObject.get();
    Panel().Find<Label>("Container_Header/Label_Title")->SetText(online ? online->Title : pack->LocalizedName());
    Panel().Find<Label>("Base_Comment/Label_Comment")->SetText(online ? online->Description : "");
    Panel().Find<Label>("Container_Offer/Sprite_Circle/Label_Save")->SetText(engine::format("-{}%", pack->Percent));
    Panel().Find<OfferSlots>("Items")->Show(pack->Content);
    ShowPrices("Container_Prices/Label_Price_After", "Container_Prices/Label_Price_Before");
    BindButtons("Button_Buy", "Container_Header/Button_Close");
    CountDown("Container_LimitedOffer/Label_Time", pack->ExpirationDate);
}

}  // namespace kickvane
