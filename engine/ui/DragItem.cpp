#include "engine/ui/DragItem.h"

#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/ui/Page.h"

namespace engine {
namespace {
Ref<SceneObject> s_dragRoot;
}

ENGINE_COMPONENT(DragItem);

void DragItem::SetDragRoot(SceneObject* root) { s_dragRoot = root; }
void DragItem::DescribeFields(FieldList& fields) { fields.Optional("copy", m_template); }

SceneObject* DragItem::MakeCopy() { return Instantiate(m_template, Object().Parent()); }

bool DragItem::OnDragStart() {
    if (!IsRunning() || !OnDragBegins()) return false;
    SceneObject* made = MakeCopy();
    DragItem* copy = made ? made->Get<DragItem>() : nullptr;
    if (!copy) return false;
    made->SetLocalPosition(Object().LocalPosition());
    // The copy must not hide what lies under the finger.
    for (TapArea* area : made->GetAllInChildren<TapArea>(true)) area->SetEnabled(false);
    copy->OnCopied(*this);
    SceneObject* root = s_dragRoot;
    if (!root)
        if (Page* page = Page::Of(Object())) root = &page->Object();
    made->SetParent(root);
    m_copy = copy;
    return true;
}

void DragItem::OnDrag(Vector2 delta) {
    const Page* page = Page::Of(Object());
    if (!m_copy || !page) return;
    SceneObject& copy = m_copy->Object();
    copy.SetPosition(copy.Position() + page->Object().LocalToWorld().Direction({delta.x, delta.y, 0}));
}

void DragItem::OnDragEnd() { Drop(Input::IsLost() ? nullptr : Touch::ObjectBelow()); }

void DragItem::Drop(SceneObject* surface) {
    const Ref<DragItem> copy = std::exchange(m_copy, Ref<DragItem>());
    if (copy) copy->OnReleased(surface);
    if (copy) copy->OnDropped();
}

}  // namespace engine
