#include "engine/ui/Label.h"

#include <algorithm>
#include <ranges>

#include "engine/graphics/Font.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"

namespace engine {
namespace {

constexpr float ShadowDrop = 0.07F;  // of the size
// On bright grounds small letters are read only with a shadow on all sides.
constexpr float SmallLetters = 40, SmallShadowAround = 2.5F;

bool IsWide(char32_t c) {
    return (c >= 0x2E80 && c < 0xA000) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFFF0);
}
bool IsBlank(char32_t c) { return c == ' ' || c == 0x3000; }
// Never first in a line, and never last in one.
bool Closes(char32_t c) { return std::u32string_view(U"，。！？、；：）」』】》”’…—·%.,!?;:)]}").contains(c); }
bool Opens(char32_t c) { return std::u32string_view(U"（「『【《“‘([{").contains(c); }

bool MayBreakBetween(char32_t before, char32_t after) {
    if (IsBlank(after) || Closes(after) || Opens(before)) return false;
    const bool inScore = after >= '0' && after <= '9';  // "5-1"
    return IsBlank(before) || (before == '-' && !inScore) || IsWide(before) || IsWide(after);
}

// "[FF0000]", "[FF0000AA]" or "[-]" at this place: how long it is; 0 for ordinary text.
std::size_t MarkLength(std::string_view text) {
    const std::size_t end = text.find(']');
    if (end == std::string_view::npos) return 0;
    const std::string_view inner = text.substr(1, end - 1);
    const bool isColor = (inner.size() == 6 || inner.size() == 8) &&
                         std::ranges::all_of(inner, [](unsigned char c) { return std::isxdigit(c) != 0; });
    return isColor || inner == "-" ? end + 1 : 0;
}

}  // namespace

ENGINE_WIDGET(Label, "label");

// --- what it says

void Label::Change() {
    m_laidOut = false;
    MarkChanged();
    if (m_fit == TextFit::Free && AnchoredTo() != AnchorTo::Free) PlaceByAnchor();
}

void Label::SetText(std::string_view text) {
    m_key.clear();
    if (text == m_text) return;
    m_text = text;
    Change();
}

void Label::SetNumber(long long number) { SetText(LocalizedNumber(number)); }

void Label::SetKey(std::string_view key) {
    const std::string kept(key);
    if (!kept.empty()) SetText(Localized(kept));
    m_key = kept;
}

void Label::TranslateAll() {
    for (Label* label : Scenes::FindComponents<Label>(true))
        if (!label->m_key.empty()) label->SetKey(label->m_key);
}

void Label::SetStyle(std::string_view name) { SetStyle(Theme::Style(name)); }
void Label::SetStyle(const TextStyle& style) {
    m_style = style;
    SetPaint(style.paint);
    Change();
}
void Label::SetFace(std::string_view face) {
    m_style.face = face;
    Change();
}
void Label::SetFontSize(float size) {
    if (m_style.size == size) return;
    m_style.size = size;
    Change();
}
void Label::SetOn(const Paint& ground) {
    m_style.shadow = ground.textShadow;
    SetPaint(ground.text);
    MarkChanged();
}
void Label::SetAlign(TextAlign align) {
    m_align = align;
    Change();
}
void Label::SetFit(TextFit fit) {
    m_fit = fit;
    Change();
}
void Label::SetMarkup(bool markup) {
    m_markup = markup;
    Change();
}
void Label::OnResized() { m_laidOut = false; }

void Label::DescribeFields(FieldList& fields) {
    StyleName style;
    fields("style", style);
    if (!style.empty()) SetStyle(style);
    Paint ground;
    fields("on", ground);
    if (ground != Paint()) SetOn(ground);
    Widget::DescribeFields(fields);
    fields("face", m_style.face);
    fields("font", m_style.size);
    fields("shadow", m_style.shadow);
    fields("outline", m_style.outline);
    fields("outlineWidth", m_style.outlineWidth);
    fields("align", m_align);
    fields("place", m_place);
    fields("fit", m_fit);
    fields("wraps", m_wraps);
    fields("markup", m_markup);
    std::string text = m_text;
    fields("text", text);
    if (text != m_text) SetText(text);
    TextKey key;
    fields("key", key);
    if (!key.empty()) SetKey(key);
    Change();
}

void Label::OnCreated() {
    if (!m_key.empty()) SetKey(m_key);  // the language may have changed since the file was read
    Widget::OnCreated();
}

// --- layout

void Label::ReadCharacters() const {
    m_parts.clear();
    if (!m_markup || !m_text.contains('[')) {
        m_characters = CodePoints(m_text);
    } else {
        m_characters.clear();
        for (std::size_t at = 0; at < m_text.size();) {
            const std::string_view rest = std::string_view(m_text).substr(at);
            const std::size_t mark = rest[0] == '[' ? MarkLength(rest) : 0;
            if (mark > 0) {
                const std::optional<Color> color = Color::Parse("#" + std::string(rest.substr(1, mark - 2)));
                m_parts.push_back({static_cast<int>(m_characters.size()), !color, color.value_or(White)});
                at += mark;
            } else {
                const std::size_t next = std::min(rest.find('[', 1), rest.size());
                m_characters += CodePoints(rest.substr(0, next));
                at += next;
            }
        }
    }
    constexpr std::size_t Most = 10'000;  // several times the longest text there is
    if (m_characters.size() > Most) m_characters.resize(Most);
    std::erase(m_characters, U'\r');
}

