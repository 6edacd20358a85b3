#pragma once

#include "engine/core/Math.h"

namespace engine {

// A tap there now, in pixels, would be the second half of a double tap on something that has gone or is covered. It
// does nothing, so that it can't hit what the next page has in that place.
bool IsLateTap(Vector2 pixels);

}  // namespace engine
