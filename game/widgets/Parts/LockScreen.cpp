#include "game/widgets/Parts/LockScreen.h"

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
    if (engine::SceneObject* panel = g_lockScreen->Object().ChildAt(0)) {
        panel->SetActive(true);
        panel->Require<engine::TapArea>().Rest(lockTime);  // he sees the page all the time: it isn't new afterwards
    }
    g_lockScreen->After(lockTime, &LockScreen::Unlock);
}

void LockScreen::UnlockImmediate() {
    if (!Locked()) return;
    g_lockScreen->CancelAllAfter();
    g_lockScreen->Unlock();
}

void LockScreen::OnCreated() {
    g_lockScreen = this;
    Unlock();
}

void LockScreen::Unlock() {
    m_locked = false;
    if (engine::SceneObject* panel = Object().ChildAt(0)) panel->SetActive(false);
}

}  // namespace kickvane
