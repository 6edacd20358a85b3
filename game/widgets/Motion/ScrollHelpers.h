#pragma once

#include "engine/ui/CentreOnChild.h"

namespace kickvane {

// A shelf that holds other things now shows them from its start, and fades in.
void FixTable(engine::ScrollView& shelf);

// Puts a list back to its start once it has been filled.
// On no screen yet.
class UIScrollViewResetPosition : public engine::Component {
public:
    void ResetPosition();
    void DelayedResetPosition();
    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Task<> ResetLater();
    engine::Ref<engine::ScrollView> m_scrollView;
    float m_invokeDelay = 0.15F, m_updateDelay = 0.1F;  // seconds
};

// Centres only once the entries fill the panel; a short list stays where it is.
class FilledCentreOnChild : public engine::CentreOnChild {
public:
    bool EnableCenterOn() const { return m_enableCenterOn; }
    void DescribeFields(engine::FieldList& fields) override;

protected:
    explicit FilledCentreOnChild(float panelHeightProportion) : m_panelHeightProportion(panelHeightProportion) {}
    void Glide(engine::ScrollView& view, engine::Vector2 localPosition, engine::SceneObject* child) override;
    virtual engine::Widget* Measured(engine::SceneObject& child) const = 0;
    virtual engine::Vector2 Move(engine::ScrollView& view, engine::SceneObject& child) const = 0;
    virtual void OnFilled(engine::SceneObject&) {}
    void CheckChildrenHeight();

private:
    engine::Ref<engine::Panel> m_parentPanel;
    float m_panelHeightProportion;  // of the panel's height that the entries have to fill
    bool m_enableCenterOn = false;
};

// Keeps the newest entry near the lower edge. An entry is as high as its "Label_Comment/Base_Comment".
// On no screen yet.
class CommentsUICenterOnChild : public FilledCentreOnChild {
public:
    CommentsUICenterOnChild() : FilledCentreOnChild(1) {}

protected:
    engine::Widget* Measured(engine::SceneObject& child) const override;
    engine::Vector2 Move(engine::ScrollView& view, engine::SceneObject& child) const override;
    void OnFilled(engine::SceneObject& child) override { CentreOn(&child); }
};

// Centres with a distance. An entry is as high as the widget at a path below it.
// On no screen yet.
class OffsettedUICenterOnChild : public FilledCentreOnChild {
public:
    OffsettedUICenterOnChild() : FilledCentreOnChild(0) {}
    void DescribeFields(engine::FieldList& fields) override;

protected:
    engine::Widget* Measured(engine::SceneObject& child) const override;
    engine::Vector2 Move(engine::ScrollView&, engine::SceneObject&) const override { return m_offset; }

private:
    std::string m_path;
    engine::Vector2 m_offset;
};

}  // namespace kickvane
