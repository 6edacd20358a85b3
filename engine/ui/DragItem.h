#pragma once

#include "engine/ui/Touch.h"

namespace engine {

// Something to drag onto something else. Dragging makes a copy, from the template named, that follows the finger:
// <DragItem copy="Assets/…/Booster"/>. The steps, in their order: OnDragBegins (may refuse) → the copy is made → on the
// copy OnCopied(source), OnCopyBegins (may refuse), moved below the drag root; when the finger is lifted, on the copy
// again OnCopyEnds, OnReleased(object under the finger), OnDropped. A class may change any. A finger that got lost, or
// an item that is hidden, drops it nowhere.
class DragItem : public Component, public TouchTarget {
public:
    // Where copies lie while they move; without it, the page.
    static void SetDragRoot(SceneObject* root);

    bool OnDragStart() override;
    void OnDrag(Vector2 delta) override;
    void OnDragEnd() override;
    void OnDisabled() override { Drop(nullptr); }
    void DescribeFields(FieldList& fields) override;

protected:
    virtual bool OnDragBegins() { return true; }
    virtual SceneObject* MakeCopy();
    virtual void OnCopied(DragItem& /*source*/) {}
    virtual void OnReleased(SceneObject* /*surface*/) {}
    // At last: the copy goes away.
    virtual void OnDropped() { Object().Destroy(); }

private:
    void Drop(SceneObject* surface);

    TemplateName m_template;
    Ref<DragItem> m_copy;
};

}  // namespace engine
