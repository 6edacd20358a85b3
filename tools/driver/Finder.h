#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace engine {
class SceneObject;
}  // namespace engine

// Looks for objects as a player would: only what is there to be seen.

// Active objects with this name, or with this end of a path ("Panel_Settings/Button_Close"), in the order of the tree.
std::vector<engine::SceneObject*> FindShown(const std::string& name);
// The first text on the object or below it, if there is one. A switch says "on" or "off".
std::optional<std::string> FindText(const engine::SceneObject& object);

// What is wrong with a text that is shown: it has too little room even in its smallest size, or a button, a picture or
// another text lies over a part of it.
struct TextFault {
    std::string words;
    engine::Rect text, other;  // where they are on the page
    bool operator==(const TextFault&) const = default;
};
std::vector<TextFault> FindTextFaults();

// Where a finger has to go to touch it, in pixels from the lower left corner. Throws std::runtime_error with the reason
// when it can't be touched: it lies outside the page, or something else lies over it.
engine::Vector2 TouchPoint(const std::string& name);
// The same for an object that itself takes touches; none when it can't be touched.
std::optional<engine::Vector2> TouchPointOf(const engine::SceneObject& object);
// Its middle, touchable or not.
engine::Vector2 MiddleOf(const std::string& name);

// All active objects from there on, one a line, with their texts.
std::string TreeText(const std::string& name);
