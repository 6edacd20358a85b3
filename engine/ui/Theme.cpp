#include "engine/ui/Theme.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/core/Log.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/storage/Xml.h"

namespace engine {
namespace {

constexpr const char* Address = "Theme/Theme";

struct Names {
    std::map<std::string, Paint, std::less<>> paints;
    std::map<std::string, TextStyle, std::less<>> styles;
    std::map<std::string, Shape, std::less<>> shapes;
    std::map<std::string, Storey, std::less<>> storeys;
    bool isRead = false;
};

Names& All() {
    static Names names;
    return names;
}

// Reads one element strictly: whatever nobody asked for is an error line.
class ThemeElement {
public:
    ThemeElement(pugi::xml_node node, const std::string& text) : m_node(node), m_text(text) {}

    bool Take(const char* name, std::string& value) {
        return Take(name, [&](std::string_view text) { return value = text, true; });
    }
    bool Take(const char* name, float& value) {
        return Take(name, [&](std::string_view text) { return value = ToFloat(text, NAN), !std::isnan(value); });
    }
    bool Take(const char* name, bool& value) {
        return Take(name, [&](std::string_view text) { return value = text == "true", true; });
    }
    bool Take(const char* name, Vector2& value) {
        return Take(name, [&](std::string_view text) {
            const std::vector<std::string> parts = Split(text, ' ');
            if (parts.size() == 2) value = {ToFloat(parts[0]), ToFloat(parts[1])};
            return parts.size() == 2;
        });
    }
    bool Take(const char* name, Paint& value) {
        return Take(name, [&](std::string_view text) { return ReadField(text, value); });
    }
    bool Take(const char* name, Color& value) {
        Paint paint;
        const bool found = Take(name, paint);
        if (found) value = paint.top;
        return found;
    }
    void Fault(const std::string& what) const { LogXmlFault(Address, m_text, m_node.offset_debug(), what); }
    void CheckAllTaken() const {
        for (const pugi::xml_attribute attribute : m_node.attributes())
            if (std::ranges::find(m_taken, attribute.name()) == m_taken.end())
                Fault(format("<{}> has no \"{}\"", m_node.name(), attribute.name()));
    }

private:
    template <typename Reader>
    bool Take(const char* name, Reader read) {
        const pugi::xml_attribute attribute = m_node.attribute(name);
        if (!attribute) return false;
        m_taken.emplace_back(name);
        const bool fine = read(std::string_view(attribute.value()));
        if (!fine) Fault(format("\"{}\" can't be \"{}\"", name, attribute.value()));
        return fine;
    }

