#include "engine/scene/Component.h"
#include "engine/ui/Sprite.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"

namespace kickvane {

// Lets a sprite show the trainer whom he has hired; without one it stays as it is.
class TrainerFace : public engine::Component {
public:
    void OnEnabled() override {
        if (const auto* trainer = EntrenadorPersonalMNG::Required().GetCurrentEquipedTrainer())
            Require<engine::Sprite>().SetSprite(trainer->SpriteName());
    }
};
ENGINE_COMPONENT(TrainerFace);

}  // namespace kickvane
