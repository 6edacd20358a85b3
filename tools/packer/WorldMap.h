#pragma once

#include <string>

#include "engine/graphics/Picture.h"

namespace packer {

// All countries in the Mercator projection, from 180 degrees west to 180 east and from 80 south to 80 north. The file
// is a topology: lines that neighbours share are stored once.
engine::Picture DrawWorldMap(const std::string& topologyPath, int width, int height);

}  // namespace packer
