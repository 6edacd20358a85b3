#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"

#include <algorithm>
#include <array>

#include "engine/core/Clock.h"
#include "engine/scene/Runtime.h"

namespace kickvane {
namespace {

std::array<bool, 3> g_interfaceLocks{};
double g_buttonsLockedUntil = 0;

const bool g_cleared = engine::Runtime::AddResetWork([] {
    g_interfaceLocks = {};
    g_buttonsLockedUntil = 0;
});

}  // namespace

bool& ChallengeFlagsLockerButtons::Flag(TYPE_LOCK type) {
    const auto place = static_cast<std::size_t>(type);
    return g_interfaceLocks[place < g_interfaceLocks.size() ? place : 0];
}

bool ChallengeFlagsLockerButtons::IsLockedInterface() {
    return std::ranges::any_of(g_interfaceLocks, [](bool locked) { return locked; });
}

void ChallengeFlagsLockerButtons::LockChallengeButton(float timeLock) {
    const double until = engine::Clock::Time() + timeLock;
    g_buttonsLockedUntil = IsChallengeButtonsLocked() ? std::min(g_buttonsLockedUntil, until) : until;
}

bool ChallengeFlagsLockerButtons::IsChallengeButtonsLocked() { return engine::Clock::Time() < g_buttonsLockedUntil; }

bool ChallengeFlagsLockerButtons::TakesTap(float timeLock) {
    if (IsLockedInterface()) return false;
    LockChallengeButton(timeLock);
    return true;
}

}  // namespace kickvane
