#include "engine/physics/Physics.h"

#include <gtest/gtest.h>

#include "engine/physics/RigidBody.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

using namespace engine;

namespace {

class Listener : public Component {
public:
    std::vector<std::string> heard;
    float impulse = 0;
    void OnTriggerEnter(Collider& other) override { heard.push_back("enter " + other.Name()); }
    void OnTriggerExit(Collider& other) override { heard.push_back("exit " + other.Name()); }
    void OnCollisionEnter(const CollisionInfo& info) override {
        heard.push_back("hit " + info.other->Name());
        impulse = info.relativeVelocity.y;
    }
};

class PhysicsTest : public testing::Test {
protected:
    void SetUp() override { Runtime::Reset(); }
    void TearDown() override { Runtime::Reset(); }
    static void Steps(int count) {
        for (int i = 0; i < count; ++i) Runtime::Step(0.02);
    }
    static SceneObject* Box(const char* name, Vector3 at, Vector3 size, bool trigger = false) {
        SceneObject* object =
            Template::FromText(format(R"(<template name="{}"><BoxCollider size="{} {} {}" trigger="{}"/></template>)",
                                      name, size.x, size.y, size.z, trigger))
                ->Instantiate();
        object->SetPosition(at);
        return object;
    }
    static RigidBody* Ball(Vector3 at) {
        SceneObject* object =
            Template::FromText(R"(<template name="Ball"><SphereCollider/><RigidBody continuous="true"/></template>)")
                ->Instantiate();
        object->SetPosition(at);
        object->Add<Listener>();
        return object->Get<RigidBody>();
    }
};

TEST_F(PhysicsTest, ABallFallsBouncesAndTellsWhatItTouched) {
    Box("Ground", {0, -0.5F, 0}, {100, 1, 100})->Get<BoxCollider>()->SetSurface(1, 0.5F);
    RigidBody* ball = Ball({0, 5, 0});
    ball->Get<SphereCollider>()->SetSurface(1, 0.5F);
    Steps(40);
    EXPECT_NEAR(ball->Object().Position().y, 5 - 0.5F * 9.81F * 0.64F, 0.1F);
    Steps(25);
    EXPECT_EQ(ball->Get<Listener>()->heard, std::vector<std::string>{"hit Ground"});
    EXPECT_GT(ball->Velocity().y, 1);
}

TEST_F(PhysicsTest, FastAndMovedThingsMeetThinTriggers) {
    Box("Gate", {0, 1, 10}, {4, 4, 0.2F}, true);
    RigidBody* ball = Ball({0, 1, 0});
    Physics::SetGravity({});
    ball->SetVelocity({0, 0, 80});  // 1.6 a step
    Steps(10);
    EXPECT_EQ(ball->Get<Listener>()->heard, (std::vector<std::string>{"enter Gate", "exit Gate"}));

    ball->Get<Listener>()->heard.clear();
    ball->SetKinematic(true);
    ball->Object().SetPosition({0, 1, 10});
    Steps(2);
    EXPECT_EQ(ball->Get<Listener>()->heard, std::vector<std::string>{"enter Gate"});
}

TEST_F(PhysicsTest, CastsGiveHitsByDistanceAndByLayer) {
    Box("Far", {0, 0, 20}, {2, 2, 2});
    Box("Near", {0, 0, 10}, {2, 2, 2})->SetLayer(3);
    Box("Trigger", {0, 0, 5}, {2, 2, 2}, true);
    const auto all = Physics::RayCastAll({}, Forward, 100);
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0].collider->Name(), "Near");
    EXPECT_NEAR(all[0].distance, 9, 0.05F);
    EXPECT_NEAR(all[0].normal.z, -1, 0.01F);
    EXPECT_EQ(Physics::RayCast({}, Forward, 100, Physics::LayerMask(0))->collider->Name(), "Far");
    EXPECT_EQ(Physics::RayCast({}, Forward, 100, Physics::AllLayers, Triggers::Include)->collider->Name(), "Trigger");
    EXPECT_FALSE(Physics::RayCast({0, 1.4F, 0}, Forward, 100));
    EXPECT_EQ(Physics::SphereCastAll({0, 1.4F, 0}, 0.5F, Forward, 100).size(), 2u);

    Scenes::Find("Near")->SetPosition({0, 0, 30});  // code moves things between the steps
    EXPECT_EQ(Physics::RayCast({}, Forward, 100)->collider->Name(), "Far");
}

TEST_F(PhysicsTest, SmoothedThingsArePassedThroughBetweenSteps) {
    SceneObject* object = SceneObject::Make("Runner");
    object->Add<StepSmoothing>();
    struct Mover : Component {
        std::vector<float> seen;
        void OnPhysicsStep() override { Object().SetPosition(Object().Position() + Vector3{1, 0, 0}); }
        void OnFrame() override { seen.push_back(Object().Position().x); }
    };
    auto* mover = object->Add<Mover>();
    for (int i = 0; i < 12; ++i) Runtime::Step(0.01);
    EXPECT_EQ(object->Position().x, 6);  // six steps, whatever was shown
    const std::vector<float>& seen = mover->seen;
    for (std::size_t i = 6; i < seen.size(); ++i) EXPECT_NEAR(seen[i] - seen[i - 1], 0.5F, 0.01F);
}

}  // namespace
