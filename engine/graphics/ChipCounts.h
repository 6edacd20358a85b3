#pragma once

namespace engine {

// What went to the graphics chip since the process began.
struct ChipCounts {
    long drawCalls = 0, textureBytes = 0, programs = 0;
};
inline ChipCounts g_chipCounts;

}  // namespace engine
