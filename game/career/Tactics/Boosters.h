#pragma once

#include <optional>
#include <string>

#include "engine/core/DateTime.h"

namespace kickvane {

// A tactic that helps once in a match.
class Boosters {
public:
    enum class Type {  // stored by these names
        UpliftI,
        UpliftII,
        UpliftIII,
        SolidDefenseI,
        SolidDefenseII,
        SolidDefenseIII,
        AssistChance,
        Corner,
        GoalChance,  // a free kick
        PenaltyChance,
        Focus,
        TimeWarp,
        Empty
    };
    enum class Rarity { Common, Rare, Epic };
    enum class Effect {
        Uplift,     // his side is stronger for a while
        Defence,    // the rival scores no goal for a while
        ExtraPlay,  // needs him on the pitch, as the next one does
        Aim         // helps in a play: dragged while it runs
    };

    Boosters() = default;
    Boosters(Type type, int amount = 0) : BoosterType(type), Amount(amount) {}

    Type BoosterType = Type::UpliftI;
    int Amount = 0;
    bool IsTimeBooster = false;
    engine::DateTime MaxTime, TimeBuy;  // of time-limited ones

    Rarity RarityType() const { return GetBoosterRarity(BoosterType); }
    int Strength() const { return 1 + static_cast<int>(RarityType()); }  // 1 to 3 of those that come as I, II and III
    static std::string GetBoosterSpriteName(Type type);
    static Rarity GetBoosterRarity(Type type);
    static Effect EffectOf(Type type);
    static std::string NameOf(Type type);
    static std::optional<Type> FromName(const std::string& name);
};

// The places of the tactics panel. The second opens with level 5 or for gems, the third for gems.
struct BoosterSlot {
    // Both stored by these names.
    enum class Sockets { Socket1, Socket2, Socket3 };
    enum class Type { Unlocked, Locked, LockedLevel };

    Sockets Socket = Sockets::Socket1;
};

}  // namespace kickvane