float Label::WidthOf(int from, int to, float size) const {
    Font& font = Font::Named(m_style.face);
    float width = 0;
    for (int i = from; i < to; ++i) {
        const char32_t c = m_characters[static_cast<std::size_t>(i)];
        width += font.Advance(c, size);
        if (i + 1 < to) width += font.Kerning(c, m_characters[static_cast<std::size_t>(i) + 1], size);
    }
    return width;
}

void Label::BreakLines(float size, float room) const {
    m_lines.clear();
    m_cutsWord = false;
    const int count = static_cast<int>(m_characters.size());
    const auto at = [this](int i) { return m_characters[static_cast<std::size_t>(i)]; };
    const auto add = [&](int from, int to) {
        while (to > from && IsBlank(at(to - 1))) --to;
        m_lines.push_back({from, to, WidthOf(from, to, size)});
    };
    Font& font = Font::Named(m_style.face);
    int from = 0, chance = 0;  // the last place where the line may end
    float width = 0;
    for (int i = 0; i < count; ++i) {
        if (at(i) == '\n') {
            add(from, i);
            from = chance = i + 1;
            width = 0;
            continue;
        }
        if (i > from && MayBreakBetween(at(i - 1), at(i))) chance = i;
        width += font.Advance(at(i), size);
        if (!m_wraps || width <= room || IsBlank(at(i)) || i == from) continue;
        // A word that is longer than the line is cut where it must be.
        m_cutsWord |= chance <= from;
        const int end = chance > from ? chance : i;
        add(from, end);
        from = chance = end;
        width = WidthOf(from, i + 1, size);
    }
    add(from, count);
}

bool Label::Overflows(Vector2 room, float size) const {
    if (m_lines.size() > 1 && static_cast<float>(m_lines.size()) * size * m_style.line > room.y + size * 0.25F)
        return true;
    return std::ranges::any_of(m_lines, [&](const Line& line) { return line.width > room.x + 0.5F; });
}

void Label::CutToFit(Vector2 room, float size) const {
    const auto most = static_cast<std::size_t>(std::max(1.0F, (room.y + size * 0.25F) / (size * m_style.line)));
    bool isCut = m_lines.size() > most;
    if (isCut) m_lines.resize(most);
    for (Line& line : m_lines) {
        const bool isLast = &line == &m_lines.back();
        if (line.width <= room.x && !(isLast && isCut)) continue;
        const float dots = Font::Named(m_style.face).Advance(U'…', size);
        const auto fits = [&](int to) { return WidthOf(line.from, to, size) + dots <= room.x; };
        const auto ends = std::views::iota(line.from + 1, line.to + 1);  // many: a text may be far longer than its room
        line.to = line.from + static_cast<int>(std::ranges::partition_point(ends, fits) - ends.begin());
        // The character after the line's end gives way to the dots; it isn't shown anyway.
        if (line.to < static_cast<int>(m_characters.size())) m_characters[static_cast<std::size_t>(line.to++)] = U'…';
        line.width = WidthOf(line.from, line.to, size);
    }
}

// No single word alone in the last line: the narrowest room that needs no further line.
void Label::Balance(Vector2 room, float size) const {
    const std::size_t count = m_lines.size();
    if (count < 2) return;
    float tooNarrow = room.x / 2, fits = room.x;
    for (int i = 0; i < 5; ++i) {
        const float middle = (tooNarrow + fits) / 2;
        BreakLines(size, middle);
        (m_lines.size() > count || m_cutsWord || Overflows({middle, room.y}, size) ? tooNarrow : fits) = middle;
    }
    BreakLines(size, fits);
}

void Label::Layout() const {
    if (m_laidOut) return;
    m_laidOut = true;
    ReadCharacters();
    const Vector2 room = m_fit == TextFit::Free && !m_wraps ? Vector2{1e9F, 1e9F} : Size();
    float size = m_style.size;
    BreakLines(size, room.x);
    if (m_fit == TextFit::Shrink) {
        const float least = std::min(LeastFontSize, m_style.size);
        while (size > least && (m_cutsWord || Overflows(room, size))) {
            float widest = 0;
            for (const Line& line : m_lines) widest = std::max(widest, line.width);
            const float step = m_wraps ? 0.95F : std::clamp(room.x / std::max(1.0F, widest), 0.5F, 0.99F);
            size = std::max(least, size * step);
            BreakLines(size, room.x);
        }
    }
    if (m_fit != TextFit::Free && Overflows(room, size))
        CutToFit(room, size);
    else if (m_wraps && m_align == TextAlign::Centre)
        Balance(room, size);
    m_shownSize = size;
}

