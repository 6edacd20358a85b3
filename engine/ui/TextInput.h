#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace engine {

enum class Key;

// A field to type in: <input name="Input_Name" size="484 104" hint="K_TypeName" limit="12"/>. It writes into its child
// "Label", which it makes when there is none. Letters that its font lacks are left out, and it flashes red when there
// is no room for another one. With enter="A;B" the Enter key taps the first of these buttons beside it that is shown.
class TextInput : public Component, public TouchTarget {
public:
    Event<> Changed;  // typed or set
    Event<> Ended;    // left, in whatever way

    const std::string& Text() const { return m_text; }
    void SetText(std::string_view text);
    void SetTextQuietly(std::string_view text);

    // The colour of what is written.
    Color Ink() const { return m_ink.top; }
    void SetInk(Color ink);

    bool IsFocused() const { return Focused() == this; }
    void Focus();
    void Leave();
    // The field that takes what is typed; none when there is none. Hosts ask it when to offer a keyboard.
    static TextInput* Focused();

    // Of the caret, in pixels: there the player looks when he chooses between letters.
    Vector2 CaretPixels() const;

    void OnTap() override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void OnKey(engine::Key key);
    void OnTyped(std::string text);
    void OnComposed(std::string text);
    void Replace(std::u32string characters, int caret);
    void TapEnterButton();
    void Show();
    void ShowCaret(int place);
    void ShowThatItIsFull();

    std::string m_text;
    std::string m_composed;  // shown at the caret, not yet part of the text
    std::string m_enterButtons;
    TextKey m_hint;
    int m_limit = 0, m_caret = 0;  // the caret counts characters
    bool m_isSelected = false;     // all of it: what is typed takes its place
    Ref<Label> m_label;
    Ref<Widget> m_caretMark;
    Paint m_ink;
    double m_blinkStart = 0;
};

}  // namespace engine
