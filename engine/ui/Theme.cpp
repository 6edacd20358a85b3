#include "engine/ui/Theme.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Runtime.h"

namespace engine {
namespace {

void Describe(FieldList& fields, Paint& paint) {
    fields("value", paint);
    fields("lip", paint.lip);
    paint.textShadow = paint.lip;
    fields("text", paint.text);
    fields("textShadow", paint.textShadow);
}

void Describe(FieldList& fields, TextStyle& style) {
    fields("face", style.face);
    fields("size", style.size);
    fields("color", style.paint);
    fields("shadow", style.shadow);
    fields("outline", style.outline);
    fields("outlineWidth", style.outlineWidth);
    fields("line", style.line);
}

void Describe(FieldList& fields, Storey& storey) { fields("depth", storey.depth); }

void Describe(FieldList& fields, Shape& shape) {
    fields("pressed", shape.pressed);
    fields("disabled", shape.disabled);
    fields("sink", shape.sink);
    fields("lift", shape.lift);
    fields.Items(shape.layers);
}

template <typename T>
struct Named {
    std::string name;
    T value;
    void DescribeFields(FieldList& fields) {
        fields("name", name);
        Describe(fields, value);
    }
};

struct Names {
    std::vector<Named<Paint>> paints;
    std::vector<Named<TextStyle>> styles;
    std::vector<Named<Storey>> storeys;
    std::vector<Named<Shape>> shapes;
    bool isRead = false;

    void DescribeFields(FieldList& fields) {
        fields("paints", paints);
        fields("styles", styles);
        fields("storeys", storeys);
        fields("shapes", shapes);
    }
};

Names& All() {
    static Names names;
    return names;
}

template <typename T>
const T* Find(const std::vector<Named<T>> Names::* list, std::string_view name) {
    if (!std::exchange(All().isRead, true)) FieldList::ReadFile("Theme/Theme", All());
    const auto found = std::ranges::find(All().*list, name, &Named<T>::name);
    return found == (All().*list).end() ? nullptr : &found->value;
}

const bool s_checked = [] {
    FieldList::SetChecker(NameKind::Style, [](std::string_view name) { return Theme::FindStyle(name) != nullptr; });
    FieldList::SetChecker(NameKind::Shape, [](std::string_view name) { return Theme::FindShape(name) != nullptr; });
    return Runtime::AddResetWork([] { All() = {}; });  // the next start may have other content
}();

}  // namespace

void ShapeLayer::DescribeFields(FieldList& fields) {
    fields("sprite", sprite);
    fields("color", paint);
    fields("lip", inLipColor);
    fields("grow", grow);
    fields("move", move);
}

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
