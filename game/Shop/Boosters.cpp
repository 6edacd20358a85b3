#include "game/Shop/Boosters.h"

#include <array>

namespace kickvane {

namespace {
struct Kind {
    const char* name;
    Boosters::Rarity rarity;
    const char* sprite;
};
constexpr std::array<Kind, Boosters::TypeCount> Kinds{{
    {"UpliftI", Boosters::Rarity::Common, "Icon_Tactic_Attack"},
    {"UpliftII", Boosters::Rarity::Rare, "Icon_Tactic_Attack_02"},
    {"UpliftIII", Boosters::Rarity::Epic, "Icon_Tactic_Attack_03"},
    {"SolidDefenseI", Boosters::Rarity::Common, "Icon_Tactic_Defense"},
    {"SolidDefenseII", Boosters::Rarity::Rare, "Icon_Tactic_Defense_02"},
    {"SolidDefenseIII", Boosters::Rarity::Epic, "Icon_Tactic_Defense_03"},
    {"AssistChance", Boosters::Rarity::Common, "Icon_Tactic_Assist"},
    {"Corner", Boosters::Rarity::Common, "Icon_Tactic_Corner"},
    {"GoalChance", Boosters::Rarity::Rare, "Icon_Tactic_Goal"},
    {"PenaltyChance", Boosters::Rarity::Epic, "Icon_Tactic_Penalty"},
    {"Focus", Boosters::Rarity::Common, "Icon_Tactic_Focus"},
    {"TimeWarp", Boosters::Rarity::Rare, "Icon_Tactic_Concentration"},
    {"Empty", Boosters::Rarity::Common, ""},
}};
const Kind& KindOf(Boosters::Type type) {
    const auto place = static_cast<std::size_t>(type);
    return place < Kinds.size() ? Kinds[place] : Kinds.back();
}
}  // namespace

std::string Boosters::GetBoosterSpriteName(Type type) { return KindOf(type).sprite; }
Boosters::Rarity Boosters::GetBoosterRarity(Type type) { return KindOf(type).rarity; }
const char* Boosters::NameOf(Type type) { return KindOf(type).name; }

std::optional<Boosters::Type> Boosters::FromName(const std::string& name) {
    for (std::size_t i = 0; i < Kinds.size(); ++i)
        if (name == Kinds[i].name) return static_cast<Type>(i);
    return std::nullopt;
}

}  // namespace kickvane
