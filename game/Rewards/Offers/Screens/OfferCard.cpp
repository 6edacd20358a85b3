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
    if (const auto* boots = dynamic_cast<const ComprableItemWearable*>(thing)) {
        const auto points = [](int bonus) {
            return format("+{}", std::lround(ComprableItemWearable::SkillPoints(bonus)));
        };
        return {{"Icon_Skill_Power", points(boots->Power())},
                {"Icon_Skill_Technique", points(boots->Technique())},
                {"Icon_Skill_FreeKicks", points(boots->Freekicks())},
                {"Icon_Skill_Vision", points(boots->Vision())}};
    }
    const auto per = [](int bonus, const char* what) { return format("+{} {}", bonus, engine::Localized(what)); };
    if (const auto* agent = dynamic_cast<const ComprableItemPersonalAgent*>(thing))
        return {{"1f4b5", per(agent->BonusSalary(), "K_Agent_PerMatch")},
                {"26bd", per(agent->BonusGoals(), "K_Agent_PerGoal")},
                {"1fa84", per(agent->BonusAssists(), "K_Agent_PerAssist")},
                {"1f454", per(agent->BonusSponsors(), "K_Agent_PerSponsor")}};
    if (const auto* trainer = dynamic_cast<const ComprableItemPersonalTrainer*>(thing))
        return {{"26a1", format("+{} {}", trainer->EnergyRecovery(), engine::Localized("K_Agent_PerMatch"))},
                {"1f3cb-1f3fd-200d-2642-fe0f",
                 format("{} +{}", engine::Localized("K_Offer_Drills"), trainer->ExtraTrainings())}};
    std::vector<Fact> facts;
    if (const auto* good = dynamic_cast<const ComprableItemLuxury*>(thing)) {
        facts.push_back({"1f451", format("+{}", good->Luxury())});
        for (const auto& [sprite, bonus] :
             {std::pair("Icon_Social_Fans", good->FansBonus()), std::pair("Icon_Social_Team", good->TeamBonus()),
              std::pair("Icon_Social_Coach", good->CoachBonus())})
            if (bonus > 0) facts.push_back({sprite, format("+{}%", bonus)});
    }
    return facts;
}

bool OfferCard::Show(const PackContent& content) {
    const std::string entry = content.RewardEntry();
    if (entry.empty()) return false;
    const auto parts = engine::Split(entry, ',');
    const GiftLook look = GiftLook::Of(parts[0], parts[1]);
    if (look.sprite.empty()) return false;

    engine::Paint paint;
    ReadField(look.paint, paint);
    Find<engine::Sprite>("Plate")->SetPaint(paint);
    Find<engine::Sprite>("Item")->SetSprite(look.sprite);
    const auto withAmount = [&](const char* key) {
        return engine::ReplaceAll(engine::Localized(key), "$value", engine::LocalizedNumber(engine::ToInt(parts[1])));
    };
    Find<Label>("Label_Title")->SetText(parts[0] == "Coins" ? withAmount("K_Shop_Coins_Offer") : look.name);
    const bool isRare = !look.tag.empty() && content.ItemType != "ENERGYBUFF";
    Child("Base_Type")->SetActive(isRare);
    Find<engine::Sprite>("Base_Type")->SetPaint(paint);
    Find<Label>("Base_Type/Label_Type")->SetText(look.tag);
    Child("Stars")->SetActive(look.stars > 0);
    for (int star = 1; star <= 3; ++star) Child(format("Stars/Star_0{}", star))->SetActive(look.stars >= star);

    const std::vector<Fact> facts = FactsOf(parts[1]);
    const auto rows = Child("Facts")->Children();
    for (std::size_t i = 0; i < rows.size(); ++i) {
        rows[i]->SetActive(i < facts.size());
        if (i >= facts.size()) continue;
        rows[i]->Find<engine::Sprite>("Icon")->SetSprite(facts[i].sprite);
        rows[i]->Find<Label>("Label")->SetText(facts[i].text);
    }
    auto* info = Find<Label>("Label_Info");
    info->Object().SetActive(facts.empty());
    info->SetText(withAmount(InfoKey(parts[0])));
    ShowUses(content);
    return true;
}

void OfferCard::ShowUses(const PackContent& content) const {
    const auto* boots = dynamic_cast<const ComprableItemWearable*>(
        ShopMNG::Required().FindComprable(engine::Split(content.RewardEntry(), ',')[1]));
    const bool isHelper = content.ItemType == "TRAINER" || content.ItemType == "AGENT";
    Child("Calendar_Num")->SetActive(boots || isHelper);
    Find<Label>("Calendar_Num/Label")->SetNumber(boots ? boots->DurMax() : PackContent::HelperMatches);
}

}  // namespace kickvane
