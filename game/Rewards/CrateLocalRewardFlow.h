#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/Rewards/Crate.h"

namespace kickvane {

// Gives what a reward code names: "Tacticbooster,UpliftI;Coins,500". Gifts that can't be given are logged and left out.
class CrateLocalRewardFlow {
public:
    static constexpr const char* RewardsPrefabPackageAddress = "Assets/ArtRes/GameRes/Prefab/GetRewardsGUI.prefab";
    static constexpr const char* RewardsPrefabResourcePath = "Prefab/GetRewardsGUI";

    // Gives everything, then says what it was, so that it can be shown.
    static void ApplyCrateRewardsAndShowGacha(const std::string& code, Crate::Type type);
    static void ApplyOneGift(const std::string& kind, const std::string& value);
    static void GiveAppearanceToPlayer(const std::string& id);
    static void GiveDuplicatedItemReward(const std::string& id);
    // Looks that the last crate held although the player had them.
    static const std::vector<std::string>& DuplicatedItems();
    static void ForgetDuplicatedItems();
    static std::vector<std::string> SplitCode(const std::string& code);
    // The catalogue's key of an appearance in a reward code.
    static std::string AppearanceKey(const std::string& id);
    // With the entries of the code.
    static engine::Event<const std::vector<std::string>&, Crate::Type>& OnCrateOpened();
};

}  // namespace kickvane
