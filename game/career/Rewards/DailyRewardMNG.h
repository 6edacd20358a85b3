#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/scene/Scenes.h"
#include "game/career/Rewards/Gift.h"

namespace kickvane {

// One gift a day, in order, for four weeks; then the calendar starts again. A missed day only waits. Days are those of
// the device: a clock that is set back gives no date twice.
class DailyRewardMNG : public engine::Component, public engine::Single<DailyRewardMNG> {
public:
    enum class DailyRewardState { COLLECTED, ACTUAL, FUTURE };
    static constexpr int MAX_DAILY_REWARDS = 28;
    struct DailyReward {
        std::string item;  // one gift of a reward code: "Coins,100"
        int amount = 0;    // how often it is given
    };

    std::string DailyRewardJson;  // the calendar: its first and last date, and its gifts
    std::array<DailyReward, MAX_DAILY_REWARDS> AllDailyRewards;
    void ExtractRewards();

    // Reads where the calendar stands today.
    void HandleDailyReward();
    bool CanCollect() const;

    int GetCurrentRewardIndex() const { return CurrentRewardIndex; }  // from 1
    DailyRewardState CalcStateDailyReward(int day) const;
    const DailyReward& RewardOf(int day) const { return AllDailyRewards[static_cast<std::size_t>(day - 1)]; }
    std::string QuantityOf(int day) const;  // "x300", "01:00:00"
    std::string GetVoucherCodeCurrentDailyReward() const;
    // Gives it, and returns what he got; empty when there is none today.
    std::vector<Gift> GiveCurrentReward();

    void OnCreated() override;
    void OnStart() override;

private:
    bool CheckDurationDailyReward() const;
    void ResetRewardCalendar();
    void SaveNewRewardInfo();

    std::string m_IDCrate;                                                       // tells one calendar from another
    engine::DateTime m_dateBegins, m_dateEnds, m_currentDate, m_lastRewardDate;  // days
    int CurrentRewardIndex = 1;
};

}  // namespace kickvane
