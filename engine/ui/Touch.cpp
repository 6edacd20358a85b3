#include "engine/ui/Touch.h"

#include <algorithm>
#include <cmath>
#include <list>
#include <ranges>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/scene/Runtime.h"
#include "engine/ui/LateTap.h"
#include "engine/ui/Page.h"
#include "engine/ui/PageTree.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Widget.h"

namespace engine {

ENGINE_COMPONENT(TapArea);

Rect TapArea::LocalRect() const {
    const Widget* widget = Get<Widget>();
    const Rect rect = widget ? widget->LocalRect() : BoundsOf(Object(), Object());
    return {rect.x - m_grow, rect.y - m_grow, rect.width + 2 * m_grow, rect.height + 2 * m_grow};
}
void TapArea::Rest(float seconds) { m_restsUntil = Clock::Time() + seconds; }
bool TapArea::IsResting() const { return Clock::Time() < m_restsUntil; }
void TapArea::OnEnabled() { PageTree::Disorder(); }
void TapArea::OnDisabled() { PageTree::Disorder(); }

namespace {

// Moving further than this, in page units, turns a tap into a drag.
constexpr float DragThreshold = 24;

struct Press {
    int finger = 0;
    Ref<SceneObject> target;
    Ref<Page> page;
    Ref<ScrollView> scroll;
    Vector2 start, last;  // on the page
    bool isDown = true, isTap = true, isDragged = false, isTaken = false;
};

// What could be touched at some moment.
struct Picture {
    struct Layer {
        Vector2 size;
        std::vector<TouchPlace> places;
    };
    double time = 0;
    std::vector<Layer> layers;  // one for each page, the topmost first
};

struct State {
    std::vector<Press> presses;
    std::list<Picture> pictures, spare;  // of the last moment, and to be drawn over: an idle page takes no memory
    const Press* current = nullptr;
    Vector2 pixels;
    double pressBegan = 0;
    Vector2 pressedAt;  // pixels
    Picture row;        // when he began to tap on one spot; empty once he has hit there what came up since
};
State& Now() {
    static State state;
    return state;
}

// Calls every component on the object that wants touches; handlers may destroy the object or parts of it.
template <typename Call>
bool Tell(SceneObject* object, Call call) {
    if (!object) return false;
    std::vector<Ref<Component>> components;
    for (const auto& component : object->Components())
        if (component->IsRunning() && dynamic_cast<TouchTarget*>(component.get()))
            components.emplace_back(component.get());
    bool taken = false;
    for (const Ref<Component>& component : components)
        if (component) component->Guarded([&] { taken = call(dynamic_cast<TouchTarget&>(*component)) || taken; });
    return taken;
}

struct Hit {
    Page* page = nullptr;
    SceneObject* object = nullptr;
};

template <typename Call>
void ForTopmostFirst(Call call) {
    for (const Page::Fit fit : {Page::Fit::Canvas, Page::Fit::Menu})
        for (Page* page : std::views::reverse(Page::All()))
            if (page->GetFit() == fit) call(*page);
}
std::vector<Page*> TopmostFirst() {
    std::vector<Page*> pages;
    ForTopmostFirst([&](Page& page) { pages.push_back(&page); });
    return pages;
}

Hit Find(Vector2 pixels, const SceneObject* except = nullptr) {
    for (Page* page : TopmostFirst())
        if (SceneObject* object = page->ObjectAt(page->FromPixels(pixels), except)) return {page, object};
    return {};
}

bool MayBeTouched(const SceneObject* object) {
    const auto* area = object ? object->Get<TapArea>() : nullptr;
    return area && area->IsRunning() && !area->IsResting();
}

// --- a tap counts for what he has seen there

// So long he takes to see what has come up, and to think before he taps on the same spot again.
constexpr double ToSee = 0.25, ToThink = 0.9;

void KeepPicture() {
    constexpr double Apart = 0.06;
    std::list<Picture>&pictures = Now().pictures, &spare = Now().spare;
    const double now = Clock::RealTime();
    while (pictures.size() > 1 && std::next(pictures.begin())->time <= Input::Time() - ToSee)
        spare.splice(spare.end(), pictures, pictures.begin());
    if (!pictures.empty() && now < pictures.back().time + Apart) return;
    if (spare.empty()) spare.emplace_back();
    pictures.splice(pictures.end(), spare, spare.begin());
    Picture& picture = pictures.back();
    picture.time = now;
    picture.layers.resize(Page::All().size());
    auto layer = picture.layers.begin();
    ForTopmostFirst([&](const Page& page) {
        layer->size = page.SeenSize();
        page.ReadTouchPlaces(layer++->places);
    });
    for (; layer != picture.layers.end(); ++layer) layer->places.clear();  // pages that no finger reaches
}

bool IsWithin(Vector2 place, Vector2 size) {
    return std::abs(place.x) <= size.x / 2 && std::abs(place.y) <= size.y / 2;
}

// The spot is one of the object, wherever that was then, or else of the page.
bool IsSeen(const Picture& picture, const SceneObject& object, Vector2 spot, bool isOfPage = false) {
    for (const Picture::Layer& layer : picture.layers) {
        const auto own = std::ranges::find(layer.places, &object, &TouchPlace::object);
        if (own == layer.places.end()) continue;
        const Vector2 place = isOfPage ? spot : own->place * spot;
        if (!IsWithin(place, layer.size)) return false;
        for (const Picture::Layer& over : picture.layers)
            for (const TouchPlace& other : over.places) {
                const bool isThere = other.Contains(place * (over.size.y / layer.size.y));
                if (other.object == &object) return isThere;
                if (isThere && other.isOn && !other.isResting) return false;
            }
    }
    return false;
}

// What slides in counts as soon as he has seen it, wherever it was then; what has been switched on counts at once.
bool WasThere(const SceneObject& object, Vector2 spot) {
    const std::list<Picture>& pictures = Now().pictures;
    return !pictures.empty() && pictures.front().time <= Input::Time() - ToSee &&
           object.ActiveSince() <= pictures.front().time &&
           std::ranges::all_of(pictures, [&](const Picture& picture) { return IsSeen(picture, object, spot); });
}

// The list around it that a finger has set going. Touching that only stops it.
ScrollView* FlickedAround(const SceneObject& object) {
    for (const SceneObject* around = &object; around; around = around->Parent())
        if (auto* scroll = around->Get<ScrollView>(); scroll && scroll->IsFlicked()) return scroll;
    return nullptr;
}

bool IsReady(const Hit& hit, Vector2 pixels) {
    return MayBeTouched(hit.object) && !FlickedAround(*hit.object) &&
           WasThere(*hit.object, hit.page->FromPage(*hit.object, hit.page->FromPixels(pixels)));
}

bool TapsOn(Vector2 pixels) {
    constexpr float Fingertip = 120;
    const auto place = [](Vector2 at) { return Page::All().front()->FromPixels(at); };
    return !Page::All().empty() && Input::Time() <= Now().pressBegan + ToThink &&
           Distance(place(pixels), place(Now().pressedAt)) < Fingertip;
}

// It lay there when he began to tap on this spot, perhaps switched off until its next turn.
bool IsMeant(const Hit& hit, Vector2 pixels) {
    const Picture& row = Now().row;
    return hit.object->ActiveSince() <= row.time && IsSeen(row, *hit.object, hit.page->FromPixels(pixels), true);
}

// Who taps on at one spot hasn't read what has come up there: it may lead him elsewhere, but decides nothing.
bool Counts(const Hit& hit, Vector2 pixels) {
    return IsReady(hit, pixels) &&
           (!hit.object->Require<TapArea>().Decides() || !TapsOn(pixels) || IsMeant(hit, pixels));
}

void Begin(const Finger& finger) {
    const Hit hit = Find(finger.position);
    const bool counts = Counts(hit, finger.position);
    if (!TapsOn(finger.position))
        Now().row = Now().pictures.back();
    else if (hit.object && hit.object->ActiveSince() > Now().row.time)
        Now().row.layers.clear();
    Now().pressBegan = Input::Time();
    Now().pressedAt = finger.position;
    if (TextInput* input = TextInput::Focused(); input && (!hit.object || &input->Object() != hit.object))
        input->Leave();
    if (!hit.object) return;
    Press press{finger.id, hit.object, hit.page, hit.object->GetInParents<ScrollView>()};
    press.start = press.last = hit.page->FromPixels(finger.position);
    press.isTap = press.isDown = counts;
    Now().presses.push_back(press);
    Now().current = &press;
    if (ScrollView* flicked = FlickedAround(*hit.object)) flicked->Catch();
    if (press.scroll) press.scroll->Press(true);
    if (press.isDown) Tell(press.target, [](TouchTarget& target) { return target.OnPress(true), true; });
}

void Release(Press& press) {
    if (std::exchange(press.isDown, false))
        Tell(press.target, [](TouchTarget& target) { return target.OnPress(false), true; });
}

// Of lists within lists the innermost one moves that can go that way.
ScrollView* ScrollFor(ScrollView* nearest, Vector2 way) {
    const bool isAcross = std::abs(way.x) > std::abs(way.y);
    for (ScrollView* scroll = nearest; scroll;) {
        if (isAcross ? scroll->CanMoveAcross() : scroll->CanMoveDown()) return scroll;
        const SceneObject* around = scroll->Object().Parent();
        scroll = around ? around->GetInParents<ScrollView>() : nullptr;
    }
    return nearest;
}

void StartDrag(Press& press, Vector2 way) {
    press.isTap = false;
    press.isDragged = true;
    press.isTaken = Tell(press.target, [](TouchTarget& target) { return target.OnDragStart(); });
    if (!press.scroll) return;
    if (ScrollView* scroll = press.isTaken ? nullptr : ScrollFor(press.scroll, way); scroll && scroll != press.scroll) {
        press.scroll->Press(false);
        press.scroll = scroll;
        scroll->Press(true);
    }
    if (press.isTaken) {
        press.scroll->Press(false);
        press.scroll = nullptr;
    } else {
        Release(press);  // the finger now holds the list, not what lies on it
    }
}

void Move(Press& press, Vector2 pixels) {
    if (!press.page) return;
    const Vector2 place = press.page->FromPixels(pixels);
    if (!press.isDragged && Distance(place, press.start) > DragThreshold) StartDrag(press, place - press.start);
    if (!press.isDragged) return;
    const Vector2 delta = place - press.last;
    press.last = place;
    if (press.isTaken)
        Tell(press.target, [delta](TouchTarget& target) { return target.OnDrag(delta), true; });
    else if (press.scroll)
        press.scroll->Drag(delta);
}

void End(Press& press) {
    Release(press);
    if (press.scroll) press.scroll->Press(false);
    if (press.isTaken) Tell(press.target, [](TouchTarget& target) { return target.OnDragEnd(), true; });
    if (!press.isTap || !MayBeTouched(press.target)) return;
    Tell(press.target, [](TouchTarget& target) { return target.OnTap(), true; });
}

void Follow(const Finger& finger) {
    State& state = Now();
    state.pixels = finger.position;
    if (finger.phase == Finger::Phase::Began) {
        Begin(finger);
        state.current = nullptr;
        return;
    }
    const auto found = std::ranges::find(state.presses, finger.id, &Press::finger);
    if (found == state.presses.end()) return;
    // Handlers may press anew (scripts do) or reset everything: work on a copy.
    Press press = *found;
    state.current = &press;
    press.isTap = press.isTap && !finger.isLost && MayBeTouched(press.target);
    if (finger.phase != Finger::Phase::Held) Move(press, finger.position);
    const bool isOver = finger.phase == Finger::Phase::Ended;
    if (isOver) End(press);
    state.current = nullptr;
    const auto now = std::ranges::find(state.presses, finger.id, &Press::finger);
    if (now == state.presses.end()) return;
    if (isOver)
        state.presses.erase(now);
    else
        *now = press;
}

void TurnWheel(Vector2 notches) {
    const Hit hit = Find(Input::Position());
    if (!hit.object) return;
    if (ScrollView* scroll = ScrollFor(hit.object->GetInParents<ScrollView>(), notches)) scroll->Wheel(notches);
}

void TakeTouches() {
    KeepPicture();
    if (!Input::Fingers().empty()) {
        const std::vector<Finger> fingers = Input::Fingers();
        for (const Finger& finger : fingers) Follow(finger);
    }
    if (Input::Wheel() != Vector2{}) TurnWheel(Input::Wheel());
}

const bool s_added = Runtime::AddWork(FramePoint::Frame, TakeTouches) && Runtime::AddResetWork([] { Now() = {}; });

}  // namespace

int Touch::Finger() { return Now().current ? Now().current->finger : 0; }
Vector2 Touch::Pixels() { return Now().current ? Now().pixels : Input::Position(); }
Vector2 Touch::PagePoint() {
    const Page* page = Now().current ? Now().current->page.Get() : nullptr;
    return page ? page->FromPixels(Now().pixels) : Vector2{};
}
bool Touch::GoBack() {
    for (const Page* page : TopmostFirst())
        for (const TouchPlace& place : page->TouchPlaces())
            if (auto* area = place.object->Get<TapArea>(); area->LeadsBack() && area->TapByKey()) return true;
    return false;
}
SceneObject* Touch::ObjectAt(Vector2 pixels, const SceneObject* except) { return Find(pixels, except).object; }
SceneObject* Touch::ObjectBelow(const SceneObject* except) { return Find(Pixels(), except).object; }

void TapArea::SetLeadsOn() {
    m_leadsOn = true;
    Input::KeyPressed().AddOnce(this, &TapArea::OnKey);
}

void TapArea::OnKey(engine::Key key) {
    if (key == engine::Key::Enter || key == engine::Key::Space) TapByKey();
}

// It becomes a tap in its middle, so that all that keeps fingers away keeps keys away too.
bool TapArea::TapByKey() {
    const Page* page = Page::Of(Object());
    if (!IsRunning() || !page || TextInput::Focused() || Input::IsPressed()) return false;
    const Vector2 middle = page->ToPage(Object(), LocalRect().Centre()), pixels = page->ToPixels(middle);
    if (!IsWithin(middle, page->SeenSize()) || Touch::ObjectAt(pixels) != &Object()) return false;
    Input::FeedPress(0, pixels);
    Input::FeedRelease(0, pixels);
    return true;
}

bool IsLateTap(Vector2 pixels) {
    const Hit hit = Find(pixels);
    return hit.object && !Counts(hit, pixels);
}
bool TapBegan() {
    if (!Input::PressBegan() || Clock::IsHeld()) return false;
    const Hit hit = Find(Input::Position());
    return !hit.object || IsReady(hit, Input::Position());
}

}  // namespace engine
