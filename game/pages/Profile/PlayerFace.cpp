#include "engine/scene/Component.h"
#include "engine/ui/TextureView.h"
#include "game/pitch/Avatar/PlayerPhoto.h"

namespace kickvane {

// On a texture's widget: shows the player's photo, as he looks now.
class PlayerFace : public engine::Component {
public:
    void OnFrame() override { Require<engine::TextureView>().SetTexture(PlayerPhoto::Required().Picture()); }
};

ENGINE_COMPONENT(PlayerFace);

}  // namespace kickvane
