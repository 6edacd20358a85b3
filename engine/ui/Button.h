#pragma once

#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace engine {

// Something to tap, with the look of its object's sprite. Its children sink with it while it is held down.
// <button name="Button_Accept" shape="green" size="488 176" key="K_Accept" icon="26a1"/>
// The shape may name others for pressed and disabled. Key, text and icon make children "Label" and "Icon"; anything else
// can be written as children. `Object().Get<TapArea>()` switches touching alone off, without a change of looks.
class Button : public Component, public TouchTarget {
public:
    Event<> Tapped;
    // The button whose Tapped runs now.
    static Button* Current();

    // Off: grey, and no taps.
    bool IsInteractive() const { return m_interactive; }
    void SetInteractive(bool interactive);
    // Names of sounds are the game's: it listens to AnyTapped.
    const std::string& Sound() const { return m_sound; }
    static Event<Button&>& AnyTapped();

    void OnPress(bool down) override;
    void OnTap() override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowState();
    void Sink(float units);
    SoundName m_sound;
    bool m_interactive = true, m_down = false;
    float m_sunk = 0;
};

}  // namespace engine
