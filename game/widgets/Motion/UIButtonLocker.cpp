#include "game/widgets/Motion/UIButtonLocker.h"

#include "engine/ui/Button.h"

namespace kickvane {

ENGINE_COMPONENT(UIButtonLocker);

void UIButtonLocker::DescribeFields(engine::FieldList& fields) { fields("seconds", m_seconds); }

void UIButtonLocker::OnStart() {
    if (auto* button = Get<engine::Button>()) button->Tapped.Add(this, &UIButtonLocker::LockButton);
}

void UIButtonLocker::LockButton() {
    if (auto* area = Get<engine::TapArea>()) area->Rest(m_seconds);
}

}  // namespace kickvane
