#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace kickvane::messages {

// "popupimages/Item_" + kind for a popup, which takes it. With a sprite that takes the place of the template's, and an
// amount of coins below it unless that is 0.
engine::SceneObject* MakeItemPicture(const std::string& kind, const std::string& sprite = {}, int coins = 0);

}  // namespace kickvane::messages
