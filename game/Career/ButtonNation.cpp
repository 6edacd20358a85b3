/*
 * Shows a nation's flag, using the sprite named by the id in decimal, and on a tap hands the id
 * and its own object to the callback given to Init.
 */
#include "game/Career/ButtonNation.h"

#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(ButtonNation);
}

void ButtonNation::Init(int nationId, Tapped tapped) {
    NationID = nationId;
    m_tapped = std::move(tapped);
    if (auto* flag = Find<engine::Sprite>("Flag")) flag->SetSprite(std::to_string(nationId));
    if (auto* button = Get<engine::Button>()) button->Tapped.AddOnce(this, &ButtonNation::OnClick);
}

void ButtonNation::OnClick() {
    if (m_tapped) m_tapped(NationID, &Object());
}

}  // namespace kickvane
