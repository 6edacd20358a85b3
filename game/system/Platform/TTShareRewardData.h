#pragma once

#include <string>
#include <vector>

#include "game/system/Saving/SavableData.h"

namespace kickvane {

// What was shared today. The day's first shares are worth coins, once for each friend.
class TTShareRewardData : public SavableData {
public:
    static constexpr int MaxShareTimesPerDay = 3;

    static std::vector<std::string> ShareContentIds();
    static std::string GetShareContentIdRandomly();

    int ShareTimesToday();
    void SetShareTimesToday(int times);
    // False when this friend has had a message today; else he has from now on.
    bool CheckInviteNameValid(const std::string& name);

    void DescribeMembers(engine::RecordMembers& members) override;

private:
    void ResetShareTimesIfNewDay();
    int m_shareTimesToday = 0;
    engine::DateTime m_lastShareDate;
    std::vector<std::string> m_sharedNames;
};

}  // namespace kickvane
