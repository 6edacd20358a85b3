#include "tools/driver/Meter.h"

#include <fmt/format.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>

#include "engine/core/BesideWork.h"
#include "engine/graphics/ChipCounts.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "game/pages/Navigation/LoadingEvents.h"

namespace {

constexpr double SlowMs = 16, SlowLoadingMs = 100, ManyMegabytes = 8, Megabyte = 1 << 20;
constexpr long ManyFlushes = 3;

thread_local long g_flushes = 0;

double MegabytesInUse() {
    double whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return resident * double(sysconf(_SC_PAGESIZE)) / Megabyte;
}

// Between two scenes, with "Saving" over everything, below the bar of the login, or before the very first picture.
bool IsLoading() {
    const engine::SceneObject* login = engine::Scenes::Find("LoginPanel/Progress");
    return engine::Scenes::FindComponent<kickvane::LoadingEvents>() || engine::Scenes::Find("Panel_Loading") ||
           (login && login->IsActive()) || engine::g_chipCounts.drawCalls == 0;
}

int Flush(long call, int file) {
    ++g_flushes;
    return static_cast<int>(syscall(call, file));
}

}  // namespace

// In the C library's place, so that no flush is missed wherever it is made.
extern "C" int fsync(int file) { return Flush(SYS_fsync, file); }
extern "C" int fdatasync(int file) { return Flush(SYS_fdatasync, file); }

bool Meter::Step(engine::Host& host) {
    m_lines.clear();
    engine::Screen::SetDrawsFrames(m_steps++ % m_drawsEvery == 0);
    engine::BesideWork::WaitUpTo(1);  // or the host would, at the frame's cost
    const bool wasLoading = IsLoading();
    const engine::ChipCounts before = engine::g_chipCounts;
    const long flushesBefore = g_flushes;
    const double start = engine::ThreadMs();  // waits for the disk are counted as flushes instead
    const bool goesOn = host.Step();
    const double compilingMs = engine::g_chipCounts.programMs - before.programMs;
    const double ms = engine::ThreadMs() - start - compilingMs;
    const long flushes = g_flushes - flushesBefore;
    const double megabytes = double(engine::g_chipCounts.textureBytes - before.textureBytes) / Megabyte;

    const auto tell = [&](const char* frame) {
        fmt::print("! {} of {:.1f} ms, {:.1f} ms of compiling, {} flushes, {:.1f} MB uploaded\n", frame, ms,
                   compilingMs, flushes, megabytes);
        for (const std::string& line : m_lines) fmt::print("!     {}\n", line);
    };

    m_flushes += flushes;
    if (wasLoading) {  // its picture stands until this frame is done
        m_longestLoadingMs = std::max(m_longestLoadingMs, ms);
        if (ms > SlowLoadingMs) tell("a loading frame");
        return goesOn;
    }
    ++m_frames;
    m_allMs += ms;
    m_drawCalls += engine::g_chipCounts.drawCalls - before.drawCalls;
    m_longestMs = std::max(m_longestMs, ms);
    m_longestCompilingMs = std::max(m_longestCompilingMs, compilingMs);
    m_mostFlushes = std::max(m_mostFlushes, flushes);
    m_mostMegabytes = std::max(m_mostMegabytes, megabytes);
    if (ms + compilingMs > SlowMs || flushes > ManyFlushes || megabytes > ManyMegabytes) tell("a frame");
    return goesOn;
}

void Meter::Print(const std::string& name) const {
    const auto frames = double(std::max(m_frames, 1L));
    const std::pair<const char*, double> figures[] = {{"Frame", m_allMs / frames},
                                                      {"DrawCalls", double(m_drawCalls) / frames},
                                                      {"LongestFrame", m_longestMs},
                                                      {"LongestLoadingFrame", m_longestLoadingMs},
                                                      {"LongestCompiling", m_longestCompilingMs},
                                                      {"MostFlushesInAFrame", double(m_mostFlushes)},
                                                      {"Flushes", double(m_flushes)},
                                                      {"MostUploadedInAFrame", m_mostMegabytes},
                                                      {"Memory", MegabytesInUse()}};
    for (const auto& [figure, value] : figures) fmt::print("{}{} {:.3f}\n", name, figure, value);
}
