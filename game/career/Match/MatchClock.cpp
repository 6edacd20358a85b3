#include "game/career/Match/MatchClock.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/storage/Settings.h"
#include "game/system/Saving/SettingsKeys.h"

namespace kickvane {

bool MatchClock::TimeCounter(float minutes) {
    constexpr std::array MinuteMilliseconds{500.0F, 300.0F, 100.0F};  // by speed
    m_milliseconds += engine::Clock::FrameSeconds() * 1000;
    const float minute = m_isFast ? 1 : MinuteMilliseconds[static_cast<std::size_t>(getVelocidad())];
    if (m_milliseconds < minute * minutes) return false;
    BeginStep();
    return true;
}

int MatchClock::getVelocidad() { return std::clamp(engine::Settings::GetInt(PlayerPrefKeys::MATCH_SPEED(), 1), 0, 2); }
void MatchClock::SetVelocidad(int speed) { engine::Settings::SetInt(PlayerPrefKeys::MATCH_SPEED(), speed); }

}  // namespace kickvane
