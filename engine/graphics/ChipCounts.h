#pragma once

namespace engine {

// What went to the graphics chip since the process began, for those who measure.
struct ChipCounts {
    long drawCalls = 0, textureBytes = 0;
};
inline ChipCounts g_chipCounts;

}  // namespace engine