Vector2 Label::TextSize() const {
    Layout();
    float width = 0;
    for (const Line& line : m_lines) width = std::max(width, line.width);
    return {width, static_cast<float>(m_lines.size()) * m_shownSize * m_style.line};
}

int Label::LineCount() const {
    Layout();
    return static_cast<int>(m_lines.size());
}

Rect Label::LocalRect() const {
    if (m_fit != TextFit::Free) return Widget::LocalRect();
    const Vector2 size{m_wraps ? Width() : TextSize().x, TextSize().y};
    Rect rect{-size.x / 2, -size.y / 2, size.x, size.y};
    if (m_align == TextAlign::Left) rect.x = 0;
    if (m_align == TextAlign::Right) rect.x = -size.x;
    if (m_place == TextPlace::Top) rect.y = -size.y;
    if (m_place == TextPlace::Bottom) rect.y = 0;
    return rect;
}

Vector2 Label::LineStart(int line) const {
    const Rect rect = LocalRect();
    const float distance = m_shownSize * m_style.line, height = static_cast<float>(m_lines.size()) * distance;
    float top = rect.y + rect.height / 2 + height / 2;
    if (m_place == TextPlace::Top) top = rect.y + rect.height;
    if (m_place == TextPlace::Bottom) top = rect.y + height;
    const float width = m_lines[static_cast<std::size_t>(line)].width;
    float x = rect.x + (rect.width - width) / 2;
    if (m_align == TextAlign::Left) x = rect.x;
    if (m_align == TextAlign::Right) x = rect.x + rect.width - width;
    Font& font = Font::Named(m_style.face);
    const float middle = (font.Ascent(m_shownSize) - font.Descent(m_shownSize)) / 2;
    return {x, top - (static_cast<float>(line) + 0.5F) * distance - middle};
}

Vector2 Label::CaretPlace(int character) const {
    Layout();
    int line = 0;
    while (line + 1 < std::ssize(m_lines) && m_lines[static_cast<std::size_t>(line) + 1].from <= character) ++line;
    const Line& shown = m_lines[static_cast<std::size_t>(line)];
    const Vector2 start = LineStart(line);
    const int to = std::clamp(character, shown.from, static_cast<int>(m_characters.size()));
    return {start.x + WidthOf(shown.from, to, m_shownSize), start.y + m_shownSize * 0.35F};
}

int Label::CharacterAt(Vector2 point) const {
    Layout();
    int nearest = 0;
    float least = 1e9F;
    for (int i = 0; i <= std::ssize(m_characters); ++i) {
        const float distance = (CaretPlace(i) - point).Length();
        if (distance < least) {
            least = distance;
            nearest = i;
        }
    }
    return nearest;
}

// --- drawing

void Label::DrawPass(Brush& brush, const Paint& paint, bool colored, float outline, Vector2 move) const {
    Font& font = Font::Named(m_style.face);
    const float capitals = m_shownSize * 0.71F;
    for (int i = 0; i < std::ssize(m_lines); ++i) {
        const Line& line = m_lines[static_cast<std::size_t>(i)];
        Vector2 pen = LineStart(i) + move;
        // The gradient runs over the height of a capital.
        const auto paintAt = [&](float height) {
            return paint.IsFlat() ? paint.top : Lerp(paint.bottom, paint.top, (height - (pen.y - move.y)) / capitals);
        };
        for (int at = line.from; at < line.to; ++at) {
            const char32_t c = m_characters[static_cast<std::size_t>(at)];
            const Glyph& glyph = font.GetGlyph(c, m_shownSize, brush.PixelsPerUnit(), outline);
            if (glyph.box.width > 0) {
                const Rect place{pen.x + glyph.box.x, pen.y + glyph.box.y, glyph.box.width, glyph.box.height};
                Paint own(paintAt(place.y + place.height), paintAt(place.y));
                if (colored)
                    for (const PaintedPart& part : m_parts)
                        if (part.from <= at)
                            own = part.isPlain ? Paint(paintAt(place.y + place.height), paintAt(place.y)) : part.color;
                brush.Quad(glyph.region, place, own);
            }
            pen.x += font.Advance(c, m_shownSize);
            if (at + 1 < line.to) pen.x += font.Kerning(c, m_characters[static_cast<std::size_t>(at) + 1], m_shownSize);
        }
    }
}

void Label::Draw(Brush& brush) {
    Layout();
    const float drop = m_shownSize * ShadowDrop, outline = m_style.outline.top.a > 0 ? m_style.outlineWidth : 0;
    const float around = m_shownSize > SmallLetters ? outline : std::max(outline, SmallShadowAround);
    if (m_style.shadow.top.a > 0) DrawPass(brush, m_style.shadow, false, around, {0, -drop});
    if (outline > 0) DrawPass(brush, m_style.outline, false, outline, {});
    DrawPass(brush, ShownPaint(), true, 0, {});
}

}  // namespace engine
