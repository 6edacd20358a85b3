#include <gmock/gmock.h>

#include "engine/core/Clock.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/tasks/Waits.h"
#include "tests/support/Cost.h"
#include "tests/support/ExpectedLog.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> g_calls;

enum class Side { Left, Right };

struct Price {
    int coins = 0;
    void DescribeFields(FieldList& fields) { fields("coins", coins); }
};

struct Probe : Component {
    float speed = 1;
    Side side = Side::Left;
    Ref<SceneObject> target;
    Ref<Probe> friendProbe;
    std::vector<int> numbers;
    std::vector<Price> prices;
    bool log = false;
    int frames = 0;

    void DescribeFields(FieldList& fields) override {
        fields("speed", speed);
        fields("side", side);
        fields.Optional("target", target);
        fields.Optional("friend", friendProbe);
        fields("numbers", numbers);
        fields("prices", prices);
        fields("log", log);
    }
    void Note(const char* what) {
        if (log) g_calls.push_back(Name() + " " + what);
    }
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStart() override { Note("started"); }
    void OnFrame() override { ++frames; }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
    void Later() { g_calls.push_back("later"); }
};
ENGINE_WIDGET(Probe, "probe");

class SceneTest : public testing::Test {
protected:
    SceneTest() { g_calls.clear(); }
    ~SceneTest() override { Runtime::Reset(); }
    static SceneObject* Make(std::string_view text, SceneObject* parent = nullptr) {
        const auto source = Template::FromText(text, "Things/Thing.xml");
        return source ? source->Instantiate(parent) : nullptr;
    }
};

TEST_F(SceneTest, HooksRunInTheOrderOfTheTree) {
    SceneObject* thing = Make(R"(<template>
        <probe name="a" log="true"><probe name="b" log="true" active="false"/></probe>
        <probe name="c" log="true"/>
    </template>)");
    EXPECT_THAT(g_calls, ElementsAre("a created", "b created", "c created", "a enabled", "c enabled"));
    g_calls.clear();
    Runtime::Step(0.1);
    EXPECT_THAT(g_calls, ElementsAre("a started", "c started"));
    g_calls.clear();
    thing->Child("a/b")->SetActive(true);
    Runtime::Step(0.1);
    thing->Destroy();
    EXPECT_THAT(g_calls, ElementsAre("b enabled", "b started", "a disabled", "b disabled", "c disabled", "a destroyed",
                                     "b destroyed", "c destroyed"));
}

std::string Repeat(int times, const std::string& text) {
    std::string all;
    for (int i = 0; i < times; ++i) all += text;
    return all;
}

