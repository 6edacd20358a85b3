#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

// Beside a grid or table inside a scroll view: after a drag the nearest child comes to the middle. In a row,
// a notch of the wheel brings the next one. With snaps="false" only code moves it, and never past the ends of a list.
class CentreOnChild : public Component {
public:
    Event<SceneObject*> Centring;  // begins, with the child or none
    Event<> Finished;

    SceneObject* Centred() const { return m_centred; }
    void CentreOn(SceneObject* child);
    void CentreNearest();

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

protected:
    // How the scroll view gets there: a class may have another way. It ends with Finish().
    virtual void Glide(ScrollView& view, Vector2 localPosition, SceneObject* child);
    void Finish() { Finished(); }
    float m_strength = 8;

private:
    void CentreNeighbour(int step);
    ScrollView* View() const { return Object().GetInParents<ScrollView>(); }
    Ref<SceneObject> m_centred;
    bool m_snaps = true, m_atStart = true;
};

}  // namespace engine
