#pragma once

#include <string>
#include <vector>

#include "game/career/Rewards/Gift.h"

namespace kickvane {

// One line of the tables of boxes.
struct OvReward {
    float Coins = 0;  // in wages
    std::string Type, Item;
};

enum class RewardTypes { Free, Goals, LevelUp, Competition };

// What the reward boxes hold, and how a line of their tables becomes coins, gems and gifts.
class Rewards {
public:
    static void LoadData();

    // A place past the end starts again at the loop mark, and sets the manager's counter there.
    static const OvReward& GetRewardA(int place);
    static const OvReward& GetRewardB(int place);

    // Gives gems, coins by the line, and the thing that it holds if the box is for a level or a trophy. Returns what he
    // got, in this order.
    static std::vector<Gift> OpenReward(const OvReward& line, RewardTypes source);
    // Gifts of the code that the calendar or an event carries. Returns what he got.
    static std::vector<Gift> SaveRewardCode(const std::string& code);

    static OvReward CreateOnlineOvReward(const std::string& kind, const std::string& id, float coins);
    static std::string ParseToRewardCode(const std::string& kind, const std::string& id);
    static void RegaloEnergy();
    static std::string GetItem();
    static std::string GetLujo();
    // The gifts of "Helper" and "R" lines; nothing for other levels.
    static Gift RegaloHelper(const std::string& level);
    static Gift RegaloRandom(const std::string& level);
};

}  // namespace kickvane
