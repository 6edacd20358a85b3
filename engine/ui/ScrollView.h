#pragma once

#include <functional>

#include "engine/ui/Panel.h"

namespace engine {

enum class ScrollAxes { Vertical, Horizontal, Both };
constexpr auto FieldNames(ScrollAxes) { return std::array{"vertical", "horizontal", "both"}; }

// Moves its object's panel under its own clip: <scroll name="Scroll View" size="1008 1316"><table .../></scroll>.
// Drags on anything inside move it. Off: no dragging, while taps still work.
class ScrollView : public Component {
public:
    Event<> DragStarted, DragFinished, Stopped;

    Panel& GetPanel() const { return *Get<Panel>(); }
    bool CanMoveAcross() const;
    bool CanMoveDown() const;
    bool IsDragging() const { return m_dragging; }

    // Back to its start, by the bounds of what it holds now.
    void ResetPosition();
    void MoveBy(Vector2 delta);
    // Springs back into its bounds; at once when asked for.
    void Restrict(bool instantly = false);
    // Glides to where the panel's object has this local position.
    void SpringTo(Vector2 localPosition, float strength = 8, std::function<void()> finished = {});
    void StopMoving();
    void SetFrozen(bool frozen) { m_frozen = frozen; }

    // Driven by fingers, or by code in their place.
    void Press(bool down);
    void Drag(Vector2 delta);
    void Wheel(float steps);

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    Rect ContentBounds() const;
    Vector2 Outside() const;
    void Shift(Vector2 delta);

    ScrollAxes m_axes = ScrollAxes::Vertical;
    bool m_dragging = false, m_pressed = false, m_frozen = false, m_springs = true, m_alwaysMoves = false;
    Vector2 m_speed, m_startPosition, m_startClip;
    bool m_gliding = false;
    Vector2 m_glideTo;
    float m_glideStrength = 8;
    std::function<void()> m_glideFinished;
};

// Beside a grid or table inside a scroll view: after a drag the nearest child comes to the middle.
class CentreOnChild : public Component {
public:
    Event<SceneObject*> Centring;  // begins, with the child or none
    Event<> Finished;

    SceneObject* Centred() const { return m_centred; }
    void CentreOn(SceneObject* child);
    void CentreNearest();
    void SetStrength(float strength) { m_strength = strength; }

    void DescribeFields(FieldList& fields) override;
    void OnStart() override;
    void OnDisabled() override;

protected:
    // How the scroll view gets there; another way may be had by a class of its own.
    virtual void Glide(ScrollView& view, Vector2 localPosition, SceneObject* child);
    void Finish();
    float m_strength = 8;

private:
    ScrollView* View() const;
    Ref<SceneObject> m_centred;
    bool m_atStart = true;
};

}  // namespace engine
