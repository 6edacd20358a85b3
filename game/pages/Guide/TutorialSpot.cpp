#include "game/pages/Guide/TutorialSpot.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "game/pages/Guide/TapThrough.h"

namespace kickvane {

ENGINE_COMPONENT(TutorialSpot);

static constexpr float UntilLit = 0.75F, ToSee = 0.35F, Patience = 1.5F;  // seconds; the last without a target

using engine::Rect;
using engine::SceneObject;
using engine::Vector2;

void TutorialSpot::DescribeFields(engine::FieldList& fields) {
    fields("target", m_path);    // below the page
    fields("inside", m_inside);  // the first object of this name in there instead
    fields("passesOn", m_passesOn);
}

void TutorialSpot::OnCreated() {
    m_collider = Child("Base_Collider");
    m_collider->Require<engine::TapArea>().SetSeeThrough();
    m_mask = Child("Base_Mask");
    m_hand = Child("AnimationHand");
    m_touch = Object().GetInChildren<TapThrough>(true);
    auto& button = m_touch->Require<engine::Button>();
    button.Tapped.Add(this, [this] { m_tapped = true; });
    if (m_passesOn) button.SetSound("none");  // the one below sounds
    ShowParts();
}

void TutorialSpot::Show() {
    m_tapped = m_isReachable = false;
    m_seconds = 0;
    ShowParts();
    Object().SetActive(true);
}

void TutorialSpot::Hide() { Object().SetActive(false); }

// The button lies there before, so that a tap counts as soon as the target is lit. Until then taps beside it don't lead
// away, but not for ever.
void TutorialSpot::ShowParts() {
    const bool isLit = m_isReachable && (m_mask->IsActiveSelf() || m_seconds >= UntilLit);
    m_mask->SetActive(isLit);
    m_hand->SetActive(isLit);
    m_touch->Object().SetActive(m_isReachable);
    m_collider->SetActive(!isLit && (m_isReachable || m_seconds < Patience));
}

void TutorialSpot::FindTarget(const engine::Page& page) {
    if (!m_target) m_target = page.Object().ChildOptional(m_path);
    if (m_target && !m_inside.empty() && m_target->Name() != m_inside)
        m_target = m_target->DescendantOptional(m_inside);
    m_touch->Target = m_passesOn ? m_target.Get() : nullptr;
}

// A popup, a lock or a page on its way may lie between, or it has slid out of the window.
bool TutorialSpot::IsReachable(const engine::Page& page, Rect place) const {
    const Vector2 centre = place.Centre(), seen = page.SeenSize();
    if (std::abs(centre.x) > seen.x / 2 || std::abs(centre.y) > seen.y / 2) return false;
    const SceneObject* found = engine::Touch::ObjectAt(page.ToPixels(centre), Object().Parent());
    while (found && found != m_target) found = found->Parent();
    return found;
}

void TutorialSpot::OnLateFrame() {
    const engine::Page& page = *engine::Page::Of(Object());
    FindTarget(page);
    const auto* widget = m_target && m_target->IsActive() ? m_target->Get<engine::Widget>() : nullptr;
    const Rect place = widget ? widget->PageRect() : Rect();
    const bool isReachable = widget && IsReachable(page, place);
    constexpr float Still = 0.5F;
    const bool moves = isReachable && Distance(place.Centre(), m_place.Centre()) > Still;
    if (std::exchange(m_isReachable, isReachable) != isReachable || moves)
        m_seconds = std::min(m_seconds, UntilLit - ToSee);
    m_seconds += engine::Clock::RealFrameSeconds();
    ShowParts();
    if (!isReachable) {
        if (widget && m_seconds > Patience) BringIntoView(place);
    } else if (place != m_place) {
        m_place = place;
        Enclose(place);
        PlaceHand(place);
    }
}

void TutorialSpot::BringIntoView(Rect place) const {
    for (SceneObject* part = m_target; part && part->Parent(); part = part->Parent()) {
        if (auto* pages = part->Parent()->Get<engine::CentreOnChild>(); pages && pages->Centred() != part)
            return pages->CentreOn(part);
        if (auto* list = part->Get<engine::ScrollView>(); list && list->CanMoveDown()) {
            list->MoveBy({0, -place.Centre().y});
            list->Restrict(true);
        }
    }
}

// Whole pixels, so that no line is seen between the dark pieces.
void TutorialSpot::Enclose(Rect place) {
    const engine::Page& page = *engine::Page::Of(Object());
    const float pixel = page.UnitsPerPixel();
    constexpr float Margin = 16, Far = 4096;
    const auto whole = [pixel](float value) { return std::round(value / pixel) * pixel; };
    const float left = whole(place.x - Margin), right = whole(place.x + place.width + Margin);
    const float bottom = whole(place.y - Margin), top = whole(place.y + place.height + Margin);
    const auto put = [this](const char* name, float x0, float y0, float x1, float y1) {
        SceneObject& piece = *m_mask->Child(name);
        piece.SetLocalPosition({(x0 + x1) / 2, (y0 + y1) / 2, 0});
        piece.Require<engine::Widget>().SetSize({x1 - x0, y1 - y0});
    };
    put("Above", -Far, top, Far, Far);
    put("Below", -Far, -Far, Far, bottom);
    put("Left", -Far, bottom, left, top);
    put("Right", right, bottom, Far, top);
    put("Corners", left, bottom, right, top);
    put("Ring", left, bottom, right, top);
    m_touch->Object().SetLocalPosition({(left + right) / 2, (bottom + top) / 2, 0});
    m_touch->Require<engine::Widget>().SetSize({right - left, top - bottom});
}

// From below, unless the page ends there.
void TutorialSpot::PlaceHand(Rect place) {
    constexpr float Room = 330, Overlap = 36;
    const bool fromBelow = place.y > Room - engine::Page::Height / 2;
    auto* hand = m_hand->Find<engine::Sprite>(fromBelow ? "Hand_Up" : "Hand_Down");
    m_hand->ShowEither("Hand_Up", "Hand_Down", fromBelow);
    const float reach = hand->Height() / 2 - Overlap;
    m_hand->SetLocalPosition({place.Centre().x, fromBelow ? place.y - reach : place.y + place.height + reach, 0});
}

}  // namespace kickvane
