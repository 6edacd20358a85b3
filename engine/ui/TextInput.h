#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace engine {

// A field to type in. <input name="Input_Name" size="484 104" hint="K_TypeName" limit="12"/>
class TextInput : public Component, public TouchTarget {
public:
    Event<> Changed;    // typed or set
    Event<> Submitted;  // Enter
    Event<> Ended;      // left, in whatever way
    static TextInput* Current();

    const std::string& Text() const { return m_text; }
    void SetText(std::string_view text);
    void SetTextQuietly(std::string_view text);
    void SetLimit(int units) { m_limit = units; }  // UTF-16 units; 0 for none

    bool IsFocused() const;
    void Focus();
    void Leave();
    static TextInput* Focused();

    void OnPress(bool down) override;
    void OnTap() override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void Insert(std::string_view text);
    void Show();
    void TakeKeys();

    std::string m_text;
    TextKey m_hint;
    int m_limit = 0, m_caret = 0;  // the caret counts characters
    bool m_password = false;
    Ref<Label> m_label;
    Ref<Widget> m_caretMark;
    double m_blinkStart = 0;
};

}  // namespace engine
