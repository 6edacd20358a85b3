#include "game/pages/Tactics/TacticCommentConfigurer.h"

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/pages/Match/CommentaryPhrase.h"
#include "game/pages/Tactics/TacticColors.h"

namespace kickvane {

ENGINE_COMPONENT(TacticCommentConfigurer);

void TacticCommentConfigurer::SetConfig(Boosters::Type tactic, const std::string& minute, bool ends) {
    const auto effect = Boosters::EffectOf(tactic);
    const bool lasts = effect == Boosters::Effect::Uplift || effect == Boosters::Effect::Defence;
    const std::string& text = engine::Localized(ends ? KEY_BOOSTER_END : lasts ? KEY_BOOSTER_START : KEY_BOOSTER_USED);
    const std::string& name = engine::Localized("K_" + Boosters::NameOf(tactic));
    Require<CommentaryPhrase>().Init(minute, engine::ReplaceAll(text, "$matchtactic", name),
                                     PartidoMNG::Required().MiEquipo, Comment::Tactic);
    Child("Shirt")->SetActive(false);
    Child("Tactic_Comment")->SetActive(true);
    Find<engine::Sprite>("Tactic_Comment/Tactic_Category")->SetPaint(PaintOf(tactic));
    Find<engine::Sprite>("Tactic_Comment/Tatic_Icon")->SetSprite(Boosters::GetBoosterSpriteName(tactic));
}

}  // namespace kickvane
