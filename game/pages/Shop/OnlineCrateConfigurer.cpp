#include "game/pages/Shop/OnlineCrateConfigurer.h"

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Rewards/CratesMNG.h"
#include "game/widgets/Parts/OfferTime.h"
#include "game/widgets/Parts/PriceText.h"

namespace kickvane {

ENGINE_COMPONENT(OnlineCrateConfigurer);

void OnlineCrateConfigurer::SetConfig(const OnlineCrateInfo& crate) {
    m_Crate = Crate(Crate::Type::ONLINE, crate.Price);
    Find<engine::Label>("Button_Offer/Label_Offer_Gacha")->SetText(crate.Title);
    ShowPrice(*Find<engine::Label>("Button_Offer/Container_Price/Price"), crate.Price);
    Find<engine::Button>("Button_Offer")
        ->Tapped.AddOnce(static_cast<ShopCrateConfigurer*>(this), &ShopCrateConfigurer::ShowCrateContent);
    m_timer.Stop();
    m_timer = Run(OfferTime::CountDown(
        *Find<engine::Label>("Container_LimitedOffer/Label_Time"), crate.EndDate, [this] { Object().SetActive(false); },
        TimeText));
}

std::string OnlineCrateConfigurer::TimeText(engine::TimeSpan left) {
    const auto hours = static_cast<int>(left.TotalSeconds() / 3600);
    if (hours <= 72) return OfferTime::Text(left);
    return engine::format("{}{} {}{}", hours / 24, engine::Localized("K_Days"), hours % 24, engine::Localized("K_H"));
}

}  // namespace kickvane
