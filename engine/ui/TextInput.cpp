#include "engine/ui/TextInput.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/graphics/Font.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Page.h"
#include "engine/ui/Sprite.h"

namespace engine {
namespace {
Ref<TextInput> s_focused;
constexpr float Margin = 32;
}  // namespace

ENGINE_WIDGET(TextInput, "input");

TextInput* TextInput::Focused() { return s_focused; }

void TextInput::DescribeFields(FieldList& fields) {
    Sprite& look = *Object().GetOrAdd<Sprite>();
    look.DescribeFields(fields);
    if (look.ShapeName().empty() && look.SpriteName().empty()) look.SetSprite("input");
    fields("text", m_text);
    fields("hint", m_hint);
    fields("limit", m_limit);
    fields("enter", m_enterButtons);
    if (ChildOptional("Label")) return;
    Label* label = SceneObject::Make("Label", &Object())->Add<Label>();
    label->SetStyle("input");
    label->SetAlign(TextAlign::Left);
    label->SetSize({look.Width() - 2 * Margin, look.Height()});
}

void TextInput::OnCreated() {
    Object().GetOrAdd<TapArea>();
    m_label = FindOptional<Label>("Label");
    if (m_label) {
        m_ink = m_label->GetColor();
        auto* mark = SceneObject::Make("Caret", &m_label->Object())->Add<Sprite>();
        mark->SetSprite("white");
        mark->SetPaint(m_ink);
        mark->SetSize({4, m_label->Style().size});
        mark->SetEnabled(false);
        m_caretMark = mark;
    }
    Show();
}

void TextInput::OnDisabled() { Leave(); }

void TextInput::SetTextQuietly(std::string_view text) {
    m_isSelected = false;
    m_text = m_limit > 0 ? TextStart(text, m_limit) : std::string(text);
    m_caret = static_cast<int>(CodePoints(m_text).size());
    Show();
}

void TextInput::SetText(std::string_view text) {
    const std::string before = m_text;
    SetTextQuietly(text);
    if (before != m_text) Changed();
}

void TextInput::Focus() {
    if (IsFocused()) return;
    if (s_focused) s_focused->Leave();
    s_focused = this;
    Input::KeyPressed().Add(this, &TextInput::OnKey);
    Input::TextTyped().Add(this, &TextInput::OnTyped);
    Input::TextComposed().Add(this, &TextInput::OnComposed);
    Show();
}

void TextInput::Leave() {
    if (!IsFocused()) return;
    s_focused = nullptr;
    Input::KeyPressed().RemoveAllOf(this);
    Input::TextTyped().RemoveAllOf(this);
    Input::TextComposed().RemoveAllOf(this);
    m_composed.clear();
    m_isSelected = false;
    Show();
    Ended();
}

void TextInput::OnTap() {
    Focus();
    m_isSelected = false;
    const Page* page = Page::Of(Object());
    if (m_label && page && !m_text.empty())
        m_caret = m_label->CharacterAt(page->FromPage(m_label->Object(), Touch::PagePoint()));
    Show();
}

void TextInput::Replace(std::u32string characters, int caret) {
    const std::string text = FromCodePoints(characters);
    if (m_limit > 0 && TextLength(text) > m_limit) return;
    m_text = text;
    m_caret = caret;
    m_isSelected = false;
    Show();
    Changed();
}

void TextInput::OnComposed(std::string text) {
    m_composed = std::move(text);
    Show();
}

void TextInput::OnTyped(std::string text) {
    m_composed.clear();
    std::u32string characters = m_isSelected ? std::u32string() : CodePoints(m_text), typed = CodePoints(text);
    Font* font = m_label ? &Font::Named(m_label->Style().face) : nullptr;
    std::erase_if(typed, [&](char32_t c) { return c < ' ' || (font && !font->Has(c)); });
    // What shows nothing is a blank as any other, or a name could be made of it that no trimming takes away.
    std::ranges::replace_if(
        typed, [&](char32_t c) { return font && font->GetGlyph(c, m_label->Style().size, 1).box.width == 0; }, U' ');
    const std::size_t wanted = typed.size();
    if (m_limit > 0 && std::ssize(typed) > m_limit) typed.resize(static_cast<std::size_t>(m_limit));
    // As much of a longer piece as there is room for.
    const int length = TextLength(FromCodePoints(characters));
    while (!typed.empty() && m_limit > 0 && length + TextLength(FromCodePoints(typed)) > m_limit) typed.pop_back();
    if (!typed.empty()) {
        const int caret = std::min(m_caret, static_cast<int>(characters.size()));
        characters.insert(static_cast<std::size_t>(caret), typed);
        Replace(std::move(characters), caret + static_cast<int>(typed.size()));
    }
    if (typed.size() < wanted) ShowThatItIsFull();
}

void TextInput::ShowThatItIsFull() {
    constexpr float Seconds = 0.4F;
    if (!m_label) return;
    m_label->SetColor(Theme::GetPaint("red").top);
    CancelAfter(&TextInput::Show);
    After(Seconds, &TextInput::Show);
}

void TextInput::OnKey(engine::Key key) {
    std::u32string characters = CodePoints(m_text);
    const int count = static_cast<int>(characters.size());
    m_caret = std::min(m_caret, count);
    const bool wasSelected = std::exchange(m_isSelected, false);
    if (wasSelected && (key == engine::Key::Backspace || key == engine::Key::Delete)) return Replace({}, 0);
    switch (key) {
        case engine::Key::Enter:
            Leave();
            TapEnterButton();
            return;
        case engine::Key::Back:
            Leave();
            return;
        case engine::Key::Backspace:
            if (m_caret > 0) Replace(characters.erase(static_cast<std::size_t>(m_caret) - 1, 1), m_caret - 1);
            return;
        case engine::Key::Delete:
            if (m_caret < count) Replace(characters.erase(static_cast<std::size_t>(m_caret), 1), m_caret);
            return;
        case engine::Key::Left:
            m_caret = std::max(0, m_caret - 1);
            break;
        case engine::Key::Right:
            m_caret = std::min(count, m_caret + 1);
            break;
        case engine::Key::Home:
            m_caret = 0;
            break;
        case engine::Key::End:
            m_caret = count;
            break;
        case engine::Key::SelectAll:
            m_caret = count;
            m_isSelected = count > 0;
            break;
        default:
            m_isSelected = wasSelected;
            return;
    }
    Show();
}

void TextInput::TapEnterButton() {
    if (m_enterButtons.empty()) return;
    for (const std::string& path : Split(m_enterButtons, ';'))
        if (Button* button = Object().Parent()->Find<Button>(path); button->IsRunning()) return button->OnTap();
}

void TextInput::SetInk(Color ink) {
    m_ink = ink;
    Show();
}

void TextInput::Show() {
    m_blinkStart = Clock::RealTime();
    if (!m_label) return;
    const bool showsHint = m_text.empty() && m_composed.empty() && !m_hint.empty();
    std::u32string shown = CodePoints(m_text);
    const std::u32string composed = CodePoints(m_composed);
    shown.insert(static_cast<std::size_t>(std::min(m_caret, static_cast<int>(shown.size()))), composed);
    if (showsHint)
        m_label->SetKey(m_hint);
    else
        m_label->SetText(FromCodePoints(shown));
    m_label->SetColor(showsHint ? Theme::GetPaint("ink3").top : m_ink.top);
    if (m_caretMark) ShowCaret(m_caret + static_cast<int>(composed.size()));
}

// It grows over the letters that are selected.
void TextInput::ShowCaret(int place) {
    const Vector2 end = m_label->CaretPlace(place), start = m_isSelected ? m_label->CaretPlace(0) : end;
    m_caretMark->Object().SetLocalPosition({(start.x + end.x) / 2, end.y, 0});
    m_caretMark->SetWidth(4 + end.x - start.x);
    m_caretMark->SetEnabled(IsFocused());
}

Vector2 TextInput::CaretPixels() const {
    const Page* page = Page::Of(Object());
    return page && m_caretMark ? page->ToPixels(page->ToPage(m_caretMark->Object())) : Vector2{};
}

void TextInput::OnFrame() {
    if (!IsFocused() || !m_caretMark) return;
    m_caretMark->SetAlpha(m_isSelected ? 0.3F : std::fmod(Clock::RealTime() - m_blinkStart, 1.0) < 0.5 ? 1 : 0);
}

}  // namespace engine
