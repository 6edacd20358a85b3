/*
 * Gives energy pieces back for time that has passed since a stored start, which is kept in the
 * settings and so outlasts the game. Loading a profile reads the start and begins a loop that
 * checks once a second, crediting only in the menu, until the energy is full. Credits move the
 * start forward by whole intervals. Callbacks from the player, luxury and tutorial managers stop
 * the loop, resume it or change the interval, so those managers must exist when this component
 * starts.
 */
#include "game/Shop/EnergyOverTimeMNG.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/Career/PlayerMNG.h"
#include "game/Framework/OvGameManager.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Tutorial/TutorialManager.h"
#include "game/World/OvValues.h"

namespace kickvane {

using engine::Clock;
using engine::DateTime;
using engine::TimeSpan;

namespace {

// Stored instead of a date while nothing is waited for, and also the default when no text is
// stored.
constexpr const char* NotCounting = "NULL";

bool TutorialPlays() { return TutorialManager::Required().PlayingTutorial(); }

// Since when the next pieces are waited for; none while the energy is full.
std::optional<DateTime> StoredStart() {
    return DateTime::Parse(engine::Settings::GetText(PlayerPrefKeys::LAST_DATE_ENERGY_RECOVER(), NotCounting));
}

void StoreStart(const std::string& text) {
    engine::Settings::SetText(PlayerPrefKeys::LAST_DATE_ENERGY_RECOVER(), text);
    engine::Settings::Save();
}

}  // namespace

// Luxury shortens the wait: 10 minutes less 3 would give 420 seconds. At least one second remains,
// because the result is used as a divisor.
int EnergyOverTimeMNG::IntervalSeconds() {
    const int minutes = OvValues::MINUTES_PER_ENERGY_CONTAINER - LujoMNG::Required().getEnergyTotalLujo();
    return std::max(1, minutes * 60);
}

void EnergyOverTimeMNG::OnStart() {
    // The full interval without luxury holds until the first luxury update.
    m_recoveryTime = m_remainingSeconds = OvValues::MINUTES_PER_ENERGY_CONTAINER * 60;
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &EnergyOverTimeMNG::OnProfileLoaded);
    PlayerMNG::Required().OnEnergyDataUpdatedCallback.AddOnce(this, &EnergyOverTimeMNG::OnEnergyUpdated);
    LujoMNG::Required().OnLuxuryUpdatedCallback.AddOnce(this, &EnergyOverTimeMNG::OnLuxuryUpdated);
    TutorialManager::Required().OnTutorialEndCallback.AddOnce(this, &EnergyOverTimeMNG::OnTutorialEnd);
}

void EnergyOverTimeMNG::OnDestroyed() {
    // Before loading, the start in memory is not the player's, and saving it would overwrite the
    // stored one.
    if (m_dataLoaded) SaveData();
}

void EnergyOverTimeMNG::OnProfileLoaded(int) {
    m_dataLoaded = false;
    LoadData();
}

void EnergyOverTimeMNG::LoadData() {
    if (const auto start = StoredStart())
        m_lastTimeChecked = *start;
    else
        ResetData();
    m_dataLoaded = true;
    BeginChecks();
}

// In UTC, so that travelling gives and takes nothing.
void EnergyOverTimeMNG::SaveData() { StoreStart(m_lastTimeChecked.Text(true)); }

void EnergyOverTimeMNG::ResetData() {
    m_lastTimeChecked = Clock::UtcNow();
    m_remainingSeconds = m_recoveryTime;  // the menu shows it before the first check, as after a drill
    SaveData();
}

// --- the checks

void EnergyOverTimeMNG::BeginChecks() {
    StopChecks();
    Run(Checks());
}

// A new number makes a loop that is still waiting end when it wakes, so BeginChecks can start
// another without two running on.
void EnergyOverTimeMNG::StopChecks() {
    m_recovering = false;
    ++m_checksNumber;
}

engine::Task<> EnergyOverTimeMNG::Checks() {
    // A credit that fills the energy ends the checks from within, and so may start new ones.
    const int number = m_checksNumber;
    while (number == m_checksNumber) {
        if (PlayerMNG::Required().HasMaxEnergy()) {
            m_remainingSeconds = 0;
            m_recovering = false;
            co_return;
        }
        m_recovering = true;
        // Outside the menu the loop only waits. No time is lost, since the next check counts from
        // the start and not from the last check.
        if (OvGameManager::Required().IsMenu()) CheckRecovery();
        co_await engine::Seconds(1);
    }
}

