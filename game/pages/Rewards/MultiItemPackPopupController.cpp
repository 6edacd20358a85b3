#include "game/pages/Rewards/MultiItemPackPopupController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/pages/Rewards/OfferSlots.h"

namespace kickvane {

ENGINE_COMPONENT(MultiItemPackPopupController);

using engine::Label;

void MultiItemPackPopupController::Init(const OffersMNG::PackRef& pack) {
    m_pack = pack;
    const auto* online = OffersMNG::Required().OnlinePackObject.get();
    ShowFrame("Panel_Multi_Item", "Container_Header", online ? online->Title : pack->LocalizedName());
    Panel().Find<Label>("Base_Comment/Label_Comment")->SetText(online ? online->Description : "");
    Panel().Find<OfferSlots>("Items")->Show(pack->Content);
    ShowPrices("Container_Prices/Label_Price_After", "Container_Prices/Label_Price_Before");
    Panel().Find<engine::Button>("Button_Buy")->SetInteractive(!OffersMNG::Required().IsSoldOut(*pack));
    CountDown("Container_LimitedOffer/Label_Time", pack->ExpirationDate);
}

}  // namespace kickvane
