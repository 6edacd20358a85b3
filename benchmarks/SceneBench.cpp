#include "benchmarks/Limits.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"

// Objects that do nothing must cost nothing: a menu has thousands of them.
static void FrameOf5000IdleObjects(benchmark::State& state) {
    engine::Scenes::Make("idle");
    engine::SceneObject* parent = nullptr;
    for (int i = 0; i < 5000; ++i) {
        engine::SceneObject* object = engine::SceneObject::Make("Object", i % 50 == 0 ? nullptr : parent);
        if (i % 50 == 0) parent = object;
    }
    for (auto _ : state) engine::Runtime::Step(1.0 / 60);
    engine::Runtime::Reset();
}
TIME_LIMIT(FrameOf5000IdleObjects, 0.02);
