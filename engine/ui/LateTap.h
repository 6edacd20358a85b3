#pragma once

#include "engine/core/Math.h"

namespace engine {

// A tap there now, in pixels, would be the second half of a double tap on something that has gone or is covered, or
// would hit what has come up by itself, or below his finger, before he can have seen it. It does nothing.
bool IsLateTap(Vector2 pixels);

}  // namespace engine
