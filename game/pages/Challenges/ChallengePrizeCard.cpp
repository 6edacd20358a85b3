#include "game/pages/Challenges/ChallengePrizeCard.h"

#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Challenges/PrizeFacts.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Challenges/EventLook.h"
#include "game/widgets/Parts/GiftLook.h"

namespace kickvane {

ENGINE_COMPONENT(ChallengePrizeCard);

using engine::Label;
using engine::Sprite;

void ChallengePrizeCard::ShowPrize(const ChallengeData& event, ChallengeRewardType type, const std::string& name) {
    using enum ChallengeRewardType;
    if (type == WORLDCUPTSHIRT && name == "custom") return ShowLook(EventLook::Shirt(event));
    const std::string item = type == BOOTS ? ChallengeMNG::GetRealNameBoots(name) : name;
    ShowLook(GiftLook::Offered(Gift::Of(engine::format("{},{}", ChallengeData::GetTypeInString(type), item))));
    if (type == GEMS)
        Find<Sprite>("Container_Item/Plate")->SetPaint(engine::Theme::GetPaint("dark"));  // not blue on blue
    const auto tactic = type == TACTICBOOSTER ? Boosters::FromName(name) : std::nullopt;
    if (!tactic) return;
    Child("Container_Item/Base_Quantity")->SetActive(true);
    Find<Label>("Container_Item/Label_Quantity")->SetNumber(BoostersMNG::Required().GetBoosterAmount(*tactic));
}

void ChallengePrizeCard::ShowLook(const GiftLook& look) {
    Find<Sprite>("Container_Item/Plate")->SetPaint(engine::Theme::GetPaint(look.paint));
    Find<Sprite>("Container_Item/Item")->SetSprite(look.sprite.empty() ? "1f381" : look.sprite);
    Find<Label>("Label_Item")->SetText(look.name);
    Child("Base_Type")->SetActive(!look.tag.empty());
    Find<Sprite>("Base_Type")->SetPaint(engine::Theme::GetPaint(look.paint));
    Find<Label>("Base_Type/Label_Type")->SetText(look.tag);
    for (int star = 1; star <= 3; ++star) Child("Stars/Star_0" + std::to_string(star))->SetActive(star <= look.stars);
    Child("Stars")->SetActive(look.stars > 0);
}

void ChallengePrizeCard::ShowFacts(const ChallengeData& event) {
    ShowLook(EventLook::Prize(event));
    const PrizeFacts shown = PrizeFacts::Of(event);
    Find<Label>("Calendar/Label")->SetNumber(shown.matches);
    const auto rows = Child("Facts")->Children();
    for (std::size_t i = 0; i < rows.size(); ++i) {
        engine::SceneObject& row = *rows[i];
        row.SetActive(i < shown.facts.size());
        if (i >= shown.facts.size()) continue;
        const PrizeFacts::Fact& fact = shown.facts[i];
        row.Find<Sprite>("Icon")->SetSprite(fact.icon);
        row.Find<Label>("Label")->SetKey(fact.key);
        row.Find<Label>("Label_Num")->SetText(fact.value);
        row.Child("Bar")->SetActive(fact.share >= 0);
        if (fact.share >= 0) row.Find<engine::ProgressBar>("Bar")->SetValue(fact.share);
    }
}

}  // namespace kickvane
