#pragma once

#include <cstdint>
#include <optional>

#include "engine/core/DateTime.h"

namespace engine {

// All clocks of the game. Frames move game time (scaled) and real time; tests and scripts set and step every one.
class Clock {
public:
    // Seconds of game time since start, and how many of them this frame took; inside a physics step, the step's 0.02.
    static double Time();
    static float FrameSeconds();
    // The same in real time, whatever the scale.
    static double RealTime();
    static float RealFrameSeconds();
    static std::int64_t FrameNumber();

    static float Scale();
    static void SetScale(float scale);
    // While it is held, game time stands still, whatever scale is set meanwhile.
    static bool IsHeld();
    static void Hold(bool held);

    static constexpr float PhysicsStepSeconds = 0.02F;

    // The device's clock. A changed time zone or a clock set by the user shows here.
    static DateTime Now();
    static DateTime UtcNow();
    // From now on the device's clock stands at this local time and goes on from there with real frame time; none gives
    // the machine's clock back. The offset is local time minus UTC.
    static void SetNow(std::optional<DateTime> local, TimeSpan offsetFromUtc = {});

    // Called by the main loop only.
    static void BeginFrame(double realSeconds);
    static void SetInPhysicsStep(bool inside);
    static void Reset();
};

}  // namespace engine
