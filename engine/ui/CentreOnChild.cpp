#include "engine/ui/CentreOnChild.h"

#include <algorithm>

namespace engine {

ENGINE_COMPONENT(CentreOnChild);

void CentreOnChild::DescribeFields(FieldList& fields) {
    fields("strength", m_strength);
    fields("snaps", m_snaps);
}

void CentreOnChild::OnEnabled() {
    ScrollView* view = View();
    if (!view || !m_snaps) return;
    view->DragFinished.AddOnce(this, &CentreOnChild::CentreNearest);
    if (view->CanMoveDown()) return;
    view->TakeNotch = [self = Ref<CentreOnChild>(this)](int step) {
        if (self) self->CentreNeighbour(step);
    };
}

void CentreOnChild::OnDisabled() {
    if (ScrollView* view = View()) view->DragFinished.Remove(this, &CentreOnChild::CentreNearest);
}

// A row is there already when it is shown for the first time.
void CentreOnChild::OnLateFrame() {
    if (!std::exchange(m_atStart, false) || !m_snaps) return;
    ScrollView* view = View();
    if (!view || view->CanMoveDown()) return;
    CentreNearest();
    if (m_centred) view->MoveBy(-view->WayFromMiddle(*m_centred));
}

void CentreOnChild::CentreNearest() {
    const ScrollView* view = View();
    if (!view) return;
    // A flick carries on to the next child.
    const Vector2 carried = view->Speed() * 0.15F;
    SceneObject* nearest = nullptr;
    float least = 1e9F;
    for (SceneObject* child : Object().Children()) {
        if (!child->IsActiveSelf()) continue;
        const float way = (view->WayFromMiddle(*child) + carried).Length();
        if (way >= least) continue;
        least = way;
        nearest = child;
    }
    CentreOn(nearest);
}

void CentreOnChild::CentreNeighbour(int step) {
    std::vector<SceneObject*> row = Object().Children();
    std::erase_if(row, [](const SceneObject* child) { return !child->IsActiveSelf(); });
    const auto centred = std::ranges::find(row, m_centred.Get());
    if (centred == row.end()) return CentreNearest();
    const auto next = centred - row.begin() + step;
    if (next >= 0 && next < std::ssize(row)) CentreOn(row[static_cast<std::size_t>(next)]);
}

void CentreOnChild::CentreOn(SceneObject* child) {
    m_atStart = false;
    m_centred = child;
    ScrollView* view = View();
    if (view && child) {
        const Vector2 place = view->Object().LocalPosition().XY() - view->WayFromMiddle(*child);
        Glide(*view, m_snaps ? place : view->Inside(place), child);
    }
    Centring(child);
}

void CentreOnChild::Glide(ScrollView& view, Vector2 localPosition, SceneObject*) {
    const Ref<CentreOnChild> self(this);
    view.SpringTo(localPosition, m_strength, [self] {
        if (self) self->Finish();
    });
}

}  // namespace engine
