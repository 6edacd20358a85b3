#include "tools/driver/Finder.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <stdexcept>
#include <utility>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Page.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Widget.h"

using engine::SceneObject;
using engine::Vector2;

namespace {

void Collect(SceneObject& object, const std::string& name, const std::string& pathEnd,
             std::vector<SceneObject*>& found) {
    if (!object.IsActive()) return;
    if (object.Name() == name || (pathEnd.contains('/') && object.Path().ends_with(pathEnd))) found.push_back(&object);
    for (SceneObject* child : object.Children()) Collect(*child, name, pathEnd, found);
}

engine::Rect RectOnPage(const SceneObject& object, const engine::Page& page) {
    if (const auto* widget = object.Get<engine::Widget>()) return widget->PageRect();
    return engine::BoundsOf(object, page.Object());
}

struct Place {
    Vector2 pixels;
    std::string obstacle;  // why a finger doesn't reach it
};

Place PlaceOf(const SceneObject& object) {
    const engine::Page* page = engine::Page::Of(object);
    if (!page) return {engine::Camera::Main()->ToScreen(object.Position()).XY(), ""};  // on the pitch
    const engine::Rect rect = RectOnPage(object, *page);
    const Vector2 middle{rect.x + rect.width / 2, rect.y + rect.height / 2}, pixels = page->ToPixels(middle);
    if (pixels.x < 0 || pixels.y < 0 || pixels.x > float(engine::Screen::Width()) ||
        pixels.y > float(engine::Screen::Height()))
        return {pixels, "lies outside the window"};
    const SceneObject* top = engine::Touch::ObjectAt(pixels);
    if (!top) return {pixels, "takes no touches now"};
    if (!top->IsBelow(&object) && !object.IsBelow(top)) return {pixels, "lies below " + top->Path()};
    return {pixels, ""};
}

std::vector<SceneObject*> MustFind(const std::string& name) {
    std::vector<SceneObject*> found = FindShown(name);
    if (found.empty()) throw std::runtime_error(fmt::format("{} is not there", name));
    return found;
}

void AddTree(SceneObject& object, int depth, std::string& text) {
    if (!object.IsActive()) return;
    text += fmt::format("{:{}}{}", "", depth * 2, object.Name());
    if (object.Get<engine::Label>() || object.Get<engine::Toggle>()) text += fmt::format(" \"{}\"", *FindText(object));
    if (const auto* sprite = object.Get<engine::Sprite>())
        text += fmt::format(" [{}]", sprite->SpriteName().empty() ? sprite->ShapeName() : sprite->SpriteName());
    text += '\n';
    for (SceneObject* child : object.Children()) AddTree(*child, depth + 1, text);
}

}  // namespace

std::vector<SceneObject*> FindShown(const std::string& name) {
    std::vector<SceneObject*> found;
    for (const engine::Scene* scene : engine::Scenes::Loaded())
        for (SceneObject* root : scene->Roots()) Collect(*root, name, name.starts_with('/') ? name : "/" + name, found);
    return found;
}

std::optional<std::string> FindText(const SceneObject& object) {
    if (const auto* toggle = object.Get<engine::Toggle>()) return toggle->IsOn() ? "on" : "off";
    const auto* label = object.GetInChildren<engine::Label>();
    return label ? std::optional(label->Text()) : std::nullopt;
}

Vector2 TouchPoint(const std::string& name) {
    std::string obstacle;
    for (const SceneObject* object : MustFind(name)) {
        const Place place = PlaceOf(*object);
        if (place.obstacle.empty()) return place.pixels;
        if (obstacle.empty()) obstacle = place.obstacle;
    }
    throw std::runtime_error(fmt::format("{} {}", name, obstacle));
}

std::optional<Vector2> TouchPointOf(const SceneObject& object) {
    const Place place = PlaceOf(object);
    const SceneObject* top = place.obstacle.empty() ? engine::Touch::ObjectAt(place.pixels) : nullptr;
    return top && top->IsBelow(&object) ? std::optional(place.pixels) : std::nullopt;
}

Vector2 MiddleOf(const std::string& name) { return PlaceOf(*MustFind(name).front()).pixels; }

