/*
 * Puts the picture of the hired trainer on this object's sprite each time the object is enabled.
 */
#include "game/Training/Screens/TrainerFace.h"

#include "engine/ui/Sprite.h"
#include "game/Career/EntrenadorPersonalMNG.h"

namespace kickvane {

ENGINE_COMPONENT(TrainerFace);

void TrainerFace::OnEnabled() {
    if (const auto* trainer = EntrenadorPersonalMNG::Required().GetCurrentEquipedTrainer())
        Require<engine::Sprite>().SetSprite(trainer->SpriteName());
}

}  // namespace kickvane
