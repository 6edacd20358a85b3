#include <gtest/gtest.h>

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/figures/Animator.h"
#include "engine/figures/SkinnedRenderer.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "tests/support/ExpectedLog.h"

using namespace engine;

namespace {

class AnimatorTest : public testing::Test {
protected:
    void SetUp() override {
        Runtime::Reset();
        Content::UnmountAll();
        Content::MountFolder("content");
    }
    void TearDown() override {
        Runtime::Reset();
        Content::UnmountAll();
    }

    Animator& Make(const std::string& plan) {
        const auto figure = Template::FromText(R"(<template name="Player">
            <Figure model="Assets/ArtRes/Models/Footballer/match_footballer"/>
            <Animator plan="Assets/ArtRes/Animators/)" +
                                               plan + R"("/></template>)");
        Animator* animator = figure->Instantiate()->Get<Animator>();
        animator->ClipEvent.Add([this](const std::string& name) { events.push_back(name); });
        return *animator;
    }
    static void Run(float seconds) {
        for (int step = 0; step < int(std::lround(seconds / 0.02F)); ++step) Runtime::Step(0.02);
    }

    std::vector<std::string> events;
};

constexpr const char* Hand_ =
    "Player:Hips/Player:Spine/Player:Spine1/Player:Spine2/Player:RightShoulder/Player:RightArm/"
    "Player:RightForeArm/Player:RightHand";

}  // namespace

TEST_F(AnimatorTest, RunsAtTheAskedSpeedTurnsAndComesToRest) {
    Animator& player = Make("Footballer");
    player.SetNumber("Speed", 5);
    Run(0.4F);
    EXPECT_EQ(player.CurrentState(), "Locomotion.WalkRun");
    const Vector3 start = player.Object().Position();
    Run(1);
    EXPECT_NEAR(player.Object().Position().z - start.z, 20, 0.5);
    player.SetNumber("AngularSpeed", 90);
    Run(1);
    EXPECT_NEAR(player.Object().LocalRotation().EulerAngles().y, 90, 2);
    player.SetNumber("AngularSpeed", 0);
    player.SetNumber("Speed", 0);
    Run(0.5F);
    EXPECT_EQ(player.CurrentState(), "Locomotion.Idle");
}

TEST_F(AnimatorTest, KeepsFacingTheBallWhileItMovesAside) {
    Animator& player = Make("Footballer");
    player.SetBool("LookAtMotion", true);
    player.SetNumber("Speed", 3);
    player.SetNumber("Direction", 90);
    player.SetNumber("AngularSpeed", 250);
    Run(0.4F);
    const Vector3 start = player.Object().Position();
    Run(1);
    EXPECT_NEAR(player.Object().Position().x - start.x, 12, 0.5);
    EXPECT_NEAR(player.Object().LocalRotation().EulerAngles().y, 0, 0.1);
}

TEST_F(AnimatorTest, PlaysAOneShotOnceWithItsEventAndGoesOn) {
    Animator& player = Make("Footballer");
    player.SetNumber("AnimState", 1);
    Runtime::Step(0.02);
    EXPECT_EQ(player.NextState(), "AnimShootIdle");
    EXPECT_NEAR(player.NextLength(), 1.1F, 0.001);
    player.SetNumber("AnimState", 0);
    Run(0.3F);
    EXPECT_TRUE(events.empty());
    Run(0.1F);
    EXPECT_EQ(events, std::vector<std::string>{"callEventAnimDelegate"});
    Run(0.9F);
    EXPECT_EQ(player.CurrentState(), "Locomotion.Idle");
    EXPECT_EQ(events.size(), 1U);
    ExpectedLog unknown("has no parameter Sped");
    player.SetNumber("Sped", 1);
}

TEST_F(AnimatorTest, EveryOneShotCanBeReachedWhileRunning) {
    Animator& player = Make("Footballer");
    for (int number = 1; number <= 32; ++number) {
        player.Play("Locomotion.WalkRun");
        player.SetNumber("Speed", 4);
        player.SetNumber("AnimState", float(number));
        Runtime::Step(0.02);
        EXPECT_TRUE(player.NextState().starts_with("Anim")) << number;
    }
}

TEST_F(AnimatorTest, ADiveCarriesTheKeeperToTheBallAndHisHandsReachIt) {
    Animator& keeper = Make("Goalkeeper");
    keeper.SetNumber("Speed", 1);
    keeper.SetTrigger("DespejeDerecha");
    keeper.SetNumber("Altura", 0.4F);
    Run(0.3F);
    EXPECT_EQ(keeper.GetNumber("DespejeDerecha"), 0);
    EXPECT_NEAR(keeper.Object().Position().x, 14 * 0.3F, 0.8);
    SceneObject* hand = keeper.Object().ChildOptional(Hand_);
    ASSERT_TRUE(hand);
    const Vector3 before = hand->Position(), target = before + Vector3{-0.4F, 0.3F, 0.3F};
    keeper.SetSpeed(0);
    keeper.Aiming.Add([&] { keeper.Reach(Hand::Right, target, 1); });
    Runtime::Step(0.02);
    EXPECT_LT(Distance(hand->Position(), target), 0.05F);
}

TEST_F(AnimatorTest, LooksAtAPointButNotOverItsBack) {
    Animator& player = Make("Footballer");
    SceneObject* head = player.Object().Descendant("Player:Head");
    Vector3 point{20, 7, 20};
    player.Aiming.Add([&] { player.LookAt(point, 1); });
    Run(0.1F);
    EXPECT_LT(AngleBetween(head->ForwardAxis(), point - head->Position()), 8);
    point = {0, 7, -20};
    Run(0.1F);
    EXPECT_LT(AngleBetween(head->ForwardAxis(), Forward), 25);
}

TEST_F(AnimatorTest, ThingsOnSocketsMoveWithTheBone) {
    const auto figure = Template::FromText(R"(<template name="Player">
        <Figure model="Assets/ArtRes/Models/Footballer/match_footballer"/>
        <Animator plan="Assets/ArtRes/Animators/Footballer" state="AnimAnimar" start="0.2"/>
        <object name="Item_Cup_01" at="0 0.5 0"><Socket on="Copas"/></object></template>)");
    SceneObject* player = figure->Instantiate();
    SceneObject* cup = player->DescendantOptional("Item_Cup_01");
    ASSERT_TRUE(cup);
    EXPECT_EQ(cup->Parent()->Parent()->Name(), "Player:LeftHand");
    Run(0.1F);
    const Vector3 before = cup->Position();
    Run(0.3F);
    EXPECT_GT(Distance(before, cup->Position()), 0.5F);
}

TEST_F(AnimatorTest, ClothesFollowAnotherSkeletonByBoneName) {
    Animator& player = Make("Footballer");
    const auto model = Template::FromText(R"(<template name="Pelo02">
        <object name="Item:Pelo02"><SkinnedRenderer mesh="Assets/ArtRes/Models/Footballer/menu_items"/></object></template>)");
    auto* worn = model->Instantiate(&player.Object())->GetInChildren<SkinnedRenderer>();
    ASSERT_TRUE(worn);
    EXPECT_EQ(worn->GetSkeleton(), player.Get<Skeleton>());
}
