#include "game/pages/Rewards/OfferCard.h"

#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Shop/ComprableDrink.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/widgets/Parts/GiftLook.h"

namespace kickvane {

ENGINE_COMPONENT(OfferCard);

using engine::format;
using engine::Label;
using engine::Localized;

namespace {

std::string WithAmount(const char* key, int amount) { return Localized(key, engine::LocalizedNumber(amount)); }

// No pack holds such a can yet.
std::string DrinkInfo(const ComprableDrink& drink) {
    const int points = drink.Name() == "Lightning" ? 3 : 1;
    std::string text = format("{} {}", engine::LocalizedPercent(drink.Energy()), Localized("K_Energy"));
    if (drink.Skill()) text += format("\n+{} {}", points, Localized("K_Skill"));
    if (drink.RelationShip()) text += format("\n+{} {}", points, Localized("K_Relationship"));
    return text;
}

std::string InfoOf(const Gift& gift) {
    using enum Gift::Kind;
    const Comprable* thing = gift.Thing();
    const auto* drink = dynamic_cast<const ComprableDrink*>(thing);
    if (drink) return drink->IsXPBooster() ? Localized("K_XPBoostsInfo") : DrinkInfo(*drink);
    if (const auto* good = dynamic_cast<const ComprableItemLuxury*>(thing))
        return gift.wasHis ? Localized("K_Offer_Info_Owned") : good->Description();
    if (gift.kind == Coins) return WithAmount("K_Shop_Coins_Offer_Info", gift.amount);
    if (gift.kind == Appearance) return Localized(gift.wasHis ? "K_Offer_Info_LookOwned" : "K_Offer_Info_Look");
    return Localized(gift.kind == Energy24 ? "K_Offer_Info_Energy" : "K_Offer_Info_Tactic");
}

}  // namespace

bool OfferCard::Show(const PackContent& content) {
    const Gift gift = CrateLocalRewardFlow::Exchanged(content.AsGift()).front();
    const GiftLook look = GiftLook::Of(gift);
    if (look.sprite.empty()) return false;

    engine::Paint paint;
    ReadField(look.paint, paint);
    Find<engine::Sprite>("Plate")->SetPaint(paint);
    Find<engine::Sprite>("Item")->SetSprite(look.sprite);
    Find<Label>("Label_Title")
        ->SetText(gift.kind == Gift::Kind::Coins ? WithAmount("K_Shop_Coins_Offer", gift.amount) : look.name);
    Child("Base_Type")->SetActive(look.rarity >= 0);
    Find<engine::Sprite>("Base_Type")->SetPaint(paint);
    Find<Label>("Base_Type/Label_Type")->SetText(look.tag);

    Find<Label>("Label_Info")->SetText(InfoOf(gift));
    const auto* good = dynamic_cast<const ComprableItemLuxury*>(gift.Thing());
    Child("Facts")->SetActive(good != nullptr);
    if (good) ShowBonuses(*good);
    return true;
}

// In a row below the description.
void OfferCard::ShowBonuses(const ComprableItemLuxury& good) const {
    constexpr float RowHeight = 64;
    std::vector<std::pair<const char*, std::string>> facts{{"1f451", format("+{}", good.Luxury())}};
    for (const auto& [sprite, bonus] :
         {std::pair("Icon_Social_Fans", good.FansBonus()), std::pair("Icon_Social_Team", good.TeamBonus()),
          std::pair("Icon_Social_Coach", good.CoachBonus())})
        if (bonus > 0) facts.emplace_back(sprite, format("+{}", ComprableItemLuxury::SocialPoints(bonus)));
    const auto chips = Child("Facts")->Children();
    for (std::size_t i = 0; i < chips.size(); ++i) {
        chips[i]->SetActive(i < facts.size());
        if (i >= facts.size()) continue;
        chips[i]->Find<engine::Sprite>("Icon")->SetSprite(facts[i].first);
        chips[i]->Find<Label>("Label")->SetText(facts[i].second);
    }
    auto* info = Find<Label>("Label_Info");
    info->SetHeight(info->Height() - RowHeight);
}

}  // namespace kickvane
