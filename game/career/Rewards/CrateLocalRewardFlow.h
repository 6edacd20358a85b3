#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/career/Rewards/Crate.h"

namespace kickvane {

// Gives what a reward code names: "Tacticbooster,UpliftI;Coins,500". Gifts that can't be given are logged and left out.
class CrateLocalRewardFlow {
public:
    static constexpr const char* RewardsPrefabPackageAddress = "Assets/ArtRes/GameRes/Prefab/GetRewardsGUI.prefab";

    // Gives everything, then says what it was, so that it can be shown.
    static void ApplyCrateRewardsAndShowGacha(const std::string& code, Crate::Type type);
    static void ApplyOneGift(const std::string& kind, const std::string& value);
    // The same entry, or coins for a gift that would bring him next to nothing. Of energy he gets what he has room for,
    // and coins for the rest: two entries.
    static std::string Exchanged(const std::string& entry);
    using GiveOne = void (*)(const std::string& kind, const std::string& value);
    // Returns what he got.
    static std::vector<std::string> GiveAll(const std::vector<std::string>& entries, GiveOne give);
    // A look that he has already becomes money.
    static void GiveAppearanceToPlayer(const std::string& id);
    // The same for nothing: false when he has it.
    static bool AddAppearance(const std::string& id);
    static bool HasAppearance(const std::string& id);
    static void GiveDuplicatedItemReward(const std::string& id);
    // What he was given last although he had it: looks became money, luxury goods were repaired.
    static const std::vector<std::string>& DuplicatedItems();
    static std::vector<std::string> SplitCode(const std::string& code);
    // The catalogue's key of an appearance in a reward code.
    static std::string AppearanceKey(const std::string& id);
    // Whoever shows entries of a code that have been given listens here.
    using GiftsEvent = engine::Event<const std::vector<std::string>&, Crate::Type>;
    static GiftsEvent& GiftsGiven();
    static void LaunchCrateGachaPanel(const std::vector<std::string>& entries, Crate::Type type);
};

}  // namespace kickvane
