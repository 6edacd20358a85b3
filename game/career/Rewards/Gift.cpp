#include "game/career/Rewards/Gift.h"

#include <algorithm>

#include "engine/core/EnumNames.h"
#include "engine/core/Text.h"
#include "game/career/Shop/ShopMNG.h"

namespace kickvane {

Gift Gift::Of(const std::string& entry) {
    const auto parts = engine::Split(entry + ",", ',');
    const std::string &word = parts[0], &value = parts[1];
    const auto kind = engine::EnumNamed<Kind>(word == "EnergyPieces" ? "Energypieces"
                                              : word == "Xpbooster"  ? "Boosterxp"
                                                                     : word);
    if (!kind) return {.name = entry};
    Gift gift{.kind = *kind};
    if (gift.IsAmount()) {
        const std::size_t dash = value.find('-', 1);
        gift.amount = std::max(0, engine::ToInt(value.substr(0, dash)));  // a gift takes nothing
        if (dash != std::string::npos) gift.most = engine::ToInt(value.substr(dash + 1));
    } else {
        // The catalogue has a longer name for tattoos.
        constexpr const char* Longer = "Cuerpo256_";
        const bool isShort = *kind == Kind::Appearance && value.contains("Tattoo") && !value.starts_with(Longer);
        gift.name = (isShort ? Longer : "") + value;
    }
    return gift;
}

std::vector<Gift> Gift::OfCode(const std::string& code) {
    std::vector<Gift> gifts;
    for (const std::string& entry : engine::Split(code, ';')) gifts.push_back(Of(entry));
    return gifts;
}

const Comprable* Gift::Thing() const { return ShopMNG::Required().FindComprable(name); }

}  // namespace kickvane
