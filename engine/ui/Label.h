#pragma once

#include <string>
#include <vector>

#include "engine/ui/Widget.h"

namespace engine {

enum class TextAlign { Left, Centre, Right };
enum class TextPlace { Top, Middle, Bottom };
// Shrink: wraps when it may, then gets smaller until it fits. Free: the widget is as large as its text and grows away
// from the side to which it is aligned. Cut: what doesn't fit in is left out.
enum class TextFit { Shrink, Free, Cut };

// Text. <label name="Label_Title" key="K_Settings" style="title" size="1000 96"/>
class Label : public Widget {
public:
    static constexpr float LeastFontSize = 28;

    const std::string& Text() const { return m_text; }
    // Takes the place of a key.
    virtual void SetText(std::string_view text);
    // As the language writes it: "12,500". A year is no such number.
    void SetNumber(long long number);
    // The localized text, also after the language was changed.
    const std::string& GetKey() const { return m_key; }
    void SetKey(std::string_view key);

    const TextStyle& Style() const { return m_style; }
    void SetStyle(std::string_view name);
    void SetStyle(const TextStyle& style);
    void SetFace(std::string_view face);  // "text", "textPlain"…: see Font
    void SetFontSize(float size);
    // Colour and shadow that are readable on this paint.
    void SetOn(const Paint& ground);
    void SetAlign(TextAlign align);
    void SetFit(TextFit fit);
    // Colours in the text: "[FF0000]red[-] normal". Off for texts that players wrote.
    void SetMarkup(bool markup);

    // Room that the text takes as it is laid out now.
    Vector2 TextSize() const;
    int LineCount() const;
    // Where a caret stands before this character (by code points), in the label's own space.
    Vector2 CaretPlace(int character) const;
    int CharacterAt(Vector2 localPoint) const;

    Rect LocalRect() const override;
    void Draw(Brush& brush) override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

    // Takes all keys' texts anew.
    static void TranslateAll();

protected:
    void OnResized() override;

private:
    struct PaintedPart {  // from this character on
        int from = 0;
        bool isPlain = true;
        Color color;
    };
    struct Line {
        int from = 0, to = 0;  // in m_characters, without the blanks at its end
        float width = 0;
    };
    void Change();
    void Layout() const;
    void ReadCharacters() const;
    void BreakLines(float size, float room) const;
    float WidthOf(int from, int to, float size) const;
    bool Overflows(Vector2 room, float size) const;
    void Balance(Vector2 room, float size) const;
    void CutToFit(Vector2 room, float size) const;
    Vector2 LineStart(int line) const;  // of its base line
    void DrawPass(Brush& brush, const Paint& paint, bool colored, float outline, Vector2 move) const;

    std::string m_text, m_key;
    TextStyle m_style;
    TextAlign m_align = TextAlign::Centre;
    TextPlace m_place = TextPlace::Middle;
    TextFit m_fit = TextFit::Shrink;
    bool m_wraps = false, m_markup = false;

    // How it is laid out; made when somebody asks.
    mutable bool m_laidOut = false;
    mutable std::u32string m_characters;
    mutable std::vector<PaintedPart> m_parts;
    mutable std::vector<Line> m_lines;
    mutable float m_shownSize = 0;
    mutable bool m_cutsWord = false;  // a line ends within a word
};

}  // namespace engine
