#pragma once

#include <string>
#include <vector>

#include "game/Persistence/SavableData.h"

namespace kickvane {

// What was shared today. The day's first pictures are worth coins, each of them once.
class TTShareRewardData : public SavableData {
public:
    static constexpr int MaxShareTimesPerDay = 3;

    int ShareTimesToday();
    void SetShareTimesToday(int times);
    // False when this one was shared before today; else it is from now on.
    bool CheckInviteNameValid(const std::string& name);

    void DescribeMembers(engine::RecordMembers& members) override;

private:
    void ResetShareTimesIfNewDay();
    int m_shareTimesToday = 0;
    engine::DateTime m_lastShareDate;
    std::vector<std::string> m_sharedNames;
};

}  // namespace kickvane
