#pragma once

#include "engine/core/Event.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace engine {

// A value from 0 to 1, shown by the width of a sprite, or by how much of it is filled when it fills round or
// fill="true". <bar name="Bar_Energy" size="330 48" value="0.62" color="green"/> makes its track and its child "Fill"
// from the theme; <bar name="Bar" bar="Path/To/Sprite"> moves a sprite of the file.
class ProgressBar : public Component {
public:
    Event<> Changed;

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
    void MakeParts(const Paint& paint);
    Ref<Sprite> m_foreground;
    float m_value = 0, m_fullWidth = 0, m_left = 0;
    int m_steps = 0;
    bool m_fills = false;
};

// A bar that the player drags: <slider name="Slider_Volume" size="484 32" value="0.6" color="blue"/>.
class Slider : public ProgressBar, public TouchTarget {
public:
    void OnPress(bool down) override;
    bool OnDragStart() override { return true; }
    void OnDrag(Vector2 delta) override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

protected:
    void Show() override;

private:
    void FollowFinger();
};

}  // namespace engine
