#include "game/pitch/Basics/PlayClock.h"

#include "engine/core/Clock.h"
#include "engine/scene/Runtime.h"

namespace kickvane {

namespace {
std::int64_t g_steps = 0;
[[maybe_unused]] const bool g_counting = [] {
    engine::Runtime::AddWork(engine::FramePoint::AfterPhysicsStep, [] { ++g_steps; });
    engine::Runtime::AddResetWork([] { g_steps = 0; });
    return true;
}();
constexpr float HalfStep = engine::Clock::PhysicsStepSeconds / 2;
}  // namespace

double PlayClock::Now() { return static_cast<double>(g_steps) * engine::Clock::PhysicsStepSeconds; }

void PlayTimers::After(float seconds, std::function<void()> call, int topic) {
    m_calls.push_back({PlayClock::Now() + seconds, topic, std::move(call)});
}
void PlayTimers::Cancel(int topic) {
    std::erase_if(m_calls, [topic](const Call& call) { return call.topic == topic; });
}

void PlayTimers::Step() {
    if (m_calls.empty()) return;
    const double now = PlayClock::Now() + HalfStep;
    std::vector<Call> due;
    std::erase_if(m_calls, [&](Call& call) {
        if (call.due > now) return false;
        due.push_back(std::move(call));
        return true;
    });
    for (const Call& call : due) call.call();
}

}  // namespace kickvane
