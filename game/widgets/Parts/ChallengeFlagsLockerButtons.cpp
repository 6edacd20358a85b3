#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"

#include <algorithm>
#include <array>

#include "engine/scene/Runtime.h"
#include "engine/tasks/Waits.h"

namespace kickvane {
namespace {

std::array<bool, 3> g_interfaceLocks{};
bool g_buttonsLocked = false;

const bool g_cleared = engine::Runtime::AddResetWork([] {
    g_interfaceLocks = {};
    g_buttonsLocked = false;
});

engine::Task<> UnlockAfter(float seconds) {
    co_await engine::Seconds(seconds);
    g_buttonsLocked = false;
}

}  // namespace

bool& ChallengeFlagsLockerButtons::Flag(TYPE_LOCK type) {
    const auto place = static_cast<std::size_t>(type);
    return g_interfaceLocks[place < g_interfaceLocks.size() ? place : 0];
}

bool ChallengeFlagsLockerButtons::IsLockedInterface() {
    return std::ranges::any_of(g_interfaceLocks, [](bool locked) { return locked; });
}

void ChallengeFlagsLockerButtons::LockChallengeButton(float timeLock) {
    g_buttonsLocked = true;
    engine::Forget(UnlockAfter(timeLock), "the lock of the challenge buttons");
}

bool ChallengeFlagsLockerButtons::IsChallengeButtonsLocked() { return g_buttonsLocked; }

bool ChallengeFlagsLockerButtons::TakesTap(float timeLock) {
    if (IsLockedInterface()) return false;
    LockChallengeButton(timeLock);
    return true;
}

}  // namespace kickvane