TEST_F(SceneTest, ContentThatAsksForAnyNumberOfObjectsIsRefused) {
    // File 0 holds file 1, and so on.
    struct Files : ContentSource {
        std::function<std::string(const std::string& next)> make;
        std::vector<std::string> List() const override {
            std::vector<std::string> names;
            for (int i = 0; i < 20'000; ++i) names.push_back(std::to_string(i) + ".xml");
            return names;
        }
        std::optional<std::string> Read(const std::string& path) const override {
            const int number = ToInt(path.substr(0, path.find('.')));
            return number == 19'999 ? "<template/>" : make(format(R"(<use template="{}"/>)", number + 1));
        }
        std::string DiskPath(const std::string&) const override { return {}; }
    };
    const auto files = std::make_shared<Files>();
    Content::Mount(files);
    const auto nested = [](int depth) { return Repeat(depth, "<object>") + Repeat(depth, "</object>"); };
    const struct {
        const char* what;
        std::function<std::string(const std::string& next)> make;
        const char* told;
    } cases[] = {
        {"a long file", [&](auto&) { return "<template>" + nested(400'000) + "</template>"; }, "can't be shown"},
        {"a deep file", [&](auto&) { return "<template>" + nested(15'000) + "</template>"; }, "too many objects"},
        {"a chain of files", [](auto& next) { return next; }, "too many objects"},
        {"files that multiply", [](auto& next) { return "<template>" + Repeat(10, next) + "</template>"; }, "too many"},
        {"many objects", [](auto&) { return "<template>" + Repeat(25'000, "<object/>") + "</template>"; }, "too many"},
    };
    const ExpectedLog longFile("it has more than");
    for (const auto& [what, make, told] : cases) {
        SCOPED_TRACE(what);
        files->make = make;
        Template::ForgetAll();
        const Cost cost;
        std::string said;
        try {
            Instantiate("0");
        } catch (const std::exception& error) {
            said = error.what();
        }
        EXPECT_TRUE(said.contains(told)) << said;
        EXPECT_THAT(Scenes::Active()->Roots(), IsEmpty());
        EXPECT_LT(cost.Megabytes(), 100);
        EXPECT_LT(cost.Seconds(), 1);
    }
    const ExpectedLog refused("too many objects");
    EXPECT_EQ(Scenes::LoadNow("0"), nullptr);
    Content::Unmount(files.get());
    Template::ForgetAll();
}

// Makes two more of its template, below itself or beside.
struct Breeder : Component {
    bool isDeep = false;
    void DescribeFields(FieldList& fields) override { fields("deep", isDeep); }
    void OnStart() override {
        for (int i = 0; i < 2; ++i) Instantiate("Breeder", isDeep ? &Object() : nullptr);
    }
};
ENGINE_COMPONENT(Breeder);

TEST_F(SceneTest, ContentThatMakesMoreOfItselfComesToAnEnd) {
    struct File : ContentSource {
        std::string text;
        std::vector<std::string> List() const override { return {"Breeder.xml"}; }
        std::optional<std::string> Read(const std::string&) const override { return text; }
        std::string DiskPath(const std::string&) const override { return {}; }
    };
    const auto file = std::make_shared<File>();
    Content::Mount(file);
    for (const char* deep : {"true", "false"}) {
        SCOPED_TRACE(deep);
        file->text = format(R"(<template><Breeder deep="{}"/></template>)", deep);
        Template::ForgetAll();
        const ExpectedLog refused("too many objects");
        const Cost cost;
        Instantiate("Breeder");
        Runtime::Step(0.1);
        Runtime::Reset();
        EXPECT_LT(cost.Megabytes(), 100);
        EXPECT_LT(cost.Seconds(), 5);
    }
    Content::Unmount(file.get());
}

TEST_F(SceneTest, FieldsOfEveryKindAreRead) {
    SceneObject* thing = Make(R"(<template>
        <object name="box"><probe name="one" speed="2.5" side="Right" target="two" friend="two" numbers="1; 2;3"/></object>
        <object name="two"><Probe><prices><item coins="5"/><item coins="7"/></prices></Probe></object>
    </template>)");
    const Probe* one = thing->FindOptional<Probe>("box/one");
    const Probe* two = thing->FindOptional<Probe>("two");
    ASSERT_TRUE(one && two);
    EXPECT_FLOAT_EQ(one->speed, 2.5F);
    EXPECT_EQ(one->side, Side::Right);
    EXPECT_EQ(one->target.Get(), &two->Object());
    EXPECT_EQ(one->friendProbe.Get(), two);
    EXPECT_THAT(one->numbers, ElementsAre(1, 2, 3));
    ASSERT_EQ(two->prices.size(), 2U);
    EXPECT_EQ(two->prices[1].coins, 7);
    EXPECT_EQ(thing->Name(), "Thing");
}

TEST_F(SceneTest, EveryMistakeInAFileNamesFileAndLine) {
    struct Case {
        const char *text, *message;
    };
    for (const Case& one : std::initializer_list<Case>{
             {"<template>\n<probe></template>", "Thing.xml:2:"},
             {"<page/>", "Thing.xml:1: the file must hold"},
             {"<template>\n\n<lamp/></template>", "Thing.xml:3: there is no element <lamp>"},
             {"<template>\n<Lamp/></template>", "Thing.xml:2: there is no component <Lamp>"},
             {"<template>\n<probe sped=\"1\"/></template>", "Thing.xml:2: <probe> has no field \"sped\""},
             {"<template>\n<probe speed=\"fast\"/></template>", "\"speed\" of <probe> can't be \"fast\""},
             {"<template><probe speed=\"inf\"/></template>", "can't be \"inf\""},
             {"<template><probe speed=\"1e30\"/></template>", "can't be \"1e30\""},
             {"<template><probe side=\"Up\"/></template>", "can't be \"Up\""},
             {"<template><probe target=\"nobody\"/></template>", "can't be \"nobody\""},
             {"<template>\n<object at=\"1\"/></template>", "Thing.xml:2: \"at\" can't be 1"},
             {"<template><object at=\"1 nan\"/></template>", "\"at\" can't be 1 nan"},
             {"<template><Probe><cups/></Probe></template>", "<Probe> has no field <cups>"},
             {"<template>\n<use template=\"None\"/></template>", "None"},
             {"<use template=\"None\"/>", "None"},
             {"<template width=\"5\"/>", "has no attribute \"width\""},
         }) {
        const ExpectedLog expected(one.message);
        Make(one.text);
        Runtime::Step(0.1);
    }
}

TEST_F(SceneTest, DestroyedObjectsAreGoneAtOnceAndFreedAtTheEndOfTheFrame) {
    SceneObject* parent = SceneObject::Make("parent");
    SceneObject* child = SceneObject::Make("child", parent);
    Probe* probe = child->Add<Probe>();
    const Ref<Probe> ref(probe);
    child->Destroy();
    EXPECT_FALSE(ref);
    EXPECT_EQ(parent->ChildCount(), 0);
    EXPECT_EQ(Scenes::Find("parent/child"), nullptr);
    EXPECT_FLOAT_EQ(probe->speed, 1) << "its memory still stands";
    Runtime::Step(0.1);
}

TEST_F(SceneTest, LookUpsSeeWhatTheySay) {
    Make(R"(<template name="Menu">
        <object name="Panel" active="false"><object name="Title: one"/></object>
        <object name="Panel"><object name="Text"/></object>
        <object name="Ball" tag="Pelota" active="false"/>
    </template>)");
    EXPECT_NE(Scenes::Find("/Menu/Panel/Title: one"), nullptr);
    EXPECT_NE(Scenes::Find("Panel/Text"), nullptr) << "several may share a name";
    EXPECT_EQ(Scenes::Find("Title: one"), nullptr) << "inactive by bare name";
    EXPECT_EQ(Scenes::Find("/Panel/Text"), nullptr);
    EXPECT_EQ(Scenes::FindTagged("Pelota"), nullptr);
    Scenes::Find("/Menu/Ball")->SetActive(true);
    EXPECT_NE(Scenes::FindTagged("Pelota"), nullptr);
    const SceneObject& menu = *Scenes::Find("Menu");
    using testing::ThrowsMessage;
    EXPECT_THAT(
        [&] { menu.Find<Probe>("Panel/Text"); },
        ThrowsMessage<std::logic_error>(testing::StrEq("/Menu has no Probe at \"Panel/Text\" (Things/Thing.xml)")));
    EXPECT_THAT([&] { menu.Child("Panel/Gone"); }, ThrowsMessage<std::logic_error>(testing::HasSubstr("Panel/Gone")));
    EXPECT_EQ(menu.ChildOptional("Panel/Gone"), nullptr);
}

struct Keeper : Component, Single<Keeper> {};

TEST_F(SceneTest, ASingleIsFoundWheneverThereIsOne) {
    EXPECT_EQ(Keeper::Instance(), nullptr);
    for (int i = 0; i < 2; ++i) {
        SceneObject* object = SceneObject::Make("Home");
        object->SetActive(false);
        Keeper* keeper = object->Add<Keeper>();
        EXPECT_EQ(Keeper::Instance(), nullptr);
        object->SetActive(true);
        EXPECT_EQ(Keeper::Instance(), keeper);
        object->Destroy();
        EXPECT_EQ(Keeper::Instance(), nullptr);
    }
}

TEST_F(SceneTest, FlowsAndCallsEndWithTheirOwner) {
    int runs = 0, routines = 0;
    auto count = [](int& counter) -> Task<> {
        for (;;) {
            co_await NextFrame();
            ++counter;
        }
    };
    SceneObject* object = SceneObject::Make("worker");
    Probe* probe = object->Add<Probe>();
    probe->Run(count(runs));
    probe->Routine(count(routines));
    probe->After(0.15F, &Probe::Later);
    Runtime::Step(0.1);
    object->SetActive(false);
    Runtime::Step(0.1);
    EXPECT_EQ(runs, 2);
    EXPECT_EQ(routines, 1);
    EXPECT_THAT(g_calls, ElementsAre("later")) << "delayed calls survive deactivation";
    probe->Every(0.1F, 0.1F, &Probe::Later);
    probe->CancelAfter(&Probe::Later);
    object->Destroy();
    Runtime::Step(0.1);
    EXPECT_EQ(runs, 2);
    EXPECT_EQ(g_calls.size(), 1U);
}

TEST_F(SceneTest, PlacesFollowTheirParents) {
    SceneObject* parent = SceneObject::Make("parent");
    SceneObject* child = SceneObject::Make("child", parent);
    child->SetLocalPosition({0, 0, 2});
    parent->SetLocalPosition({10, 0, 0});
    parent->SetLocalEuler({0, 90, 0});
    EXPECT_NEAR(Distance(child->Position(), {12, 0, 0}), 0, 1e-4);
    child->SetParent(nullptr, Keep::World);
    EXPECT_NEAR(Distance(child->LocalPosition(), {12, 0, 0}), 0, 1e-4);
    const std::uint32_t before = child->MoveCount();
    child->SetLocalPosition({});
    EXPECT_NE(child->MoveCount(), before);
}

struct Hanger : Component {
    void OnCreated() override { Child("moved")->SetParent(Scenes::Find("/hook")); }
};
ENGINE_COMPONENT(Hanger);

TEST_F(SceneTest, WhatIsHungElsewhereBeforeItsTurnIsCreatedToo) {
    SceneObject* hook = SceneObject::Make("hook");
    Make(R"(<template><Hanger/><probe name="moved" log="true"/></template>)");
    EXPECT_THAT(g_calls, ElementsAre("moved created", "moved enabled"));
    hook->Find<Probe>("moved")->SetEnabled(false);
    EXPECT_THAT(g_calls, ElementsAre("moved created", "moved enabled", "moved disabled"));
}

TEST_F(SceneTest, SingleLoadKeepsWhatStays) {
    SceneObject* manager = SceneObject::Make("manager");
    SceneObject* other = SceneObject::Make("other");
    const Ref<SceneObject> managerRef(manager), otherRef(other);
    Scenes::KeepAlways(manager);
    Scene* first = Scenes::Active();
    Scenes::UnloadNow(first);
    EXPECT_TRUE(managerRef);
    EXPECT_FALSE(otherRef);
    EXPECT_NE(Scenes::Find("/manager"), nullptr);
}

}  // namespace
}  // namespace engine
