#include "engine/ui/Label.h"
#include "game/pages/Rewards/OfferPackPopUpController.h"

namespace kickvane {

using engine::Label;

// The pack for new players: boots, coins and gems.
class StarterPackPopupController : public OfferPackPopUpController {
public:
    void Init(const OffersMNG::PackRef& pack) override {
        m_pack = pack;
        ShowFrame("Panel_StarterPack", "Container_Base", pack->LocalizedName());
        const engine::SceneObject& contents = *Panel().Child("Container_Costume_Pack");
        for (const PackContent& content : pack->Content) {
            const Gift gift = content.AsGift();
            if (gift.kind == Gift::Kind::Coins)
                contents.Find<Label>("Container_Coins/Label_Coins")->SetNumber(gift.amount);
            if (gift.kind == Gift::Kind::Gems)
                contents.Find<Label>("Container_Gems/Label_Gems")->SetNumber(gift.amount);
            if (gift.kind == Gift::Kind::Item) ShowBoots(*contents.Child("Boots"), "Label_Info", gift.name);
        }
        ShowPrices("Container_Prices/Label_Price_After", "Container_Prices/Label_Price_Before");
        CountDown("Container_LimitedOffer/Label_Time", pack->ExpirationDate);
    }
};

ENGINE_COMPONENT(StarterPackPopupController);

}  // namespace kickvane
