#pragma once

#include "engine/core/Math.h"

namespace engine {

// A press there now, in pixels, would tap nothing: what lies there has only just come up, moved there, or been
// uncovered, it rests after a tap, or its list has been flicked.
bool IsLateTap(Vector2 pixels);
// A press begins in this frame, and isn't late. Where a tap anywhere counts, each of several quick ones does, but none
// while a question holds the clock.
bool TapBegan();

}  // namespace engine
