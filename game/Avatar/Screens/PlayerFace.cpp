/*
 * Asks PlayerPhoto for the picture each frame, which is cheap because a new photo is taken just
 * when the looks have changed.
 */
#include "game/Avatar/Screens/PlayerFace.h"

#include "engine/ui/TextureView.h"
#include "game/Avatar/PlayerPhoto.h"

namespace kickvane {

ENGINE_COMPONENT(PlayerFace);

void PlayerFace::OnFrame() { Require<engine::TextureView>().SetTexture(PlayerPhoto::Required().Picture()); }

}  // namespace kickvane