void EnergyOverTimeMNG::CheckRecovery() {
    PlayerMNG& player = PlayerMNG::Required();
    const DateTime now = Clock::UtcNow();
    if (m_lastTimeChecked > now) {
        // The clock was set back. Those hours have paid once: nothing comes until they are over again.
        m_remainingSeconds = static_cast<int>(std::min((m_lastTimeChecked - now).TotalSeconds(), 2e9));
        return;
    }
    if (player.HasMaxEnergy()) return;
    const auto elapsed = static_cast<float>((now - m_lastTimeChecked).TotalSeconds());
    if (elapsed >= static_cast<float>(m_recoveryTime)) {
        // With an interval of 600 and 1500 seconds gone, 2 intervals give 8 pieces, the start
        // moves on by 1200, and the 300 seconds left over count towards the next credit, leaving
        // 300 to wait.
        const double intervals = std::floor(elapsed / static_cast<float>(m_recoveryTime));
        // More than the maximum is lost anyway.
        player.AddEnergyPieces(static_cast<int>(std::min(intervals, 100.0)) * ENERGY_PIECES_RECOVERY);
        // Elapsed time was rounded to a float and may be slightly too long. Without the limit the
        // start could pass now and look like a clock set back.
        m_lastTimeChecked = std::min(m_lastTimeChecked + TimeSpan::Seconds(intervals * m_recoveryTime), now);
        SaveData();
    }
    const double sinceLast = (now - m_lastTimeChecked).TotalSeconds();
    m_remainingSeconds = player.HasMaxEnergy() ? 0 : static_cast<int>(std::floor(m_recoveryTime - sinceLast));
}

// --- what others do to the energy

void EnergyOverTimeMNG::ContinueCounting() {
    // Resumes from the stored start if there is one and a start was set before. After full energy
    // only the marker is stored, so counting begins now and the full time earns nothing.
    const auto start = StoredStart();
    if (start && m_lastTimeChecked.ticks != 0)
        m_lastTimeChecked = *start;
    else
        ResetData();
    BeginChecks();
}

void EnergyOverTimeMNG::OnEnergyUpdated() {
    if (PlayerMNG::Required().HasMaxEnergy()) {
        StoreStart(NotCounting);
        StopChecks();
        m_remainingSeconds = 0;
    } else if (!m_recovering && m_dataLoaded && !TutorialPlays()) {
        ContinueCounting();
    }
}

void EnergyOverTimeMNG::OnTutorialEnd() {
    if (PlayerMNG::Required().HasMaxEnergy())
        StoreStart(NotCounting);
    else if (!m_recovering && !TutorialPlays())
        ContinueCounting();
}

// The new interval also applies to time already waited, since the next check divides all of it by
// this value.
void EnergyOverTimeMNG::OnLuxuryUpdated() { m_recoveryTime = IntervalSeconds(); }

// Works out the wait without crediting or saving anything. With an interval of 600, 10 of 20
// pieces and a start 700 seconds ago, one interval counts as paid, which makes 14. The missing 6
// need two more credits: the next in 500 seconds, the last 600 later, so 1100 in all.
int EnergyOverTimeMNG::GetEnergyMaxRemainingSeconds() const {
    const PlayerMNG& player = PlayerMNG::Required();
    if (player.HasMaxEnergy()) return 0;
    const int interval = IntervalSeconds();
    const DateTime now = Clock::UtcNow();
    // Without a usable start the count begins now, so a whole interval lies ahead.
    DateTime start = StoredStart() && m_lastTimeChecked.ticks != 0 ? m_lastTimeChecked : now;
    int pieces = player.EnergyPieces();
    if (start <= now) {
        const double intervals =
            std::floor(static_cast<float>((now - start).TotalSeconds()) / static_cast<float>(interval));
        start = start + TimeSpan::Seconds(intervals * interval);
        pieces += static_cast<int>(std::min(intervals, 100.0)) * ENERGY_PIECES_RECOVERY;
    }
    const int missing = player.getMaxEnergyPieces() - pieces;
    if (missing <= 0) return 0;
    const double untilNext = start <= now ? std::max(0.0, std::floor(interval - (now - start).TotalSeconds()))
                                          : (start - now).TotalSeconds();
    // Missing pieces are rounded up to whole credits, less the one that untilNext already covers.
    return static_cast<int>(untilNext) +
           interval * ((missing + ENERGY_PIECES_RECOVERY - 1) / ENERGY_PIECES_RECOVERY - 1);
}

ENGINE_COMPONENT(EnergyOverTimeMNG);

}  // namespace kickvane
