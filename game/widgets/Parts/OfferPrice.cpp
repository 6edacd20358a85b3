#include "game/widgets/Parts/OfferPrice.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/PriceTextFormatter.h"
#include "game/widgets/Parts/PriceText.h"

namespace kickvane {

std::string OfferPrice::Of(const OfferPack& pack) {
    if (pack.OnlineId.empty()) return pack.LocalizedPrice;
    const std::string* price = OffersMNG::Required().OnlinePacksPrice.Find(pack.Id);
    return price ? *price : PriceTextFormatter::NoPrice;
}

void OfferPrice::Show(engine::Label& now, const std::string& price) {
    now.SetText(PriceTextFormatter::ToPlatformDisplayPrice(price));
    PutIconBefore(now);
    WarnOfPrice(now, engine::ToInt(price));
}

void OfferPrice::ShowOld(engine::Label& old, const std::string& price, const std::string& percent) {
    constexpr float Overhang = 28;
    const std::string text = PriceTextFormatter::ToPlatformDisplayDerivedOldPrice(price, percent);
    old.SetText(text);
    engine::SceneObject& strike = *old.Child("Strike");
    strike.SetActive(text != PriceTextFormatter::NoPrice);
    strike.Require<engine::Widget>().SetWidth(std::min(old.TextSize().x, old.Width()) + Overhang);
}

}  // namespace kickvane
