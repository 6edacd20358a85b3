#pragma once

#include "game/system/Saving/SavableData.h"

namespace kickvane {

// What players got for starting the game from the side bar: once a box, then gems each day.
class TTSideBarData : public SavableData {
public:
    bool IsGetFirstAward() const { return m_isGetFirstAward; }
    void SetGetFirstAward();
    bool IsGetDailyAward() const { return m_isGetDailyAward; }  // it comes back at the first start of a day
    void SetGetDailyAward();

    void DescribeMembers(engine::RecordMembers& members) override;
    void OnRead() override;

private:
    bool m_isGetFirstAward = false, m_isGetDailyAward = false;
    engine::DateTime m_lastGetAwardDate;
};

}  // namespace kickvane
