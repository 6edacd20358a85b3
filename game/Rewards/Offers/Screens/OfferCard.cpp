/*
 * Turns one entry of a pack into a card with picture, title, type and either a list of facts or an
 * info line. Show splits the entry into kind and name or amount, takes the look from GiftLook and
 * the facts from FactsOf, which asks the shop's item for its numbers. The info line appears only
 * when there are no facts.
 */
#include "game/Rewards/Offers/Screens/OfferCard.h"

#include <cmath>

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "game/Rewards/Opening/GiftLook.h"
#include "game/Shop/ComprableItemLuxury.h"
#include "game/Shop/ComprableItemPersonalAgent.h"
#include "game/Shop/ComprableItemPersonalTrainer.h"
#include "game/Shop/ComprableItemWearable.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

ENGINE_COMPONENT(OfferCard);

using engine::format;
using engine::Label;
using engine::Localized;

namespace {

// Of what has no numbers of its own.
const char* InfoKey(const std::string& kind) {
    if (kind == "Coins") return "K_Shop_Coins_Offer_Info";
    if (kind == "Energy24") return "K_Offer_Info_Energy";
    if (kind == "Appearance") return "K_Offer_Info_Look";
    return kind == "Boosterxp" ? "K_XPBoostsInfo" : "K_Offer_Info_Tactic";
}

}  // namespace

std::vector<OfferCard::Fact> OfferCard::FactsOf(const std::string& name) {
    const Comprable* thing = ShopMNG::Required().FindComprable(name);
    // A name the shop doesn't know gives a null pointer; both casts then fail and the list stays
    // empty, which makes Show fall back to the info line.
    std::vector<Fact> facts;
    if (const auto* good = dynamic_cast<const ComprableItemLuxury*>(thing)) {
        facts.push_back({"1f451", format("+{}", good->Luxury())});
        for (const auto& [sprite, bonus] :
             {std::pair("Icon_Social_Fans", good->FansBonus()), std::pair("Icon_Social_Team", good->TeamBonus()),
              std::pair("Icon_Social_Coach", good->CoachBonus())})
            if (bonus > 0) facts.push_back({sprite, format("+{}%", bonus)});
    }
    if (const auto* drink = dynamic_cast<const ComprableDrink*>(thing); drink && !drink->IsXPBooster()) {
        const auto points = [&](const char* key) {
            // The points depend on the name alone: a drink called "Lightning" with Skill set reads
            // "+3" before the skill word, another drink "+1".
            return format("+{} {}", name == "Lightning" ? 3 : 1, Localized(key));
        };
        facts.push_back({"26a1", format("{}% {}", drink->Energy(), Localized("K_Energy"))});
        if (drink->Skill()) facts.push_back({"Icon_Skill_Power", points("K_Skill")});
        if (drink->RelationShip()) facts.push_back({"Icon_Social_Team", points("K_Relationship")});
    }
    return facts;
}

bool OfferCard::Show(const PackContent& content) {
    const std::string entry = content.RewardEntry();
    if (entry.empty()) return false;
    // The first part is the kind, the second a name or an amount, so an entry needs both.
    // "Coins,500" gives "Coins" and "500", and the title then has 500 in place of $value.
    const auto parts = engine::Split(entry, ',');
    const GiftLook look = GiftLook::Of(parts[0], parts[1]);
    // Both early returns come before the first change to the card, so a false result leaves it as
    // it was.
    if (look.sprite.empty()) return false;

    engine::Paint paint;
    ReadField(look.paint, paint);
    Find<engine::Sprite>("Plate")->SetPaint(paint);
    Find<engine::Sprite>("Item")->SetSprite(look.sprite);
    const auto withAmount = [&](const char* key) {
        return engine::ReplaceAll(Localized(key), "$value", engine::LocalizedNumber(engine::ToInt(parts[1])));
    };
    Find<Label>("Label_Title")
        ->SetText(parts[0] == "Coins"      ? withAmount("K_Shop_Coins_Offer")
                  : parts[0] == "Energy24" ? format("{} · {}", Localized("K_Energy_24"), look.name)
                                           : look.name);
    // A negative rarity means there is no type to show, so the strip is hidden.
    Child("Base_Type")->SetActive(look.rarity >= 0);
    Find<engine::Sprite>("Base_Type")->SetPaint(paint);
    Find<Label>("Base_Type/Label_Type")->SetText(look.tag);

    const std::vector<Fact> facts = FactsOf(parts[1]);
    const auto rows = Child("Facts")->Children();
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // The template's rows set the limit. With four rows and two facts the last two rows are
        // hidden; with five facts the fifth is dropped.
        rows[i]->SetActive(i < facts.size());
        if (i >= facts.size()) continue;
        rows[i]->Find<engine::Sprite>("Icon")->SetSprite(facts[i].sprite);
        rows[i]->Find<Label>("Label")->SetText(facts[i].text);
    }
    auto* info = Find<Label>("Label_Info");
    info->Object().SetActive(facts.empty());
    info->SetText(withAmount(InfoKey(parts[0])));
    return true;
}

}  // namespace kickvane
