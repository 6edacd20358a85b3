#include "game/system/Platform/TTSideBarData.h"

#include "engine/core/Clock.h"

namespace kickvane {

KICKVANE_SAVABLE(TTSideBarData);

void TTSideBarData::DescribeMembers(engine::RecordMembers& members) {
    members.Add("_isGetFirstAward", m_isGetFirstAward);
    members.Add("_lastGetAwardDate", m_lastGetAwardDate);
    members.Add("_isGetDailyAward", m_isGetDailyAward);
}

void TTSideBarData::OnRead() {
    if (m_lastGetAwardDate.Date() != engine::Clock::Now().Date()) m_isGetDailyAward = false;
}

void TTSideBarData::SetGetFirstAward() {
    m_isGetFirstAward = true;
    RequestSave(SavePriority::Critical);
}

void TTSideBarData::SetGetDailyAward() {
    m_isGetDailyAward = true;
    m_lastGetAwardDate = engine::Clock::Now();
    RequestSave(SavePriority::Critical);  // with the award
}

}  // namespace kickvane
