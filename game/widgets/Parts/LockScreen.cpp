#include "game/widgets/Parts/LockScreen.h"

#include <limits>

#include "engine/ui/Touch.h"

namespace kickvane {

ENGINE_COMPONENT(LockScreen);

namespace {
engine::Ref<LockScreen> g_lockScreen;
}

bool LockScreen::Locked() { return g_lockScreen && g_lockScreen->m_locked; }

void LockScreen::Lock(float lockTime) {
    if (!g_lockScreen) return;
    g_lockScreen->m_locked = true;
    if (engine::SceneObject* panel = g_lockScreen->Object().ChildAt(0)) panel->SetActive(true);
    g_lockScreen->After(lockTime, &LockScreen::Unlock);
}

void LockScreen::UnlockImmediate() {
    if (!Locked()) return;
    g_lockScreen->CancelAllAfter();
    g_lockScreen->Unlock();
}

void LockScreen::OnCreated() {
    g_lockScreen = this;
    // He sees the page through it all the time: that isn't new afterwards.
    if (engine::SceneObject* panel = Object().ChildAt(0))
        panel->Require<engine::TapArea>().Rest(std::numeric_limits<float>::infinity());
    Unlock();
}

void LockScreen::Unlock() {
    m_locked = false;
    if (engine::SceneObject* panel = Object().ChildAt(0)) panel->SetActive(false);
}

}  // namespace kickvane
