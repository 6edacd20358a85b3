#include "game/pages/Messages/MessageHelpers.h"

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Shop/Comprable.h"
#include "game/pages/Competitions/PreMatchClasificationGUI.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/system/Basics/RMath.h"

namespace kickvane::messages {

std::string Sentence(const std::string& words) {
    return words + (engine::Localization::Language() == "Chinese" ? "。" : ".") + "\n";
}

std::vector<std::string> WhoCouldLikeHimBetter() {
    auto relations = Relations().getListRelacionesEnabled();
    std::erase_if(relations, [](const std::string& one) { return Relations().IsFull(one); });
    return relations;
}

int Points(float value, Range range, float atLow, float atHigh) {
    return static_cast<int>(RMath::Remap(value, range.low, range.high, atLow, atHigh));
}

engine::SceneObject* MakeItemPicture(const std::string& kind, const std::string& sprite, int coins) {
    engine::SceneObject* picture = engine::Instantiate("Assets/ArtRes/GameRes/popupimages/Item_" + kind);
    if (!picture) return nullptr;
    if (!sprite.empty()) picture->Find<engine::Sprite>("Item")->SetSprite(sprite);
    if (engine::SceneObject* price = picture->ChildOptional("Base_Coin")) {
        price->SetActive(coins != 0);
        if (coins != 0) price->Find<engine::Label>("Coin_Num")->SetNumber(coins);
    }
    return picture;
}

engine::SceneObject* MakeItemPicture(const std::string& kind, const Comprable* item) {
    return MakeItemPicture(kind, item ? item->SpriteName() : "");
}

void LeavePreMatch() {
    PreMatchClasificationGUI& preMatch = PreMatchClasificationGUI::Required();
    preMatch.UnlockButtons();  // it may have come up just now
    preMatch.OnButtonBack();
}

void GoToLuxury(const std::string& good) {
    LeavePreMatch();
    MenuScene::Required().GetMainNavigationGUI()->DelayedCenterOnLuxury(0.3F, good);
}

}  // namespace kickvane::messages
