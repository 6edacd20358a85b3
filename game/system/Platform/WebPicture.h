#pragma once

#include <memory>
#include <string>

#include "engine/graphics/Texture.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Pictures whose addresses come from outside: a friend's photo, the icon of an event.
class WebPicture {
public:
    // By https, or "/pictures/NAME" of the service that gave the address. None when it isn't safe, too large or no
    // picture. A larger one is drawn smaller, with so many pixels on its longest side.
    static engine::Task<std::shared_ptr<engine::Texture>> Load(std::string address, std::string service,
                                                               int longestSide = 512);
};

}  // namespace kickvane
