#include "game/career/Tactics/Boosters.h"

#include "engine/core/EnumTable.h"

namespace kickvane {

namespace {
struct Kind {
    Boosters::Rarity rarity;
    Boosters::Effect effect;
    const char* sprite;
};
constexpr engine::EnumTable<Boosters::Type, Kind> Kinds{{
    {Boosters::Rarity::Common, Boosters::Effect::Uplift, "Icon_Tactic_Attack"},
    {Boosters::Rarity::Rare, Boosters::Effect::Uplift, "Icon_Tactic_Attack_02"},
    {Boosters::Rarity::Epic, Boosters::Effect::Uplift, "Icon_Tactic_Attack_03"},
    {Boosters::Rarity::Common, Boosters::Effect::Defence, "Icon_Tactic_Defense"},
    {Boosters::Rarity::Rare, Boosters::Effect::Defence, "Icon_Tactic_Defense_02"},
    {Boosters::Rarity::Epic, Boosters::Effect::Defence, "Icon_Tactic_Defense_03"},
    {Boosters::Rarity::Common, Boosters::Effect::ExtraPlay, "Icon_Tactic_Assist"},
    {Boosters::Rarity::Common, Boosters::Effect::ExtraPlay, "Icon_Tactic_Corner"},
    {Boosters::Rarity::Rare, Boosters::Effect::ExtraPlay, "Icon_Tactic_Goal"},
    {Boosters::Rarity::Epic, Boosters::Effect::ExtraPlay, "Icon_Tactic_Penalty"},
    {Boosters::Rarity::Common, Boosters::Effect::Aim, "Icon_Tactic_Focus"},
    {Boosters::Rarity::Rare, Boosters::Effect::Aim, "Icon_Tactic_Concentration"},
    {Boosters::Rarity::Common, Boosters::Effect::ExtraPlay, ""},
}};
}  // namespace

std::string Boosters::GetBoosterSpriteName(Type type) { return Kinds[type].sprite; }
Boosters::Rarity Boosters::GetBoosterRarity(Type type) { return Kinds[type].rarity; }
Boosters::Effect Boosters::EffectOf(Type type) { return Kinds[type].effect; }
std::string Boosters::NameOf(Type type) { return std::string(engine::EnumName(type)); }

std::optional<Boosters::Type> Boosters::FromName(const std::string& name) { return engine::EnumNamed<Type>(name); }

}  // namespace kickvane
