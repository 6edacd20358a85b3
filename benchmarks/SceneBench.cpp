#include <string>

#include "benchmarks/Limits.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

// Objects that do nothing must cost nothing: a menu has thousands of them.
static void FrameOf20000IdleObjects(benchmark::State& state) {
    engine::Scenes::Make("idle");
    engine::SceneObject* parent = nullptr;
    for (int i = 0; i < 20000; ++i) {
        engine::SceneObject* object = engine::SceneObject::Make("Object", i % 50 == 0 ? nullptr : parent);
        if (i % 50 == 0) parent = object;
    }
    for (auto _ : state) engine::Runtime::Step(1.0 / 60);
    engine::Runtime::Reset();
}
TIME_LIMIT(FrameOf20000IdleObjects, 0.001);

// From the file's text to the first frame.
static void TemplateOf2000Objects(benchmark::State& state) {
    std::string text = "<template>";
    for (int i = 0; i < 200; ++i) {
        text += R"(<panel name="Row" size="1008 76" at="0 )" + std::to_string(-78 * i) + R"(">)";
        for (int j = 0; j < 9; ++j)
            text += R"(<sprite name="Cell" sprite="white" size="64 60" color="ink" at="10 0"/>)";
        text += "</panel>";
    }
    text += "</template>";
    for (auto _ : state) {
        engine::SceneObject* made = engine::Template::FromText(text)->Instantiate();
        engine::Runtime::Step(1.0 / 60);
        state.PauseTiming();
        made->Destroy();
        engine::Runtime::Step(1.0 / 60);
        state.ResumeTiming();
    }
    engine::Runtime::Reset();
}
TIME_LIMIT(TemplateOf2000Objects, 12);
