#include "game/pages/NewCareer/ButtonNation.h"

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
    Find<engine::Sprite>("Flag")->SetSprite(std::to_string(nationId));
    Require<engine::Button>().Tapped.AddOnce(this, &ButtonNation::OnClick);
}

void ButtonNation::SetSelected(bool selected) {
    Object().SetLocalScale(selected ? 1.25F : 1);
    Find<engine::Sprite>("Frame")->SetPaint(engine::Theme::GetPaint(selected ? "lemon" : "white"));
    Find<engine::Label>("Label_Country")->SetPaint(engine::Theme::GetPaint(selected ? "lemon" : "white"));
}

void ButtonNation::OnClick() {
    if (m_tapped) m_tapped(NationID, &Object());
}

}  // namespace kickvane
