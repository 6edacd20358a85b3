#pragma once

#include <functional>
#include <string>
#include <vector>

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
    static void GetOnlineRewardA(const std::function<void(const OvReward&)>& onReward, int place);
    static void GetOnlineRewardB(const std::function<void(const OvReward&)>& onReward, int place);

    // Pays the line and returns the name of the gift that it holds, which only level and trophy boxes give.
    static std::string OpenReward(const OvReward& line, RewardTypes source);
    // Gifts of the code that a box, the calendar or an event carries. Returns what he got.
    static std::vector<std::string> SaveRewardCode(const std::string& code);

    static OvReward CreateOnlineOvReward(const std::string& kind, const std::string& id, float coins);
    static std::string ParseToRewardCode(const std::string& kind, const std::string& id);
    static void RegaloEnergy();
    static std::string GetItem();
    static std::string GetLujo();
    static std::string RegaloHelper(const std::string& level);
    static std::string RegaloRandom(const std::string& level);
};

}  // namespace kickvane
