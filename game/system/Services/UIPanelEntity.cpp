#include "game/system/Services/UIPanelEntity.h"

#include "engine/ui/Widget.h"
#include "game/system/Services/Services.h"
#include "game/system/Services/UISystem.h"

namespace kickvane {

void IPanelArgs::Release() { Services::Reference->Release(this); }

void UIPanelEntity::DescribeFields(engine::FieldList& fields) {
    fields.Optional("content", m_UIContent);
    fields("contentTopOffset", m_enableUIContentTopOffset);
}

void UIPanelEntity::OnInit(IPanelArgs*) {
    if (auto* widget = Get<engine::Widget>()) widget->SetAnchor(engine::AnchorTo::Fill);
    if (!m_enableUIContentTopOffset || !m_UIContent) return;
    if (auto* content = m_UIContent->Get<engine::Widget>()) {
        content->SetHeight(content->Height() - UIContentTopOffset);
        m_UIContent->SetLocalPosition(m_UIContent->LocalPosition() - engine::Vector3{0, UIContentTopOffset / 2, 0});
    }
}

void UIPanelEntity::OnClose(bool, IPanelArgs*) {
    m_openFlows.Stop();
    if (IsPopUpSequence && Services::UI && Services::UI->IsPopUpSequenceRunning) Services::UI->PopUpUI();
}

void UIPanelEntity::Close() {
    if (Services::UI) Services::UI->ClosePanel(this);
}

bool UIPanelEntity::TakeBack() {
    Close();
    return true;
}

}  // namespace kickvane
