#include "game/career/Rewards/RewardsMNG.h"

#include <exception>
#include <functional>

#include "engine/core/Clock.h"
#include "engine/core/LimitWait.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Rewards/FreeBoxFeedMNG.h"
#include "game/career/Rewards/Rewards.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {

using engine::Clock;
using engine::DateTime;
using engine::Settings;
using engine::TimeSpan;

namespace {

const CareerFile BoxesFile("Rewards");

// An unreadable date counts as passed.
DateTime DateOf(const std::string& text) { return DateTime::Parse(text).value_or(DateTime()); }

}  // namespace

void RewardsMNG::DescribeFields(engine::FieldList& fields) {
    fields("quickRewardFreq", m_quickRewardMinutes);
    fields("slowRewardFreq", m_slowRewardMinutes);
}

void RewardsMNG::OnCreated() {
    Object().GetOrAdd<FreeBoxFeedMNG>();
    Rewards::LoadData();
}

void RewardsMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &RewardsMNG::OnProfileLoaded);
    PlayerMNG::Required().OnLevelUpdatedCallback.AddOnce(this, &RewardsMNG::OweLevelBox);
}

// --- boxes that are his before a page opens them

// He opens them whenever he is at home, so there are never more. Opening those of a forged file would never end.
static constexpr int MostOwed = 5;

static int Owed(const std::string& key) { return std::clamp(Settings::GetInt(key), 0, MostOwed); }
static void ChangeOwed(const std::string& key, int boxes) {
    Settings::SetInt(key, std::clamp(Owed(key) + boxes, 0, MostOwed));
}

int RewardsMNG::LevelBoxesOwed() { return Owed(PlayerPrefKeys::LEVEL_BOXES_OWED()); }

bool RewardsMNG::OwesCompetitionBox() {
    const bool isTitleToldFirst = ProgressionMNG::Required().NextEndPage() == ProgressionMNG::EndPage::Result;
    return !isTitleToldFirst && Owed(PlayerPrefKeys::COMPETITION_BOXES_OWED()) > 0;
}

void RewardsMNG::OweLevelBox() { ChangeOwed(PlayerPrefKeys::LEVEL_BOXES_OWED(), 1); }
void RewardsMNG::OweCompetitionBox() { ChangeOwed(PlayerPrefKeys::COMPETITION_BOXES_OWED(), 1); }

void RewardsMNG::OnProfileLoaded(int profile) {
    LoadData(profile);
    CancelAllAfter();
    Every(0, 1, &RewardsMNG::CheckAvailability);
}

void RewardsMNG::OnQuit() { Pause(); }

void RewardsMNG::Pause() {
    if (m_loaded) SaveData();
}

engine::Task<> RewardsMNG::Unpause() {
    co_await engine::NextFrame();
    if (m_loaded) LoadData(CareerFile::Profile());
}

// --- timers

TimeSpan RewardsMNG::TimeToQuick() const { return m_dateQuick - Clock::UtcNow(); }
TimeSpan RewardsMNG::TimeToSlow() const { return m_dateSlow - Clock::UtcNow(); }

void RewardsMNG::CheckAvailability() {
    const bool isQuickMoved = engine::LimitWait(m_dateQuick, TimeSpan::Minutes(m_quickRewardMinutes));
    if (engine::LimitWait(m_dateSlow, TimeSpan::Minutes(m_slowRewardMinutes)) || isQuickMoved) SaveData();
    if (TimeToQuick().ticks <= 0) QuickReward = true;
    Require<FreeBoxFeedMNG>().OnQuickRewardStateChanged(QuickReward);
    if (TimeToSlow().ticks <= 0) SlowReward = true;
}

void RewardsMNG::AddGoals(int goals) {
    if (!SlowReward) return;
    m_goalCounter += goals;
    lastMatchGoals += goals;
}

// --- opening. That a box was opened and what it paid are saved together, and in this order: a box that fails must not
// pay again.

