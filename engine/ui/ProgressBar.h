#pragma once

#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace engine {

// A value from 0 to 1, shown by the width of a child or, for round ones, by how much of it is filled.
// <bar name="Bar_Energy" size="330 48" value="0.62" fill="green"/> makes track and fill from the theme; with a child named
// by `foreground` it uses that one.
class ProgressBar : public Component {
public:
    Event<> Changed;
    static ProgressBar* Current();

    float Value() const { return m_value; }
    void SetValue(float value);
    void SetValueQuietly(float value);
    // The value keeps to this many steps; 0 for none.
    void SetSteps(int steps) { m_steps = steps; }
    int Steps() const { return m_steps; }
    Sprite* Foreground() const { return m_foreground; }

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

protected:
    virtual void Show();

private:
    Ref<Sprite> m_foreground;
    Paint m_paint;
    float m_value = 0, m_fullWidth = 0, m_left = 0;
    int m_steps = 0;
    bool m_makesParts = true;
};

// A bar that the player drags.
class Slider : public ProgressBar, public TouchTarget {
public:
    Event<> Released;

    void OnPress(bool down) override;
    bool OnDragStart() override { return true; }
    void OnDrag(Vector2 delta) override;
    void OnCreated() override;

protected:
    void Show() override;

private:
    void Follow();
    Ref<SceneObject> m_knob;
};

}  // namespace engine
