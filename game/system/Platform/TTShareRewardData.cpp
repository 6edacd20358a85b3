#include "game/system/Platform/TTShareRewardData.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

KICKVANE_SAVABLE(TTShareRewardData);

void TTShareRewardData::DescribeMembers(engine::RecordMembers& members) {
    members.Add("shareTimesToday", m_shareTimesToday);
    members.Add("lastShareDate", m_lastShareDate);
    members.Add("sharedPlayerNameList", m_sharedNames);
}

std::vector<std::string> TTShareRewardData::ShareContentIds() {
    return engine::Split(BuildSettings::ShareTemplates(), ',');
}
std::string TTShareRewardData::GetShareContentIdRandomly() { return engine::LooksRandom().Pick(ShareContentIds()); }

void TTShareRewardData::ResetShareTimesIfNewDay() {
    const engine::DateTime today = engine::Clock::Now().Date();
    if (m_lastShareDate.Date() == today) return;
    m_lastShareDate = today;
    m_shareTimesToday = 0;
    m_sharedNames.clear();
    RequestSave(SavePriority::High);
}

int TTShareRewardData::ShareTimesToday() {
    ResetShareTimesIfNewDay();
    return m_shareTimesToday;
}

void TTShareRewardData::SetShareTimesToday(int times) {
    ResetShareTimesIfNewDay();
    if (times == m_shareTimesToday) return;
    m_shareTimesToday = times;
    RequestSave(SavePriority::Critical);  // with the coins
}

bool TTShareRewardData::CheckInviteNameValid(const std::string& name) {
    ResetShareTimesIfNewDay();
    if (Contains(m_sharedNames, name)) return false;
    m_sharedNames.push_back(name);
    RequestSave(SavePriority::High);
    return true;
}

}  // namespace kickvane
