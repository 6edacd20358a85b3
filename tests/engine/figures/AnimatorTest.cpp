#include "engine/figures/Animator.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/figures/Clip.h"
#include "engine/figures/SkinnedRenderer.h"
#include "engine/graphics/Model.h"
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

    static Animator& Make(const std::string& plan) {
        const auto figure = Template::FromText(R"(<template name="Player">
            <Figure model="Assets/ArtRes/Models/Footballer/match_footballer"/>
            <Animator plan="Assets/ArtRes/Animators/)" +
                                               plan + R"("/></template>)");
        return *figure->Instantiate()->Get<Animator>();
    }
    static void Run(float seconds) {
        for (int step = 0; step < int(std::lround(seconds / 0.02F)); ++step) Runtime::Step(0.02);
    }
};

}  // namespace

TEST_F(AnimatorTest, WalksAsItsClipDoesAtAnySpeed) {
    Animator& player = Make("Footballer");
    player.Play("Locomotion.WalkRun.Walk", 0.5F);
    player.SetSpeed(2);
    Run(2);                                                       // the clip begins again on the way
    EXPECT_NEAR(player.Object().Position().z, 2 * 2 * 6.75F, 1);  // strides are uneven
}

TEST_F(AnimatorTest, AfterAOneShotItGoesOnByItself) {
    Animator& player = Make("Footballer");
    player.Play("AnimSaltos", 0, 0.1F);
    EXPECT_EQ(player.CurrentState(), "AnimSaltos");
    Run(0.2F);
    EXPECT_EQ(player.CurrentState(), "AnimSaltos");
    Run(10);
    EXPECT_EQ(player.CurrentState(), "Locomotion.Idle");
    ExpectedLog unknown("has no state AnimSalto ");
    player.Play("AnimSalto");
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

TEST_F(AnimatorTest, ASkeletonWithoutBonesStandsStill) {
    auto* skeleton = SceneObject::Make("Nobody")->Add<Skeleton>();
    const auto skin = std::make_shared<Skin>(Skin{.bones = {"Hips"}, .toBone = {Matrix4()}});
    skeleton->Build({});
    const auto bones = skeleton->BonesFor(skin);
    skeleton->Apply();
    EXPECT_EQ(skeleton->GetPose().rotations.size(), 1U);
    EXPECT_EQ(skeleton->TurnOf(skeleton->GetBones()[0].parent), Quaternion());
}

TEST_F(AnimatorTest, ClothesFollowAnotherSkeletonByBoneName) {
    Animator& player = Make("Footballer");
    const auto model = Template::FromText(R"(<template name="Pelo02">
        <object name="Item:Pelo02"><SkinnedRenderer mesh="Assets/ArtRes/Models/Footballer/menu_items"/></object></template>)");
    auto* worn = model->Instantiate(&player.Object())->GetInChildren<SkinnedRenderer>();
    ASSERT_TRUE(worn);
    EXPECT_EQ(worn->GetSkeleton(), player.Get<Skeleton>());
}

// A model from a server may have more bones than the one that the clips were first played on.
TEST_F(AnimatorTest, AClipLeavesBonesAloneThatItDoesNotKnow) {
    const auto* skeleton = Make("Footballer").Object().GetInChildren<Skeleton>();
    const auto clip =
        Clip::For(Model::Load("Assets/ArtRes/Models/Footballer/match_clips_keeper")->Clips()[0], *skeleton);
    const std::size_t bones = skeleton->GetBones().size() + 1000;
    Pose pose, other;
    pose.rotations.resize(bones);
    clip->Sample(0.5F, pose);
    clip->Sample(0.5F, other);
    Mix(pose, other, 0.5F);
    EXPECT_EQ(pose.rotations.size(), bones);
}
