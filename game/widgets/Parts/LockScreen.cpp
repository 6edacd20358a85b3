#include "game/widgets/Parts/LockScreen.h"

#include "engine/ui/Touch.h"

namespace kickvane {

ENGINE_COMPONENT(LockScreen);

namespace {
engine::Ref<LockScreen> g_lockScreen;
}

bool LockScreen::Locked() { return g_lockScreen && g_lockScreen->m_panel->IsActiveSelf(); }

void LockScreen::Lock(float lockTime) {
    if (!g_lockScreen) return;
    g_lockScreen->m_panel->SetActive(true);
    g_lockScreen->After(lockTime, &LockScreen::UnlockImmediate);
}

void LockScreen::UnlockImmediate() {
    if (!g_lockScreen) return;
    g_lockScreen->CancelAllAfter();  // none of several locks may end a later one
    g_lockScreen->m_panel->SetActive(false);
}

void LockScreen::OnCreated() {
    m_panel = Object().ChildAt(0);
    m_panel->Require<engine::TapArea>().SetSeeThrough();
    g_lockScreen = this;
}

}  // namespace kickvane
