#include <algorithm>

#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Rewards/OfferPackPopUpController.h"

namespace kickvane {

using engine::Label;

// A pack of the season: coins, gems and the epic boots of the player's level.
class SeasonalPackPopUpController : public OfferPackPopUpController {
public:
    void Init(const OffersMNG::PackRef& pack) override {
        m_pack = pack;
        ShowFrame("Panel_StarterPack", "Container_Base", pack->LocalizedName());
        for (const PackContent& content : pack->Content) {
            const Gift gift = content.AsGift();
            if (gift.kind == Gift::Kind::Coins)
                Panel().Find<Label>("Container_Coins_Pack/Label_Num")->SetNumber(gift.amount);
            if (gift.kind == Gift::Kind::Gems)
                Panel().Find<Label>("Container_Gems_Pack/Label_Num")->SetNumber(gift.amount);
            if (gift.kind == Gift::Kind::Item) FillBootsContainerInfo(gift.name);
        }
        ShowPrices("Button_Buy/Label_Price", "Button_Buy/Label_Price_Old");
        CountDown("Container_LimitedOffer/Label_Time", pack->ExpirationDate, OfferTime::Clock);
    }

private:
    void FillBootsContainerInfo(const std::string& bootsId) const {
        engine::SceneObject& container = *Panel().Child("Container_Boots_Pack");
        container.SetActive(ShowBoots(container, "Label_Title", bootsId));
        container.Find<Label>("Label_BootsLevel")->SetNumber(std::max(2, PlayerMNG::Required().Level()));
    }
};

class ChristmasPackPopUpController : public SeasonalPackPopUpController {};
class HalloweenPackPopUpController : public SeasonalPackPopUpController {};

ENGINE_COMPONENT(ChristmasPackPopUpController);
ENGINE_COMPONENT(HalloweenPackPopUpController);

}  // namespace kickvane
