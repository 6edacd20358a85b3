#pragma once

#include <functional>
#include <optional>

#include "engine/core/Event.h"
#include "engine/ui/Panel.h"

namespace engine {

enum class ScrollAxes { Vertical, Horizontal, Both };

// Moves its object's panel under its own clip: <scroll name="Scroll View" size="1008 1316"><table .../></scroll>.
// Drags on anything inside move it. Off: no dragging, while taps still work.
class ScrollView : public Component {
public:
    Event<> DragStarted, DragFinished;
    // When set, it takes the wheel's whole notches in the view's place: 1 is onwards, -1 back.
    std::function<void(int)> TakeNotch;

    Panel& GetPanel() const { return *Get<Panel>(); }
    bool CanMoveAcross() const { return m_axes != ScrollAxes::Vertical; }
    bool CanMoveDown() const { return m_axes != ScrollAxes::Horizontal; }
    bool IsDragging() const { return m_isDragging; }
    Vector2 Speed() const { return m_speed; }  // page units a second, from fingers alone
    // A finger has set it going, and it isn't nearly at rest.
    bool IsFlicked() const { return m_speed.Length() > 100; }

    // Back to the start of what it holds now.
    void ResetPosition();
    void MoveBy(Vector2 delta);
    // Brings the content back when it lies outside: springing, or at once.
    void Restrict(bool instantly = false);
    // How far an object of the content lies from the middle of the view, where it can be moved there.
    Vector2 WayFromMiddle(const SceneObject& object) const;
    // The nearest place to this one at which the content fills the view.
    Vector2 Inside(Vector2 localPosition) const;
    // Glides to where the panel's object has this local position.
    void SpringTo(Vector2 localPosition, float strength = 8, std::function<void()> finished = {});
    void StopMoving();
    // No finger holds it meanwhile, not even one that lay on it before.
    void SetFrozen(bool frozen);

    // Driven by fingers, or by code in their place.
    void Catch();  // stops a flick, perhaps outside: then it comes back
    void Press(bool down);
    void Drag(Vector2 delta);
    void Wheel(Vector2 notches);

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    struct Glide {
        Vector2 to;
        float strength;
        std::function<void()> finished;
    };
    Rect Content() const;
    // How far the content must move to lie inside again, once it has gone so far.
    Vector2 WayBack(Vector2 gone = {}) const;
    Vector2 Movable(Vector2 delta) const;
    void FollowEdges();
    void MeasureSpeed();
    void AdvanceGlide(float seconds);

    ScrollAxes m_axes = ScrollAxes::Vertical;
    float m_padding = 0;  // room before the first and after the last child
    bool m_isDragging = false, m_isPressed = false, m_isFrozen = false, m_resets = false, m_takesWheel = true;
    bool m_isCentred = false;  // what is smaller than the view lies in its middle
    float m_notches = 0;       // touch pads turn the wheel by parts of one
    Vector2 m_speed, m_dragged;
    Rect m_edges;  // of the view, at rest
    std::optional<Glide> m_glide;
};

}  // namespace engine