    pugi::xml_node m_node;
    const std::string& m_text;
    std::vector<std::string> m_taken;
};

void ReadPaint(ThemeElement& element, const std::string& name) {
    Paint paint;
    element.Take("value", paint);
    element.Take("lip", paint.lip);
    paint.textShadow = paint.lip;
    element.Take("text", paint.text);
    element.Take("textShadow", paint.textShadow);
    All().paints[name] = paint;
}

void ReadStyle(ThemeElement& element, const std::string& name) {
    TextStyle style;
    std::string base;
    if (element.Take("like", base)) {
        if (const auto found = All().styles.find(base); found != All().styles.end())
            style = found->second;
        else
            element.Fault(format("there is no style \"{}\" above", base));
    }
    element.Take("face", style.face);
    element.Take("size", style.size);
    element.Take("color", style.paint);
    element.Take("shadow", style.shadow);
    element.Take("outline", style.outline);
    element.Take("outlineWidth", style.outlineWidth);
    element.Take("line", style.line);
    All().styles[name] = style;
}

void ReadStorey(ThemeElement& element, const std::string& name) {
    float depth = 0;
    if (!element.Take("depth", depth)) element.Fault("it needs a depth");
    All().storeys[name] = {static_cast<int>(depth)};
}

void ReadShape(ThemeElement& element, const std::string& name, pugi::xml_node node, const std::string& text) {
    Shape shape;
    shape.name = name;
    element.Take("pressed", shape.pressed);
    element.Take("disabled", shape.disabled);
    element.Take("sink", shape.sink);
    element.Take("lift", shape.lift);
    for (const pugi::xml_node child : node.children("layer")) {
        ThemeElement inner(child, text);
        ShapeLayer layer;
        inner.Take("sprite", layer.sprite);
        layer.hasPaint = inner.Take("color", layer.paint);
        float alpha = 1;
        if (inner.Take("alpha", alpha)) {
            layer.paint.top.a *= alpha;
            layer.paint.bottom.a *= alpha;
        }
        inner.Take("lip", layer.inLipColor);
        inner.Take("grow", layer.grow);
        inner.Take("move", layer.move);
        inner.CheckAllTaken();
        shape.layers.push_back(std::move(layer));
    }
    All().shapes[name] = std::move(shape);
}

void Read() {
    Names& names = All();
    names.isRead = true;
    const std::optional<std::string> text = Content::Read(Address, {".xml"});
    pugi::xml_document document;
    if (!text) {
        LogError("There is no theme at \"{}\"", Address);
        return;
    }
    if (!ReadXml(document, *text, Address)) return;
    for (const pugi::xml_node node : document.document_element().children()) {
        if (node.type() != pugi::node_element) continue;
        ThemeElement element(node, *text);
        std::string name;
        if (!element.Take("name", name)) element.Fault("it needs a name");
        const std::string_view kind = node.name();
        if (kind == "paint")
            ReadPaint(element, name);
        else if (kind == "style")
            ReadStyle(element, name);
        else if (kind == "storey")
            ReadStorey(element, name);
        else if (kind == "shape")
            ReadShape(element, name, node, *text);
        else
            element.Fault(format("there is no <{}>", kind));
        element.CheckAllTaken();
    }
}

template <typename Map>
const typename Map::mapped_type* Find(const Map Names::* map, std::string_view name) {
    if (!All().isRead) Read();
    const auto found = (All().*map).find(name);
    return found == (All().*map).end() ? nullptr : &found->second;
}

const bool s_checked = [] {
    FieldList::SetChecker(NameKind::Style, [](std::string_view name) { return Theme::FindStyle(name) != nullptr; });
    FieldList::SetChecker(NameKind::Shape, [](std::string_view name) { return Theme::FindShape(name) != nullptr; });
    return Runtime::AddResetWork([] { All() = {}; });  // the next start may have other content
}();

}  // namespace

bool ReadField(std::string_view text, Paint& paint) {
    if (const Paint* named = Theme::FindPaint(text)) {
        paint = *named;
        return true;
    }
    const std::size_t middle = text.find('>');
    if (middle != std::string_view::npos) {
        Paint top, bottom;
        if (!ReadField(text.substr(0, middle), top) || !ReadField(text.substr(middle + 1), bottom)) return false;
        paint = Paint(top.top, bottom.top);
        return true;
    }
    if (const std::size_t blank = text.find(' '); blank != std::string_view::npos) {
        const float alpha = ToFloat(text.substr(blank), NAN);
        if (std::isnan(alpha) || !ReadField(text.substr(0, blank), paint)) return false;
        paint.top.a *= alpha;
        paint.bottom.a *= alpha;
        return true;
    }
    const std::optional<Color> color = Color::Parse(text);
    if (color) paint = Paint(*color);
    return color.has_value();
}

bool ReadField(std::string_view text, Storey& storey) {
    const Storey* named = Find(&Names::storeys, text);
    if (named) storey = *named;
    return named != nullptr;
}

const TextStyle* Theme::FindStyle(std::string_view name) { return Find(&Names::styles, name); }
const Shape* Theme::FindShape(std::string_view name) { return Find(&Names::shapes, name); }
const Paint* Theme::FindPaint(std::string_view name) { return Find(&Names::paints, name); }

const TextStyle& Theme::Style(std::string_view name) {
    static const TextStyle plain;
    if (const TextStyle* style = FindStyle(name)) return *style;
    LogError("The theme has no text style \"{}\"", name);
    return plain;
}

Paint Theme::GetPaint(std::string_view text) {
    Paint paint;
    if (!ReadField(text, paint)) LogError("\"{}\" is no colour", text);
    return paint;
}

}  // namespace engine
