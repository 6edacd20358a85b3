#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace engine {

class Label;

// Something to tap, with the look of its object's sprite: <button name="Button_Accept" color="green" size="488 176"
// key="K_Accept" icon="26a1"/>. With a colour, text or icon it looks like the theme's button unless it has a shape or
// sprite; key, text and icon make children "Label" and "Icon". Anything else can be written as children. The theme's
// buttons go down while pressed, others get a little smaller.
// `Get<TapArea>()->SetEnabled(false)` takes the taps away without a change of looks.
class Button : public Component, public TouchTarget {
public:
    Event<> Tapped;
    // The button whose Tapped runs now.
    static Button* Current();
    // Runs after every tap on a button or toggle, with its sound: it may be gone itself by then.
    static Event<const std::string&>& AnyTapped();

    // Off: grey, and no taps.
    bool IsInteractive() const { return m_interactive; }
    void SetInteractive(bool interactive);
    // Another clip than a button's usual one, or "none".
    void SetSound(std::string_view sound) { m_sound = sound; }

    void OnPress(bool down) override;
    void OnTap() override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnDisabled() override;

private:
    void MakeParts(const std::string& text, const std::string& key, const std::string& icon);
    void ShowState();
    void Sink(float units);

    SoundName m_sound;
    std::string m_shape;
    Ref<Label> m_label;
    std::vector<Ref<SceneObject>> m_sunk;
    float m_sunkBy = 0;
    bool m_interactive = true, m_down = false;
};

}  // namespace engine
