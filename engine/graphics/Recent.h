#pragma once

#include <cstddef>
#include <memory>
#include <string>

#include "engine/tasks/Task.h"

namespace engine {

// Keeps what was loaded for a while after its last user has gone, since the next play or page mostly wants it again.
// What has lain unused longest goes when they take too much room together.
class Recent {
public:
    static void Keep(std::shared_ptr<const void> thing, std::size_t bytes);
};

// Reads a texture beside the game and keeps it among the recent ones: Texture::Load then has it at once.
Task<> PreloadTexture(std::string address);

}  // namespace engine
