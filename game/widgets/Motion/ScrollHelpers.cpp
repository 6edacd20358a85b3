#include "game/widgets/Motion/ScrollHelpers.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Tween.h"

namespace kickvane {

ENGINE_COMPONENT(UIScrollViewResetPosition);
ENGINE_COMPONENT(CommentsUICenterOnChild);
ENGINE_COMPONENT(OffsettedUICenterOnChild);

// --- back to the start

void FixTable(engine::ScrollView& shelf) {
    shelf.Find<engine::Layout>("Table")->Reposition();
    shelf.ResetPosition();
    shelf.Require<engine::TweenAlpha>().JumpToStart();
    shelf.Require<engine::TweenAlpha>().PlayForward();
}

void UIScrollViewResetPosition::DescribeFields(engine::FieldList& fields) {
    fields.Optional("scrollView", m_scrollView);
    fields("invokeDelay", m_invokeDelay);
    fields("updateDelay", m_updateDelay);
}

void UIScrollViewResetPosition::ResetPosition() {
    if (!m_scrollView) m_scrollView = Get<engine::ScrollView>();
    if (m_scrollView && m_scrollView->Object().IsActive()) Routine(ResetLater());
}

void UIScrollViewResetPosition::DelayedResetPosition() {
    After(m_invokeDelay, &UIScrollViewResetPosition::ResetPosition);
}

engine::Task<> UIScrollViewResetPosition::ResetLater() {
    co_await engine::Seconds(m_updateDelay);
    if (m_scrollView) m_scrollView->ResetPosition();
}

// --- centring

void FilledCentreOnChild::DescribeFields(engine::FieldList& fields) {
    CentreOnChild::DescribeFields(fields);
    fields.Optional("parentPanel", m_parentPanel);
    fields("panelHeightProportion", m_panelHeightProportion);
}

void FilledCentreOnChild::CheckChildrenHeight() {
    const auto* panel = m_parentPanel ? m_parentPanel.Get() : Object().GetInParents<engine::Panel>();
    if (!panel) return;
    const float limit = panel->LocalRect().height * m_panelHeightProportion;
    float height = 0;
    for (engine::SceneObject* child : Object().Children()) {
        if (const engine::Widget* widget = Measured(*child)) height += widget->Height();
        if (height < limit) continue;
        m_enableCenterOn = true;
        OnFilled(*child);
        return;
    }
}

void FilledCentreOnChild::Glide(engine::ScrollView& view, engine::Vector2 localPosition, engine::SceneObject* child) {
    if (!m_enableCenterOn) return CheckChildrenHeight();
    CentreOnChild::Glide(view, localPosition + Move(view, *child), child);
}

engine::Widget* CommentsUICenterOnChild::Measured(engine::SceneObject& child) const {
    auto* comment = child.FindOptional<engine::Widget>("Label_Comment/Base_Comment");
    return comment ? comment : child.Get<engine::Widget>();
}

engine::Vector2 CommentsUICenterOnChild::Move(engine::ScrollView& view, engine::SceneObject& child) const {
    const engine::Widget* comment = Measured(child);
    return {0, (comment ? comment->Height() : 0) / 2 - view.GetPanel().LocalRect().height / 2};
}

void OffsettedUICenterOnChild::DescribeFields(engine::FieldList& fields) {
    FilledCentreOnChild::DescribeFields(fields);
    fields("path", m_path);
    fields("offset", m_offset);
}

engine::Widget* OffsettedUICenterOnChild::Measured(engine::SceneObject& child) const {
    return child.FindOptional<engine::Widget>(m_path);
}

}  // namespace kickvane
