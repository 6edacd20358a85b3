#pragma once

#include "engine/core/Math.h"

namespace engine {

// A tap there now, in pixels, would do nothing: it would be the second half of a double tap on something that has gone
// or is covered, or would hit what has come up by itself, or below his finger, before he can have seen it; or what lies
// there rests after a tap.
bool IsLateTap(Vector2 pixels);

}  // namespace engine
