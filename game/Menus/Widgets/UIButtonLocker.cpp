/*
 * Switches off a button's tap area on a tap and switches it on again after a delay. OnStart ties
 * LockButton to the tap, and ForceLockAllButton calls it on the lockers it finds, without a tap.
 */
#include "game/Menus/Widgets/UIButtonLocker.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"

namespace kickvane {

ENGINE_COMPONENT(UIButtonLocker);

void UIButtonLocker::DescribeFields(engine::FieldList& fields) { fields("seconds", m_seconds); }

void UIButtonLocker::OnStart() {
    if (auto* button = Get<engine::Button>()) button->Tapped.Add(this, &UIButtonLocker::LockButton);
}

void UIButtonLocker::LockButton() {
    auto* area = Get<engine::TapArea>();
    // Without a tap area there is nothing to lock, so no unlocking is scheduled either.
    if (!area) return;
    area->SetEnabled(false);
    After(m_seconds, &UIButtonLocker::UnlockButton);
}

void UIButtonLocker::UnlockButton() {
    if (auto* area = Get<engine::TapArea>()) area->SetEnabled(true);
}

void UIButtonLocker::ForceLockAllButton() {
    for (UIButtonLocker* locker : engine::Scenes::FindComponents<UIButtonLocker>(true)) locker->LockButton();
}

}  // namespace kickvane
