#pragma once

#include "game/Persistence/SavableData.h"

namespace kickvane {

// What players got for starting the game from the side bar: once a box, then gems each day.
class TTSideBarData : public SavableData {
public:
    bool IsGetFirstAward() const { return m_isGetFirstAward; }
    void SetGetFirstAward();
    bool IsGetDailyAward() const;  // today
    void SetGetDailyAward();

    void DescribeMembers(engine::RecordMembers& members) override;

private:
    bool m_isGetFirstAward = false, m_isGetDailyAward = false;
    engine::DateTime m_lastGetAwardDate;
};

}  // namespace kickvane
