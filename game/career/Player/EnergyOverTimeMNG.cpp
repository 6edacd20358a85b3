#include "game/career/Player/EnergyOverTimeMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/system/Basics/Director.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {

using engine::Clock;
using engine::DateTime;
using engine::TimeSpan;

namespace {

bool IsFull() { return PlayerMNG::Required().HasMaxEnergy(); }

TimeSpan Interval() {
    const int minutes = OvValues::MINUTES_PER_ENERGY_CONTAINER - LujoMNG::Required().getEnergyTotalLujo();
    return TimeSpan::Seconds(std::max(1, minutes * 60));
}

// In UTC, so that travelling gives and takes nothing.
void StoreStart(std::optional<DateTime> start) {
    engine::Settings::SetText(PlayerPrefKeys::LAST_DATE_ENERGY_RECOVER(), start ? start->Text(true) : "NULL");
}

// None while he waits for nothing.
std::optional<DateTime> Start() {
    auto start = DateTime::Parse(engine::Settings::GetText(PlayerPrefKeys::LAST_DATE_ENERGY_RECOVER()));
    if (start && *start > Clock::UtcNow()) StoreStart(start = Clock::UtcNow());  // as engine::LimitWait has it
    return start;
}

TimeSpan Waited() {
    const DateTime now = Clock::UtcNow();
    return now - Start().value_or(now);
}

}  // namespace

void EnergyOverTimeMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &EnergyOverTimeMNG::OnProfileLoaded);
    PlayerMNG::Required().OnEnergyDataUpdatedCallback.AddOnce(this, &EnergyOverTimeMNG::OnEnergyUpdated);
    GuideProgress::Required().OnTutorialEndCallback.AddOnce(this, &EnergyOverTimeMNG::OnEnergyUpdated);
}

void EnergyOverTimeMNG::OnProfileLoaded(int) {
    if (!Start()) StoreStart(Clock::UtcNow());
    m_dataLoaded = true;
    CancelAllAfter();
    Every(0, 1, &EnergyOverTimeMNG::OnSecond);
}

void EnergyOverTimeMNG::OnSecond() {
    if (PlayerMNG::Required().PlayerStatsLoaded() && Director::Required().IsMenu()) CheckRecovery();
}

// The first pieces that he spends begin a wait; while he is guided they don't.
void EnergyOverTimeMNG::OnEnergyUpdated() {
    if (IsFull())
        StoreStart({});
    else if (m_dataLoaded && !Start() && !GuideProgress::Required().PlayingTutorial())
        StoreStart(Clock::UtcNow());
}

void EnergyOverTimeMNG::CheckRecovery() {
    const auto start = Start();
    if (!start || IsFull()) return;
    const std::int64_t intervals = Waited().ticks / Interval().ticks;
    if (intervals < 1) return;
    const engine::Files::Together together;
    // More than the maximum is lost anyway. The wait goes on also when this fills him up.
    PlayerMNG::Required().AddEnergyPieces(static_cast<int>(std::min<std::int64_t>(intervals, 100)) *
                                          ENERGY_PIECES_RECOVERY);
    StoreStart(*start + TimeSpan{intervals * Interval().ticks});
}

// --- questions

bool EnergyOverTimeMNG::Recovering() const { return Start() && !IsFull(); }

int EnergyOverTimeMNG::RemainingSeconds() const {
    return IsFull() ? 0 : static_cast<int>(std::max(0.0, Interval().TotalSeconds() - Waited().TotalSeconds()));
}

int EnergyOverTimeMNG::GetEnergyMaxRemainingSeconds() const {
    const PlayerMNG& player = PlayerMNG::Required();
    const int missing = player.getMaxEnergyPieces() - player.EnergyPieces();
    const int intervals = (missing + ENERGY_PIECES_RECOVERY - 1) / ENERGY_PIECES_RECOVERY;
    return static_cast<int>(std::max(0.0, intervals * Interval().TotalSeconds() - Waited().TotalSeconds()));
}

ENGINE_LASTING(EnergyOverTimeMNG);

}  // namespace kickvane
