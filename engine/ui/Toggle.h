#pragma once

#include "engine/ui/Button.h"

namespace engine {

// On or off. Flips at a tap, then tells. Shows its children "On" and "Off", when it has them, for its state.
// <toggle name="Toggle_Music" on="true"/> looks like the theme's switch unless it has a shape or children.
class Toggle : public Component, public TouchTarget {
public:
    Event<> Changed;

    bool IsOn() const { return m_on; }
    void SetOn(bool on);
    void SetOnQuietly(bool on);

    void OnTap() override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

private:
    void Show();
    bool m_on = false, m_drawsSwitch = false;
};

}  // namespace engine
