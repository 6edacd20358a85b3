#include "game/career/Rewards/DailyRewardMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/Rewards.h"
#include "game/system/Content/TableLoading.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {

ENGINE_LASTING(DailyRewardMNG);

using engine::DateTime;
using engine::Settings;
using engine::TimeSpan;

namespace {

DateTime StoredDay(const std::string& key) { return DateTime::Parse(Settings::GetText(key)).value_or(DateTime()); }

}  // namespace

void DailyRewardMNG::OnCreated() {
    DailyRewardJson = LoadTableText("Resources/DailyRewards").value_or("");
    ExtractRewards();
}

void DailyRewardMNG::ExtractRewards() {
    const auto calendar = engine::Json::Parse(DailyRewardJson);
    if (!calendar || (*calendar)["Rewards"].Count() != MAX_DAILY_REWARDS)
        return engine::LogError("The table of daily rewards is missing, or has another number of days");
    m_IDCrate = (*calendar)["DateBegins"].Text();
    m_dateBegins = DateTime::Parse(m_IDCrate).value_or(DateTime());
    m_dateEnds = DateTime::Parse((*calendar)["DateEnds"].Text()).value_or(DateTime());
    for (int day = 0; day < MAX_DAILY_REWARDS; ++day) {
        const engine::Json& reward = (*calendar)["Rewards"][day];
        constexpr int MostOfOne = 99;
        AllDailyRewards[static_cast<std::size_t>(day)] = {reward["Item"].Text(),
                                                          std::min(reward["Amount"].Int(), MostOfOne)};
    }
}

void DailyRewardMNG::OnStart() {
    PlayerMNG::Required().OnUserProfileDataLoadedCallback.AddOnce(this, &DailyRewardMNG::HandleDailyReward);
    GuideProgress::Required().OnTutorialEndCallback.AddOnce(this, &DailyRewardMNG::HandleDailyReward);
}

// --- where it stands

void DailyRewardMNG::HandleDailyReward() {
    m_currentDate = engine::Clock::Now().Date();
    m_lastRewardDate = StoredDay(PlayerPrefKeys::DAILY_REWARD_LAST_REWARD_DATE());
    CurrentRewardIndex =
        std::clamp(Settings::GetInt(PlayerPrefKeys::DAILY_REWARD_NUMBER_REWARD()), 0, MAX_DAILY_REWARDS) + 1;
    // A clock that is or was wrong must not end the gifts for as long: the next one comes tomorrow.
    if (m_lastRewardDate > m_currentDate + TimeSpan::Days(1)) {
        m_lastRewardDate = m_currentDate;
        SaveNewRewardInfo();
    }
    const bool isThrough = CurrentRewardIndex > MAX_DAILY_REWARDS && m_currentDate > m_lastRewardDate;
    if (isThrough || Settings::GetText(PlayerPrefKeys::DAILY_REWARD_ID(), m_IDCrate) != m_IDCrate)
        ResetRewardCalendar();
}

bool DailyRewardMNG::CheckDurationDailyReward() const {
    return m_dateBegins <= m_currentDate && m_currentDate <= m_dateEnds;
}

void DailyRewardMNG::ResetRewardCalendar() {
    CurrentRewardIndex = 1;
    SaveNewRewardInfo();
}

bool DailyRewardMNG::CanCollect() const {
    return Settings::GetInt(PlayerPrefKeys::DAILY_REWARD_ENABLED()) == 1 && CheckDurationDailyReward() &&
           CurrentRewardIndex <= MAX_DAILY_REWARDS && m_currentDate > m_lastRewardDate &&
           !GuideProgress::Required().PlayingTutorial();
}

DailyRewardMNG::DailyRewardState DailyRewardMNG::CalcStateDailyReward(int day) const {
    if (day < CurrentRewardIndex) return DailyRewardState::COLLECTED;
    return day == CurrentRewardIndex && CanCollect() ? DailyRewardState::ACTUAL : DailyRewardState::FUTURE;
}

std::string DailyRewardMNG::QuantityOf(int day) const {
    const Gift gift = Gift::Of(RewardOf(day).item);
    if (gift.kind == Gift::Kind::Energy24) return TimeSpan::Minutes(gift.amount).ClockText();
    return engine::format("x{}", RewardOf(day).amount * (gift.IsAmount() ? gift.amount : 1));
}

// --- today's gift

std::string DailyRewardMNG::GetVoucherCodeCurrentDailyReward() const {
    const DailyReward& reward = RewardOf(GetCurrentRewardIndex());
    std::string code;
    for (int i = 0; i < reward.amount; ++i) code += (i > 0 ? ";" : "") + reward.item;
    return code;
}

std::vector<Gift> DailyRewardMNG::GiveCurrentReward() {
    HandleDailyReward();
    if (!CanCollect()) return {};
    const std::string code = GetVoucherCodeCurrentDailyReward();
    const engine::Files::Together together;
    ++CurrentRewardIndex;
    m_lastRewardDate = m_currentDate;
    SaveNewRewardInfo();
    return Rewards::SaveRewardCode(code);
}

void DailyRewardMNG::SaveNewRewardInfo() {
    Settings::SetText(PlayerPrefKeys::DAILY_REWARD_ID(), m_IDCrate);
    Settings::SetText(PlayerPrefKeys::DAILY_REWARD_LAST_REWARD_DATE(), m_lastRewardDate.Text());
    Settings::SetInt(PlayerPrefKeys::DAILY_REWARD_NUMBER_REWARD(), CurrentRewardIndex - 1);
}

}  // namespace kickvane