static std::vector<Gift> Open(const char* failure, const std::function<std::vector<Gift>()>& open) {
    const engine::Files::Together together;
    try {
        return open();
    } catch (const std::exception& error) {
        engine::LogError("[RewardsMNG] {}: {}", failure, error.what());
        return {};
    }
}

std::vector<Gift> RewardsMNG::GetQuick() {
    if (!testRegalos && !QuickReward) return {};
    return Open("领取快速奖励失败", [this] {
        const OvReward& line = Rewards::GetRewardB(quickCounter);
        ++quickCounter;
        m_dateQuick = Clock::UtcNow() + TimeSpan::Minutes(m_quickRewardMinutes);
        QuickReward = false;
        Require<FreeBoxFeedMNG>().SyncFreeBoxFeedStoreData();
        SaveData();
        return Rewards::OpenReward(line, RewardTypes::Free);
    });
}

std::vector<Gift> RewardsMNG::GetQuickForSideBarGrant() {
    return Open("侧边栏发奖失败",
                [this] { return Rewards::OpenReward(Rewards::GetRewardB(quickCounter), RewardTypes::Free); });
}

std::vector<Gift> RewardsMNG::GetSlow() {
    if (!testRegalos && !(SlowReward && m_goalCounter >= GoalsToOpen)) return {};
    return Open("领取慢速奖励失败", [this] {
        const OvReward& line = Rewards::GetRewardA(slowCounter);
        ++slowCounter;
        m_dateSlow = Clock::UtcNow() + TimeSpan::Minutes(m_slowRewardMinutes);
        SlowReward = false;
        m_goalCounter = 0;
        SaveData();
        return Rewards::OpenReward(line, RewardTypes::Goals);
    });
}

std::vector<Gift> RewardsMNG::GetLevelUpRewards() {
    return OpenAtOnce(PlayerPrefKeys::LEVEL_BOXES_OWED(), RewardTypes::LevelUp);
}
std::vector<Gift> RewardsMNG::GetCompetitionRewards() {
    return OpenAtOnce(PlayerPrefKeys::COMPETITION_BOXES_OWED(), RewardTypes::Competition);
}

std::vector<Gift> RewardsMNG::OpenAtOnce(const std::string& owed, RewardTypes source) {
    const engine::Files::Together together;
    ChangeOwed(owed, -1);
    const OvReward& line = Rewards::GetRewardA(slowCounter);
    ++slowCounter;
    SaveData();
    return Rewards::OpenReward(line, source);
}

// --- file

void RewardsMNG::StartFresh() {
    m_dateQuick = m_dateSlow = {};
    slowCounter = quickCounter = m_goalCounter = lastMatchGoals = 0;
    QuickReward = SlowReward = false;
}

void RewardsMNG::LoadData(int profile) {
    StartFresh();
    const bool stored = BoxesFile.Load(profile, [this](const engine::Json& record) {
        const auto texts = JsonSerializer::DeserializeRewards(record);
        const auto quick = engine::Split(texts[0] + ",", ','), slow = engine::Split(texts[1] + ",,", ',');
        m_dateQuick = DateOf(quick[0]);
        quickCounter = engine::ToInt(quick[1]);
        m_dateSlow = DateOf(slow[0]);
        slowCounter = engine::ToInt(slow[1]);
        m_goalCounter = engine::ToInt(slow[2]);
    });
    m_loaded = true;
    if (!stored) SaveData();
    OnRewardsLoadedCallback();
    Require<FreeBoxFeedMNG>().SyncFreeBoxFeedStoreData();
}

void RewardsMNG::SaveData() {
    BoxesFile.Save(
        JsonSerializer::SerializeRewards({engine::format("{},{}", m_dateQuick.Text(), quickCounter),
                                          engine::format("{},{},{}", m_dateSlow.Text(), slowCounter, m_goalCounter)}));
}

ENGINE_LASTING(RewardsMNG);

}  // namespace kickvane
