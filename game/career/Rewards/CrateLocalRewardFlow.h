#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/career/Rewards/Crate.h"
#include "game/career/Rewards/Gift.h"

namespace kickvane {

// Gives what he is given. A gift that there isn't is logged and left out.
class CrateLocalRewardFlow {
public:
    static constexpr const char* RewardsPrefabPackageAddress = "Assets/ArtRes/GameRes/Prefab/GetRewardsGUI.prefab";

    // Gives everything, then says what it was, so that it can be shown.
    static void ApplyCrateRewardsAndShowGacha(const std::string& code, Crate::Type type);
    // Returns what he got.
    static std::vector<Gift> GiveAll(const std::vector<Gift>& gifts);
    // What it would be to him now: coins for a gift that would bring him next to nothing. Of energy he gets what he has
    // room for, and coins for the rest.
    static std::vector<Gift> Exchanged(Gift gift);
    // As it is. False when there is no such gift.
    static bool ApplyOneGift(const Gift& gift);
    // Looks, by their names in the catalogue. One that he has already becomes money.
    static void GiveAppearanceToPlayer(const std::string& id);
    static void GiveDuplicatedItemReward(const std::string& id);
    static bool HasAppearance(const std::string& id);
    // Whoever shows gifts that have been given listens here.
    using GiftsEvent = engine::Event<const std::vector<Gift>&, Crate::Type>;
    static GiftsEvent& GiftsGiven();
    static void LaunchCrateGachaPanel(const std::vector<Gift>& gifts, Crate::Type type);
};

}  // namespace kickvane
