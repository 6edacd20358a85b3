/*
 * Looks up the rarity and icon of a booster type in one fixed table, and turns types into names
 * and back through the engine's enum names.
 */
#include "game/Shop/Boosters.h"

#include <array>

namespace kickvane {

namespace {
struct Kind {
    Boosters::Rarity rarity;
    const char* sprite;
};
// Rows are found by the number of the type, so their order must follow the enum. A row too many
// doesn't compile, but a missing one leaves a null sprite, from which no string may be made.
constexpr std::array<Kind, Boosters::TypeCount> Kinds{{
    {Boosters::Rarity::Common, "Icon_Tactic_Attack"},
    {Boosters::Rarity::Rare, "Icon_Tactic_Attack_02"},
    {Boosters::Rarity::Epic, "Icon_Tactic_Attack_03"},
    {Boosters::Rarity::Common, "Icon_Tactic_Defense"},
    {Boosters::Rarity::Rare, "Icon_Tactic_Defense_02"},
    {Boosters::Rarity::Epic, "Icon_Tactic_Defense_03"},
    {Boosters::Rarity::Common, "Icon_Tactic_Assist"},
    {Boosters::Rarity::Common, "Icon_Tactic_Corner"},
    {Boosters::Rarity::Rare, "Icon_Tactic_Goal"},
    {Boosters::Rarity::Epic, "Icon_Tactic_Penalty"},
    {Boosters::Rarity::Common, "Icon_Tactic_Focus"},
    {Boosters::Rarity::Rare, "Icon_Tactic_Concentration"},
    {Boosters::Rarity::Common, ""},
}};
// A number outside the table, also a negative one since it wraps to a huge index, gets the last
// row: common, without an icon.
const Kind& KindOf(Boosters::Type type) {
    const auto place = static_cast<std::size_t>(type);
    return place < Kinds.size() ? Kinds[place] : Kinds.back();
}
}  // namespace

std::string Boosters::GetBoosterSpriteName(Type type) { return KindOf(type).sprite; }
Boosters::Rarity Boosters::GetBoosterRarity(Type type) { return KindOf(type).rarity; }
std::string Boosters::NameOf(Type type) { return std::string(engine::EnumName(type)); }

std::optional<Boosters::Type> Boosters::FromName(const std::string& name) { return engine::EnumNamed<Type>(name); }

}  // namespace kickvane
