#pragma once

#include <string>
#include <vector>

#include "engine/ui/Widget.h"

namespace engine {

enum class TextAlign { Left, Centre, Right };
constexpr auto FieldNames(TextAlign) { return std::array{"left", "centre", "right"}; }
enum class TextPlace { Top, Middle, Bottom };
constexpr auto FieldNames(TextPlace) { return std::array{"top", "middle", "bottom"}; }
// Shrink: wraps when it may, then gets smaller until it fits. Free: the widget becomes as large as its text. Cut: what
// doesn't fit in is left out.
enum class TextFit { Shrink, Free, Cut };
constexpr auto FieldNames(TextFit) { return std::array{"shrink", "free", "cut"}; }

// Text. <label name="Label_Title" key="K_Settings" style="title" size="1000 96"/>
class Label : public Widget {
public:
    const std::string& Text() const { return m_text; }
    // Takes the place of a key.
    virtual void SetText(std::string_view text);
    void SetNumber(long long number) { SetText(std::to_string(number)); }
    // The localized text, also after the language was changed.
    const std::string& GetKey() const { return m_key; }
    void SetKey(std::string_view key);

    void SetStyle(std::string_view name);
    const TextStyle& Style() const { return m_style; }
    void SetStyle(const TextStyle& style);
    void SetFace(std::string_view face);  // "text", "textPlain"…: see Font
    void SetFontSize(float size);
    // The text's own colour; GetColor() multiplies it.
    void SetPaint(const Paint& paint);
    void SetAlign(TextAlign align);
    void SetFit(TextFit fit);
    void SetWraps(bool wraps);
    // Colours in the text: "[FF0000]red[-] normal". Off for texts that players wrote.
    void SetMarkup(bool markup);

    // Room that the text takes as it is laid out now.
    Vector2 TextSize();
    int LineCount();
    // Where the caret stands before this character, from the widget's centre.
    Vector2 CaretPlace(int character);
    int CharacterAt(Vector2 localPoint);

    void Draw(Brush& brush) override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

protected:
    void OnResized() override;

private:
    struct Line {
        int from = 0, to = 0;  // in m_characters
        float width = 0;
    };
    void Change();
    void Layout();
    void ReadCharacters();
    void BreakLines(float size, float room);
    void Follow();

    std::string m_text, m_key;
    TextStyle m_style;
    TextAlign m_align = TextAlign::Centre;
    TextPlace m_place = TextPlace::Middle;
    TextFit m_fit = TextFit::Shrink;
    bool m_wraps = false, m_markup = false, m_laidOut = false;

    std::u32string m_characters;
    std::vector<Color> m_colors;  // one for each character, when markup gave any
    std::vector<Line> m_lines;
    float m_shownSize = 0;
};

}  // namespace engine