namespace {

bool IsCut(const engine::Label& label) {
    // What a label leaves out still counts for its caret, which then stands beyond its edge.
    const engine::Rect room = label.LocalRect();
    return label.CaretPlace(int(label.Text().size())).x > room.x + room.width + 1;
}

// The room that the text itself takes, on the page.
engine::Rect TextRect(const engine::Label& label) {
    const engine::Rect own = label.LocalRect(), page = label.PageRect();
    const Vector2 size = label.TextSize();
    const float scale = page.width / own.width, middle = own.x + (own.width - size.x) / 2;
    const float left = label.LineCount() == 1 ? label.CaretPlace(0).x : std::min(label.CaretPlace(0).x, middle);
    // The first line has some air above its letters, the last below. Blank lines leave room for something else.
    const float line = size.y * scale / static_cast<float>(std::max(1, label.LineCount()));
    const auto blank = static_cast<float>(std::min(label.Text().find_first_not_of('\n'), label.Text().size()));
    const float height = size.y * scale - line * 0.25F;
    return {page.x + (left - own.x) * scale, page.y + (page.height - height) / 2, size.x * scale,
            height - blank * line};
}

// Later in the tree.
bool IsAfter(const SceneObject& object, const SceneObject& other) {
    const SceneObject* branch = &object;
    while (branch->Parent() && !other.IsBelow(branch->Parent())) branch = branch->Parent();
    const SceneObject* common = branch->Parent();
    if (!common) return false;
    for (const SceneObject* child : common->Children()) {
        if (child == branch) return false;
        if (other.IsBelow(child)) return true;
    }
    return false;
}

// Within their panel.
bool LiesOver(const engine::Widget& widget, const engine::Widget& other) {
    return widget.Depth() > other.Depth() ||
           (widget.Depth() == other.Depth() && IsAfter(widget.Object(), other.Object()));
}

// Not faded out, nor anything around it.
bool IsSeen(const engine::Widget& widget) {
    float alpha = std::max(widget.GetPaint().top.a, widget.GetPaint().bottom.a);
    for (const SceneObject* object = &widget.Object(); object; object = object->Parent())
        if (const auto* around = object->Get<engine::Widget>()) alpha *= around->Alpha();
    return alpha > 0.65F;  // a veil shows what lies below
}

const SceneObject& RootOf(const SceneObject& object) { return object.Parent() ? RootOf(*object.Parent()) : object; }

// In the window, and no popup or loading screen lies over it.
bool IsInSight(const SceneObject& object, const engine::Page& page, engine::Rect rect) {
    const Vector2 pixels = page.ToPixels(rect.Centre());
    const SceneObject* top = engine::Touch::ObjectAt(pixels);
    return engine::Rect{0, 0, float(engine::Screen::Width()), float(engine::Screen::Height())}.Contains(pixels) &&
           (!top || &RootOf(*top) == &RootOf(object));
}

// Light, shadow and lines may lie over a text.
bool Hides(const engine::Sprite& sprite) {
    static constexpr std::array Soft{"glow", "rays", "shine", "beam", "fade", "slash", "ring", "frame", "panel_line"};
    constexpr float Line = 10;  // page units
    return (!sprite.SpriteName().empty() || !sprite.ShapeName().empty()) && IsSeen(sprite) &&
           std::min(sprite.Width(), sprite.Height()) > Line &&
           std::ranges::find(Soft, sprite.SpriteName()) == Soft.end();
}

// Where the picture itself is: icons leave some room at their edges.
engine::Rect PictureRect(const engine::Sprite& sprite) {
    engine::Rect rect = sprite.PageRect();
    const bool isIcon = sprite.ShapeName().empty() && sprite.SpriteName() != "white";
    const float margin = isIcon ? std::min(rect.width, rect.height) * 0.1F : 0;
    return {rect.x + margin, rect.y + margin, rect.width - 2 * margin, rect.height - 2 * margin};
}

// Width and height of what two places share, less what nobody sees.
Vector2 Shared(const engine::Rect& a, const engine::Rect& b) {
    constexpr float Touching = 6;
    return {std::min(a.x + a.width, b.x + b.width) - std::max(a.x, b.x) - Touching,
            std::min(a.y + a.height, b.y + b.height) - std::max(a.y, b.y) - Touching};
}

struct ShownText {
    const engine::Label* label;
    const engine::Panel* panel;
    engine::Rect rect;
};

std::vector<ShownText> ShownTexts() {
    std::vector<ShownText> texts;
    for (const engine::Label* label : engine::Scenes::FindComponents<engine::Label>()) {
        const engine::Page* page = engine::Page::Of(label->Object());
        if (label->Text().empty() || !page || label->LocalRect().width <= 0 || !IsSeen(*label)) continue;
        const engine::Rect rect = TextRect(*label);
        if (IsInSight(label->Object(), *page, rect))
            texts.push_back({label, label->Object().GetInParents<engine::Panel>(), rect});
    }
    return texts;
}

}  // namespace

std::vector<TextFault> FindTextFaults() {
    std::vector<TextFault> faults;
    const std::vector<ShownText> texts = ShownTexts();
    std::vector<std::pair<const engine::Sprite*, engine::Rect>> pictures;
    for (const engine::Sprite* sprite : engine::Scenes::FindComponents<engine::Sprite>())
        if (Hides(*sprite)) pictures.emplace_back(sprite, PictureRect(*sprite));
    const auto add = [&faults](const ShownText& text, const char* fault, const SceneObject& other, engine::Rect rect) {
        faults.push_back({fmt::format("{} \"{}\" {}{}", text.label->Object().Path(), text.label->Text(), fault,
                                      &other == &text.label->Object() ? "" : other.Path()),
                          text.rect, rect});
    };
    for (auto text = texts.begin(); text != texts.end(); ++text) {
        const SceneObject& own = text->label->Object();
        if (IsCut(*text->label)) add(*text, "has no room", own, {});
        for (const auto& [sprite, rect] : pictures) {
            const SceneObject& object = sprite->Object();
            const Vector2 shared = Shared(text->rect, rect);
            if (shared.x <= 0 || shared.y <= 0 || object.GetInParents<engine::Panel>() != text->panel ||
                own.IsBelow(&object) || !LiesOver(*sprite, *text->label))
                continue;
            // A card that hides all of a text means to.
            const Vector2 all = Shared(text->rect, text->rect);
            const bool hidesAll = shared.x >= all.x - 1 && shared.y >= all.y - 1;
            if (!hidesAll || object.Get<engine::Button>()) add(*text, "lies below ", object, rect);
        }
        for (auto other = text + 1; other != texts.end(); ++other) {
            const Vector2 shared = Shared(text->rect, other->rect);
            // The two looks of a toggle say the same.
            if (shared.x > 0 && shared.y > 0 && text->panel == other->panel &&
                text->label->Text() != other->label->Text())
                add(*text, "runs into ", other->label->Object(), other->rect);
        }
    }
    return faults;
}

std::string TreeText(const std::string& name) {
    std::string text;
    if (name.empty()) {
        for (const engine::Scene* scene : engine::Scenes::Loaded()) {
            text += fmt::format("scene {}\n", scene->Name());
            for (SceneObject* root : scene->Roots()) AddTree(*root, 1, text);
        }
        return text;
    }
    for (SceneObject* object : MustFind(name)) AddTree(*object, 0, text);
    return text;
}
