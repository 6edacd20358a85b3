#include "game/pages/Tactics/TacticCommentConfigurer.h"

#include "engine/ui/Sprite.h"
#include "game/pages/Tactics/TacticColors.h"

namespace kickvane {

ENGINE_COMPONENT(TacticCommentConfigurer);

void TacticCommentConfigurer::SetConfig(Boosters::Type tactic) {
    Child("Shirt")->SetActive(false);
    Child("Tactic_Comment")->SetActive(true);
    Find<engine::Sprite>("Tactic_Comment/Tactic_Category")->SetPaint(PaintOf(tactic));
    Find<engine::Sprite>("Tactic_Comment/Tatic_Icon")->SetSprite(Boosters::GetBoosterSpriteName(tactic));
}

}  // namespace kickvane
