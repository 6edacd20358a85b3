/*
 * Keeps the calendar of daily gifts: the gifts come from a table read at creation, the player's
 * progress from the settings. HandleDailyReward reloads that progress, takes today's date and
 * starts a new calendar when the old one is full or has run out. The questions about state use the
 * date it stored, so it must run before them. GiveCurrentReward calls it itself, then records the
 * gift and saves its reward code.
 */
#include "game/Rewards/Daily/DailyRewardMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/Career/PlayerMNG.h"
#include "game/Framework/TableLoading.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Rewards/Opening/GiftLook.h"
#include "game/Rewards/Rewards.h"
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {

ENGINE_COMPONENT(DailyRewardMNG);

using engine::DateTime;
using engine::Settings;
using engine::TimeSpan;

namespace {

constexpr int CalendarDays = 42;  // two weeks longer than it needs, for those who miss some

// Cuts off the time, so that gifts go by calendar day: 23:50 and 00:10 are two different days.
DateTime DayOf(DateTime time) { return DateTime::Of(time.Year(), time.Month(), time.Day()); }
DateTime StoredDay(const std::string& key) { return DateTime::Parse(Settings::GetText(key)).value_or(DateTime()); }

}  // namespace

void DailyRewardMNG::OnCreated() {
    const auto rewards = engine::Json::Parse(LoadTableText("Resources/DailyRewards").value_or(""));
    // The count must match exactly; otherwise nothing is taken from the table and the error is
    // logged.
    if (!rewards || (*rewards)["Rewards"].Count() != MAX_DAILY_REWARDS)
        return engine::LogError("The table of daily rewards is missing, or has another number of days");
    for (int day = 0; day < MAX_DAILY_REWARDS; ++day) {
        const engine::Json& reward = (*rewards)["Rewards"][day];
        m_rewards[static_cast<std::size_t>(day)] = {reward["Item"].Text(), reward["Amount"].Int()};
    }
}

void DailyRewardMNG::OnStart() {
    if (auto* player = PlayerMNG::Instance())
        player->OnUserProfileDataLoadedCallback.AddOnce(this, &DailyRewardMNG::HandleDailyReward);
    if (auto* tutorial = TutorialManager::Instance())
        tutorial->OnTutorialEndCallback.AddOnce(this, &DailyRewardMNG::HandleDailyReward);
}

// --- where it stands

void DailyRewardMNG::HandleDailyReward() {
    m_currentDate = DayOf(engine::Clock::Now());
    m_dateBegins = StoredDay(PlayerPrefKeys::DAILY_REWARD_ID());
    m_lastRewardDate = StoredDay(PlayerPrefKeys::DAILY_REWARD_LAST_REWARD_DATE());
    // Keeps a stored number that is out of range from pointing past the table.
    m_collected = std::clamp(Settings::GetInt(PlayerPrefKeys::DAILY_REWARD_NUMBER_REWARD()), 0, MAX_DAILY_REWARDS);
    // A clock that was years ahead once must not end the gifts for years: the calendar starts again tomorrow.
    if (m_lastRewardDate > m_currentDate + TimeSpan::Days(400)) {
        // With today as the last gift's day CanCollect says no until tomorrow, as it asks for a
        // strictly later date.
        m_lastRewardDate = m_dateBegins = m_currentDate;
        m_collected = 0;
        SaveNewRewardInfo();
    }
    const bool isOver = m_collected == MAX_DAILY_REWARDS || !CheckDurationDailyReward();
    // A full calendar stays as it is for the rest of the day of its last gift; the new one begins
    // on a later day.
    if (isOver && m_currentDate > m_lastRewardDate) ResetRewardCalendar();
}

bool DailyRewardMNG::CheckDurationDailyReward() const {
    // The first and last day both count, hence the minus one: a calendar begun on 1 March runs to
    // 11 April.
    return m_dateBegins <= m_currentDate && m_currentDate <= m_dateBegins + TimeSpan::Days(CalendarDays - 1);
}

void DailyRewardMNG::ResetRewardCalendar() {
    m_dateBegins = m_currentDate;
    m_collected = 0;
    SaveNewRewardInfo();
}

bool DailyRewardMNG::CanCollect() const {
    const auto* tutorial = TutorialManager::Instance();
    // A clock set back before the last gift's day gives nothing until that day has passed again.
    return m_collected < MAX_DAILY_REWARDS && m_currentDate > m_lastRewardDate &&
           !(tutorial && tutorial->PlayingTutorial());
}

DailyRewardMNG::DailyRewardState DailyRewardMNG::CalcStateDailyReward(int day) const {
    // Days count from 1: with three gifts collected, days 1 to 3 are COLLECTED. The current day
    // shows as FUTURE while CanCollect says no.
    if (day <= m_collected) return DailyRewardState::COLLECTED;
    return day == GetCurrentRewardIndex() && CanCollect() ? DailyRewardState::ACTUAL : DailyRewardState::FUTURE;
}

std::string DailyRewardMNG::SpriteOf(int day) const {
    // The added comma makes sure that an item without a value still has a second field to read.
    const auto gift = engine::Split(RewardOf(day).item + ",", ',');
    return GiftLook::Of(gift[0], gift[1]).sprite;
}

std::string DailyRewardMNG::QuantityOf(int day) const {
    const auto gift = engine::Split(RewardOf(day).item + ",", ',');
    // The value is divided by 60 in whole numbers, so 120 shows as 2 and 90 as 1.
    if (gift[0] == "Energy24") return engine::format("{}{}", engine::ToInt(gift[1]) / 60, engine::Localized("K_H"));
    const bool isAmount = gift[0] == "Coins" || gift[0] == "Gems" || gift[0] == "Energypieces";
    // For amounts the value is multiplied: "Coins,500" twice shows x1000. Other items show only
    // how many there are.
    return engine::format("x{}", RewardOf(day).amount * (isAmount ? engine::ToInt(gift[1]) : 1));
}

// --- today's gift

std::string DailyRewardMNG::GetVoucherCodeCurrentDailyReward() const {
    const DailyReward& reward = RewardOf(GetCurrentRewardIndex());
    std::string code;
    // Repeats the item, since the code has no count: "Coins,500" with amount 2 becomes
    // "Coins,500;Coins,500".
    for (int i = 0; i < reward.amount; ++i) code += (i > 0 ? ";" : "") + reward.item;
    return code;
}

std::string DailyRewardMNG::GiveCurrentReward() {
    // Refreshes the date first, so a game left open past midnight can give the new day's gift.
    HandleDailyReward();
    if (!CanCollect()) return {};
    // Built before m_collected goes up, so that it names the gift of the day being collected.
    const std::string code = GetVoucherCodeCurrentDailyReward();
    // Lives until the return, and so spans both the saved progress and the saved reward code.
    const engine::Files::Together together;
    ++m_collected;
    m_lastRewardDate = m_currentDate;
    SaveNewRewardInfo();
    Rewards::SaveRewardCode(code);
    return code;
}

void DailyRewardMNG::SaveNewRewardInfo() {
    // The key named ID holds the calendar's first day, which HandleDailyReward reads back as
    // m_dateBegins.
    Settings::SetText(PlayerPrefKeys::DAILY_REWARD_ID(), m_dateBegins.Text());
    Settings::SetText(PlayerPrefKeys::DAILY_REWARD_LAST_REWARD_DATE(), m_lastRewardDate.Text());
    Settings::SetInt(PlayerPrefKeys::DAILY_REWARD_NUMBER_REWARD(), m_collected);
    Settings::Save();
}

}  // namespace kickvane
