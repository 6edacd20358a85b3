/*
 * Builds a popup's picture from the template for its kind, then fits in the sprite and the price.
 */
#include "game/Messages/Kinds/ItemPicture.h"

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace kickvane::messages {

engine::SceneObject* MakeItemPicture(const std::string& kind, const std::string& sprite, int coins) {
    engine::SceneObject* picture = engine::Instantiate("Assets/ArtRes/GameRes/popupimages/Item_" + kind);
    // Callers have to expect null for a kind without a template.
    if (!picture) return nullptr;
    if (!sprite.empty()) picture->Find<engine::Sprite>("Item")->SetSprite(sprite);
    // Not every template needs a coin base; without one the amount is ignored.
    if (engine::SceneObject* price = picture->ChildOptional("Base_Coin")) {
        price->SetActive(coins != 0);
        if (coins != 0) price->Find<engine::Label>("Coin_Num")->SetNumber(coins);
    }
    return picture;
}

}  // namespace kickvane::messages
