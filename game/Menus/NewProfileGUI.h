#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class TextInput;
}  // namespace engine

namespace kickvane {

// The screen on which a new player says who he is.
class NewProfileGUI : public engine::Component {
public:
    static constexpr int LastNumber = 11;
    int Nation = 42;
    int TShirtNumber = 1;

    void ButtonNextTShirt() { TurnNumber(1); }
    void ButtonPrevTShirt() { TurnNumber(-1); }
    void ButtonAcceptClick();
    void ButtonCancelClick();

    void OnStart() override;

private:
    void OnNameChanged();
    void TurnNumber(int step);
    void ShowNumber();

    engine::Ref<engine::TextInput> m_name;
    engine::Ref<engine::Label> m_number;
    engine::Ref<engine::Button> m_next, m_previous, m_accept;
};

}  // namespace kickvane
