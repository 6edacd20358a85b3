#include "game/career/Rewards/Crate.h"

#include <algorithm>
#include <array>

#include "engine/core/EnumTable.h"
#include "engine/core/Text.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Tactics/Boosters.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

struct CrateFacts {
    const char* id;
    int guaranteedBoosters;
};
constexpr engine::EnumTable<Crate::Type, CrateFacts> Crates{
    {{"BigCrate", 1}, {"EliteCrate", 1}, {"ChampionCrate", 1}, {"OnlineCrate", 0}}};

std::array<Crate::Content, engine::EnumNames<Crate::Type>.size()> s_content;

// What a name holds tells the kind; the first word found counts.
struct Rule {
    const char *word, *kind;
};
constexpr std::array RulesBeforeBoosters{Rule{"Gems", "Gems"},           Rule{"Coins", "Coins"},
                                         Rule{"Boots", "Item"},          Rule{"Energy24", "Energy24"},
                                         Rule{"Energy", "Energypieces"}, Rule{"BoosterXP", "Boosterxp"}};
constexpr std::array RulesAfterBoosters{
    Rule{"Agent", "Agent"},  Rule{"Train", "Trainer"}, Rule{"Lightning", "Drink"}, Rule{"EngHabRel", "Drink"},
    Rule{"EngRel", "Drink"}, Rule{"EngHab", "Drink"},  Rule{"EngMax", "Drink"}};

std::string KindBy(const auto& rules, const std::string& item) {
    for (const Rule& rule : rules)
        if (item.contains(rule.word)) return rule.kind;
    return {};
}

}  // namespace

std::string Crate::IdOf(Type type) { return Crates[type].id; }

std::optional<Crate::Type> Crate::FromIDCrateToTypeCrate(const std::string& id) {
    return engine::EnumNamed<Type>(engine::ReplaceAll(engine::ToUpperAscii(id), "CRATE", ""));
}

int Crate::GuaranteedTacticBoosters(const std::string& id) {
    const auto type = FromIDCrateToTypeCrate(id);
    return type ? Crates[*type].guaranteedBoosters : 0;
}

Crate::Content& Crate::CrateContent() const { return s_content[static_cast<std::size_t>(CrateType)]; }

std::optional<std::pair<std::string, std::string>> Crate::HighlightContent() const {
    const auto found = CrateTypeAndHighlightContents.find(CrateType);
    return found == CrateTypeAndHighlightContents.end() ? std::nullopt : std::optional(found->second);
}

void Crate::AddItemToCrateContent(const std::string& item, const std::string& kind) {
    auto& names = CrateContent()[kind];
    AddOnce(names, item);
}

void Crate::ClearAllCrateDisplayContent() {
    for (Content& content : s_content) content.Clear();
}

bool Crate::IsTacticBoosterItemName(const std::string& item) {
    return std::ranges::any_of(engine::EnumNames<Boosters::Type>, [&](auto name) { return item.contains(name); });
}

std::string Crate::GetRewardTypeKeyFromItemName(const std::string& item) {
    if (std::string kind = KindBy(RulesBeforeBoosters, item); !kind.empty()) return kind;
    if (IsTacticBoosterItemName(item)) return "Tacticbooster";
    if (std::string kind = KindBy(RulesAfterBoosters, item); !kind.empty()) return kind;
    const Comprable* found = ShopMNG::Required().FindComprable(item);
    return found && found->ItemType() == Comprable::LUXURY ? "Luxury" : "Appearance";
}

std::string Crate::GetRealGifValueFromCrateItemValue(const std::string& kind, const std::string& item) {
    if (kind == "Gems" || kind == "Coins" || kind == "Energy24") return engine::ReplaceAll(item, kind, "");
    if (kind == "Energypieces") return engine::ReplaceAll(item, "Energy", "");
    return engine::EnumNamed<Gift::Kind>(kind) ? item : std::string();
}

Gift Crate::GiftOf(const std::string& item) {
    const std::string kind = GetRewardTypeKeyFromItemName(item);
    return Gift::Of(engine::format("{},{}", kind, GetRealGifValueFromCrateItemValue(kind, item)));
}

std::string Crate::MakeRewardCode(const std::vector<std::pair<std::string, std::string>>& gifts) {
    std::string code;
    for (const auto& [kind, item] : gifts)
        code += engine::format("{}{},{}", code.empty() ? "" : ";", kind, GetRealGifValueFromCrateItemValue(kind, item));
    return code;
}

}  // namespace kickvane
