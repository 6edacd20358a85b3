#include "engine/core/Clock.h"

#include <chrono>
#include <ctime>

namespace engine {
namespace {

struct State {
    double time = 0, realTime = 0;
    float frameSeconds = 0, realFrameSeconds = 0, scale = 1;
    std::int64_t frame = 0;
    bool inPhysicsStep = false, isHeld = false;
    std::optional<DateTime> setNow;  // local time at setAt of real time
    double setAt = 0;
    TimeSpan offsetFromUtc;
};
State g_state;

DateTime MachineUtc() {
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;
    const auto since1970 = std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch());
    return DateTime::Of(1970, 1, 1) + TimeSpan{since1970.count()};
}

TimeSpan MachineOffset() {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    tzset();  // the other call alone would keep to the zone in which the game began
    localtime_r(&now, &local);
    return TimeSpan::Seconds(static_cast<double>(local.tm_gmtoff));
}

}  // namespace

double Clock::Time() { return g_state.time; }
float Clock::FrameSeconds() { return g_state.inPhysicsStep ? PhysicsStepSeconds : g_state.frameSeconds; }
double Clock::RealTime() { return g_state.realTime; }
float Clock::RealFrameSeconds() { return g_state.realFrameSeconds; }
std::int64_t Clock::FrameNumber() { return g_state.frame; }
float Clock::Scale() { return g_state.scale; }
void Clock::SetScale(float scale) { g_state.scale = scale < 0 ? 0 : scale; }
bool Clock::IsHeld() { return g_state.isHeld; }
void Clock::Hold(bool held) { g_state.isHeld = held; }

DateTime Clock::Now() {
    if (g_state.setNow) return *g_state.setNow + TimeSpan::Seconds(g_state.realTime - g_state.setAt);
    return MachineUtc() + MachineOffset();
}
DateTime Clock::UtcNow() { return g_state.setNow ? Now() - g_state.offsetFromUtc : MachineUtc(); }

void Clock::SetNow(std::optional<DateTime> local, TimeSpan offsetFromUtc) {
    g_state.setNow = local;
    g_state.setAt = g_state.realTime;
    g_state.offsetFromUtc = offsetFromUtc;
}

void Clock::BeginFrame(double realSeconds) {
    g_state.realFrameSeconds = static_cast<float>(realSeconds);
    g_state.realTime += realSeconds;
    const double seconds = g_state.isHeld ? 0 : realSeconds * g_state.scale;
    g_state.frameSeconds = static_cast<float>(seconds);
    g_state.time += seconds;
    ++g_state.frame;
}
void Clock::SetInPhysicsStep(bool inside) { g_state.inPhysicsStep = inside; }
void Clock::Reset() { g_state = {}; }

}  // namespace engine
