#include "engine/ui/Page.h"

#include <algorithm>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Canvas.h"
#include "engine/graphics/Screen.h"
#include "engine/scene/Runtime.h"
#include "engine/ui/PageTree.h"

namespace engine {
namespace {

std::vector<Page*>& Pages() {
    static std::vector<Page*> pages;
    return pages;
}

// Without a window the page is as large as on a 9:16 one, with a pixel for every unit.
Vector2 WindowSize() {
    if (Screen::Width() <= 0 || Screen::Height() <= 0) return {Page::LeastWidth, Page::Height};
    return {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
}

}  // namespace

ENGINE_COMPONENT(Page);

Page::Page() : m_tree(std::make_unique<PageTree>(*this)) {}
Page::~Page() = default;

// Work that is done for all pages together.
class PageWork {
public:
    static void FollowWindow() {
        for (Page* page : Pages()) page->TakeWindowSize();
    }
    static Rect PrepareAll() {
        Rect change;
        for (Page* page : Pages()) {
            if (page->m_fit == Page::Fit::Texture) continue;
            const float unit = page->UnitsPerPixel();
            const Rect own = page->m_tree->Prepare(1 / unit);
            const Vector2 from = page->ToPixels({own.x, own.y});
            change = Join(change, {from.x, from.y, own.width / unit, own.height / unit});
        }
        return change;
    }
    static void DrawAll() {
        for (const Page::Fit fit : {Page::Fit::Menu, Page::Fit::Canvas})
            for (Page* page : Pages())
                if (page->m_fit == fit) Draw(*page);
    }
    static void DrawIntoTexture(Camera& camera, Texture& target) {
        Page* page = Page::Of(camera.Object());
        if (!page || page->m_fit != Page::Fit::Texture) return;
        page->TakeSize({static_cast<float>(target.Width()), static_cast<float>(target.Height())});
        page->m_tree->Prepare(float(target.Height()) / page->m_seen.y);
        Draw(*page, &target);
    }
    static void Draw(Page& page, Texture* target = nullptr) {
        Canvas canvas(page.SeenRect(), target);
        page.m_tree->Draw(canvas);
    }
    static inline const bool s_texturesAdded = (Camera::SetTargetWork(DrawIntoTexture), true);
    static inline const bool s_added =
        Runtime::AddWork(FramePoint::Layout, FollowWindow) && Screen::AddLayer({PrepareAll, DrawAll});
};

const std::vector<Page*>& Page::All() { return Pages(); }
Found<Page> Page::Of(const SceneObject& object) { return object.GetInParents<Page>(); }

void Page::SetFit(Fit fit) {
    m_fit = fit;
    TakeWindowSize();
}

void Page::SetOrder(int order) {
    m_order = order;
    std::ranges::stable_sort(Pages(), {}, &Page::m_order);
    Screen::Renew();
}

void Page::DescribeFields(FieldList& fields) {
    fields("fit", m_fit);
    fields("order", m_order);
}

void Page::OnCreated() {
    Object().SetLocalScale(2 / Height);
    TakeWindowSize();
}

void Page::OnEnabled() {
    TakeWindowSize();
    Pages().push_back(this);
    SetOrder(m_order);
}

void Page::OnDisabled() {
    std::erase(Pages(), this);
    Screen::Renew();
}

void Page::TakeWindowSize() {
    if (m_fit != Fit::Texture) TakeSize(WindowSize());
}

void Page::TakeSize(Vector2 window) {
    const float aspect = window.x / window.y;
    Vector2 seen{Height * aspect, Height};
    const float least = m_fit == Fit::Menu ? LeastWidth : CanvasWidth;
    if (m_fit != Fit::Texture && seen.x < least) seen = {least, least / aspect};
    if (seen == m_seen) return;
    m_seen = seen;
    PageTree::Disorder();
    Widget::PlaceAnchoredBelow(Object());
}

void Page::Prepare(float pixelsPerUnit) { m_tree->Prepare(pixelsPerUnit); }
float Page::UnitsPerPixel() const { return m_seen.y / WindowSize().y; }
Vector2 Page::FromPixels(Vector2 pixels) const { return (pixels - WindowSize() / 2) * UnitsPerPixel(); }
Vector2 Page::ToPixels(Vector2 pagePoint) const { return pagePoint / UnitsPerPixel() + WindowSize() / 2; }
Vector2 Page::ToPage(const SceneObject& object, Vector2 localPoint) const {
    return Object().ToLocal(object.ToWorld({localPoint.x, localPoint.y, 0})).XY();
}
Vector2 Page::FromPage(const SceneObject& object, Vector2 pagePoint) const {
    return object.ToLocal(Object().ToWorld({pagePoint.x, pagePoint.y, 0})).XY();
}
SceneObject* Page::ObjectAt(Vector2 pagePoint, const SceneObject* except) const {
    for (const TouchPlace& place : TouchPlaces())
        if (place.isOn && place.Contains(pagePoint) && (!except || !place.object->IsBelow(except))) return place.object;
    return nullptr;
}
std::vector<TouchPlace> Page::TouchPlaces() const {
    std::vector<TouchPlace> places;
    ReadTouchPlaces(places);
    return places;
}
void Page::ReadTouchPlaces(std::vector<TouchPlace>& places) const { m_tree->ReadTouchPlaces(places); }

}  // namespace engine
