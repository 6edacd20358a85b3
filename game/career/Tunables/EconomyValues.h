#pragma once

namespace kickvane::OvValues {

// --- economy
inline constexpr float COMPETITION_REWARD_MULTIPLIER = 2.5F;
inline constexpr int MINUTES_PER_ENERGY_CONTAINER = 30;
inline constexpr float SHOP_REPAIR_PRICE_MULTIPLIER = 0.6F;
inline constexpr float ENERGYONE_PRICE_SCALE_FACTOR = 1.6F;
inline constexpr float LOW_GEM_COIN_RATIO = 0.06F, MID_GEM_COIN_RATIO = 0.05F, HIGH_GEM_COIN_RATIO = 0.045F;
// Gems for one of the coins that are missing.
constexpr float GetGemRatio(int coins) {
    if (coins < 1001) return LOW_GEM_COIN_RATIO;
    return coins < 10001 ? MID_GEM_COIN_RATIO : HIGH_GEM_COIN_RATIO;
}

// --- messages
inline constexpr float MANIPULATION_MULTIPLIER = 1;
inline constexpr bool RATE_MESSAGE_ENABLED = true;
inline constexpr int SOCIALNETWORK_SHARE_REWARD_NEWSPAPER = 50;

inline constexpr int CURRENT_BUNDLE = 0;  // newest content bundle; 0 when unknown

}  // namespace kickvane::OvValues
