/*
 * Keeps at most one hint on the page and connects its button to the launcher that asked for it.
 * Without a page nothing is shown.
 */
#include "game/Plays/SlowSwipeHint.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Page.h"
#include "game/Plays/TouchSwipeLauncher.h"

namespace kickvane {

using namespace engine;

namespace {
Ref<SceneObject> g_hint;
}

void SlowSwipeHint::Show(TouchSwipeLauncher& owner, void (TouchSwipeLauncher::*onOk)()) {
    // Comes first, as the new hint takes the only place where the old one is remembered.
    Dismiss();
    const Page* page = Scenes::FindComponent<Page>();
    if (!page) return;
    g_hint = Instantiate("Assets/ArtRes/Prefabs/Game/SlowSwipeHint", &page->Object());
    if (Button* ok = g_hint ? g_hint->FindOptional<Button>("Card/Button_Ok") : nullptr) ok->Tapped.Add(&owner, onOk);
}

void SlowSwipeHint::Dismiss() {
    if (g_hint) g_hint->Destroy();
}

}  // namespace kickvane
