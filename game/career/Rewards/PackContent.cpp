#include "game/career/Rewards/PackContent.h"

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"

namespace kickvane {

namespace {

constexpr std::array<std::pair<std::string_view, const char*>, 10> GiftTypes{{{"COINS", "Coins"},
                                                                              {"GEMS", "Gems"},
                                                                              {"ITEM", "Item"},
                                                                              {"LUXURY", "Luxury"},
                                                                              {"TRAINER", "Trainer"},
                                                                              {"AGENT", "Agent"},
                                                                              {"ENERGYBUFF", "Energy24"},
                                                                              {"DRINK", "Boosterxp"},
                                                                              {"TACTICBOOSTER", "Tacticbooster"},
                                                                              {"APPEARANCE", "Appearance"}}};

void GiveOne(const std::string& kind, const std::string& value) {
    if (kind == "Trainer")
        EntrenadorPersonalMNG::Required().RegalarEntrenador(value, PackContent::HelperMatches);
    else if (kind == "Agent")
        AgentePersonalMNG::Required().RegalarAgente(value, PackContent::HelperMatches);
    else
        CrateLocalRewardFlow::ApplyOneGift(kind, value);
}

}  // namespace

std::string PackContent::Thing() const {
    return ItemValue != "EpicLevelBoots"
               ? ItemValue
               : engine::format("Boots_Epic_02_L{}", std::max(2, PlayerMNG::Required().Level()));
}

std::string PackContent::RewardEntry() const {
    const auto* kind =
        std::ranges::find(GiftTypes, std::string_view(ItemType), &std::pair<std::string_view, const char*>::first);
    if (kind == GiftTypes.end()) {
        engine::LogError("A pack has no kind of content '{}' to give '{}'", ItemType, ItemValue);
        return {};
    }
    return CrateLocalRewardFlow::Exchanged(engine::format("{},{}", kind->second, Thing()));
}

std::vector<std::string> PackContent::Give(const std::vector<PackContent>& contents) {
    std::vector<std::string> entries;
    for (const PackContent& content : contents)
        if (std::string entry = content.RewardEntry(); !entry.empty()) entries.push_back(std::move(entry));
    return CrateLocalRewardFlow::GiveAll(entries, GiveOne);
}

}  // namespace kickvane
