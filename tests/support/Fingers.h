#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "engine/scene/SceneObject.h"

// Touches the page as a player does: through the input queue, over as many frames as a hand takes. Without a window the
// page is seen at 9:16.
namespace fingers {

void Press(engine::Vector2 pagePoint);
void Move(engine::Vector2 pagePoint);
void Lift();
void Tap(engine::Vector2 pagePoint);
void Tap(const engine::SceneObject& object);  // in its middle
void Drag(engine::Vector2 from, engine::Vector2 to, int steps = 5);
void Type(std::string_view text);

}  // namespace fingers
