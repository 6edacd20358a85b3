#include <gtest/gtest.h>

#include <set>
#include <stdexcept>

#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Touch.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/Fingers.h"

namespace engine {
namespace {

// Is called in every way that the engine knows, and throws in one of them.
struct Clumsy : Component, TouchTarget {
    std::string failsIn;
    std::set<std::string> called;

    void Call(const char* place) {
        called.insert(place);
        if (failsIn == place) throw std::runtime_error("stumbled in " + failsIn);
    }
    Task<> Wait() {
        co_await NextFrame();
        co_await Until([this, asked = 0]() mutable { return ++asked > 1 && (Call("condition"), true); });
    }
    void DescribeFields(FieldList& fields) override { fields("failsIn", failsIn); }
    void OnCreated() override { Call("created"); }
    void OnEnabled() override { Call("enabled"); }
    void OnStart() override {
        Run(Wait());
        After(0.01F, [this] { Call("later"); });
        Call("start");
    }
    void OnPhysicsStep() override { Call("physics"); }
    void OnFrame() override { Call("frame"); }
    void OnTap() override { Call("tap"); }
    void OnQuit() override { Call("quit"); }
};
ENGINE_COMPONENT(Clumsy);

struct Needy : Component {
    Ref<SceneObject> bar, glow;
    void DescribeFields(FieldList& fields) override {
        fields("bar", bar);
        fields.Optional("glow", glow);
    }
};
ENGINE_COMPONENT(Needy);

TEST(Failure, AThrowLeavesOneLineAndHarmsNoOther) {
    const std::set<std::string> places{"created", "enabled",   "start", "physics", "frame",
                                       "later",   "condition", "tap",   "quit"};
    for (const std::string& place : places) {
        SCOPED_TRACE(place);
        const ExpectedLog expected("Clumsy on /Page/Both: stumbled in " + place);
        SceneObject* both =
            Template::FromText(format(R"(<template name="Page"><Page/><widget name="Both" size="200 200">
            <TapArea/><Clumsy failsIn="{}"/><Clumsy/></widget></template>)",
                                      place))
                ->Instantiate()
                ->Child("Both");
        for (int frame = 0; frame < 5; ++frame) Runtime::Step(1.0 / 60);
        fingers::Tap(*both);
        Runtime::Quit();
        EXPECT_EQ(expected.Count(), 1);
        for (const Clumsy* clumsy : both->GetAll<Clumsy>()) EXPECT_EQ(clumsy->called, places);
        Runtime::Reset();
    }
}

TEST(Failure, ATemplateThatLeavesANeededFieldEmptyIsRefused) {
    Template::FromText(R"(<template><object name="Bar"/><Needy bar="Bar"/></template>)")->Check();
    const ExpectedLog expected("Gauge.xml:2: <Needy> needs its field \"bar\"");
    Template::FromText("<template><object name='Glow'/>\n<Needy glow='Glow'/></template>", "Gauge.xml")->Check();
    Runtime::Reset();
}

}  // namespace
}  // namespace engine
