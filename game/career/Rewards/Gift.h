#pragma once

#include <string>
#include <vector>

namespace kickvane {

class Comprable;

// What he is given: so much of something, or a thing by its name.
struct Gift {
    enum class Kind {  // as tables and reward codes call them
        None,
        Coins,
        Gems,
        Energypieces,
        Energy24,  // endless energy
        Item,      // boots
        Appearance,
        Boosterxp,
        Luxury,
        Trainer,
        Agent,
        Tacticbooster,
        Drink
    };

    Kind kind = Kind::None;
    std::string name{};   // of a thing
    int amount = 0;       // of money or energy, or minutes of it; of a thing the matches, or 0 for all of a new one's
    int most = 0;         // he gets anything from the amount to this; 0 for the amount itself
    bool wasHis = false;  // before: a look has become money, a luxury good is repaired

    // "Coins,500", "Gems,1-3", "Tacticbooster,UpliftI"; of no kind when there is none of that name.
    static Gift Of(const std::string& entry);
    // Several, separated by ";".
    static std::vector<Gift> OfCode(const std::string& code);

    bool IsAmount() const { return Kind::Coins <= kind && kind <= Kind::Energy24; }
    bool IsNothing() const { return IsAmount() ? amount <= 0 && most <= 0 : kind == Kind::None && name.empty(); }
    const Comprable* Thing() const;  // of the shop's catalogue, or none
    bool operator==(const Gift&) const = default;
};

}  // namespace kickvane
