/*
 * Ties a button to one nation: Init stores the number and the callback, and a tap hands back the
 * number with the button's own object.
 */
#include "game/Career/Screens/ButtonNation.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(ButtonNation);
}

void ButtonNation::Init(int nationId, Tapped tapped) {
    NationID = nationId;
    m_tapped = std::move(tapped);
    // Flag sprites are named by the nation's number.
    if (auto* flag = FindOptional<engine::Sprite>("Flag")) flag->SetSprite(std::to_string(nationId));
    if (auto* button = Get<engine::Button>()) button->Tapped.AddOnce(this, &ButtonNation::OnClick);
}

void ButtonNation::SetSelected(bool selected) {
    // Set outright rather than multiplied, so repeated calls don't add up.
    Object().SetLocalScale(selected ? 1.25F : 1);
    if (auto* frame = FindOptional<engine::Sprite>("Frame"))
        frame->SetPaint(engine::Theme::GetPaint(selected ? "lemon" : "white"));
    if (auto* name = FindOptional<engine::Label>("Label_Country"))
        name->SetPaint(engine::Theme::GetPaint(selected ? "lemon" : "white"));
}

void ButtonNation::OnClick() {
    // Without a callback a tap does nothing.
    if (m_tapped) m_tapped(NationID, &Object());
}

}  // namespace kickvane
