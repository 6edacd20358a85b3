#pragma once

namespace engine {

// What went to the graphics chip since the process began.
struct ChipCounts {
    long drawCalls = 0, textureBytes = 0, programs = 0;
    double programMs = 0;  // ThreadMs that the driver took to make them
};
inline ChipCounts g_chipCounts;

// Processor time of the calling thread, so that other programs don't count.
double ThreadMs();

}  // namespace engine
