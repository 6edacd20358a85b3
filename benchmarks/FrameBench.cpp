#include <stdexcept>

#include "app/Session.h"
#include "benchmarks/Limits.h"
#include "engine/host/Host.h"
#include "engine/storage/Files.h"

// What a frame costs the game's own thread, everything up to the drawing commands included.
static void FramesOf(const char* scene, benchmark::State& state) {
    engine::Host host({.width = 360, .height = 640, .window = false});
    const Session session({.dataFolder = engine::Files::DataFolder(), .scene = scene});
    if (!session.HasStarted()) throw std::runtime_error("the scene can't be loaded");
    for (int i = 0; i < 60; ++i) host.Step();
    for (auto _ : state) host.Step();
}

static void MenuFrame(benchmark::State& state) { FramesOf("Gallery/Home", state); }
TIME_LIMIT(MenuFrame, 2);

static void PlayFrame(benchmark::State& state) { FramesOf("Gallery/Chance", state); }
TIME_LIMIT(PlayFrame, 4);
