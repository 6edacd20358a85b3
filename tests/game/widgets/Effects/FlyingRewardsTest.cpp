#include <gtest/gtest.h>

#include "engine/graphics/Material.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/ParticleAttractor.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Effects/TravelingParticle.h"

namespace kickvane {
namespace {

class FlyingRewardsTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
        engine::Content::MountFolder("build/content");  // icons
        engine::Content::MountFolder("content");
        constexpr const char* effects = R"(<template name="FX"><object name="Effects"/>
            <FX coin="Assets/ArtRes/Prefabs/Effects/Coin" experience="Assets/ArtRes/Prefabs/Effects/Experience"
                gem="Assets/ArtRes/Prefabs/Effects/Gem" energy="Assets/ArtRes/Prefabs/Effects/Energy"
                smallCoin="Assets/ArtRes/Prefabs/Effects/CoinSmall"/></template>)";
        engine::SceneObject::Make("SoundMNG")->Add<SoundMNG>();
        engine::Template::FromText(effects)->Instantiate();
    }
    void TearDown() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
    }
    static void Pass(double seconds) {
        for (int frame = 0; frame < static_cast<int>(seconds * 60 + 0.5); ++frame) engine::Runtime::Step(1.0 / 60);
    }
    static std::vector<TravelingParticle*> Flying() { return engine::Scenes::FindComponents<TravelingParticle>(true); }
};

TEST_F(FlyingRewardsTest, SpritesFlyToTheirCounterAndEndThere) {
    const engine::Vector3 target{0.4F, 0.8F, 0};
    FX::Gems({-0.3F, -0.5F, 0}, target, 0);  // at least one flies
    Pass(0.1);
    ASSERT_EQ(Flying().size(), 1U);
    Pass(0.5);
    const float late = engine::Distance(Flying().front()->Object().Position(), target);
    EXPECT_LT(late, 1.2F);
    Pass(2);
    EXPECT_TRUE(Flying().empty());

    FX::Coins({}, {5, 5, 0}, 100);  // one every second frame, 60 at most
    Pass(0.5);
    EXPECT_NEAR(static_cast<double>(Flying().size()), 15, 1);
}

TEST_F(FlyingRewardsTest, ClearTakesAllAwayAndStopsRunningBurstsOnly) {
    FX::Experience({}, {5, 5, 0}, 60);
    FX::CoinsBlackJack({}, {5, 5, 0}, 3);  // waits for 0.8 s first
    Pass(0.3);
    FX::Clear();
    EXPECT_TRUE(Flying().empty());
    Pass(0.2);
    EXPECT_TRUE(Flying().empty());
    Pass(0.5);
    EXPECT_FALSE(Flying().empty());

    FX::Experience({}, {5, 5, 0}, 60);
    Pass(0.1);
    FX::Clear();
    FX::Gems({}, {5, 5, 0}, 1);
    Pass(0.3);
    EXPECT_EQ(Flying().size(), 1U) << "the next burst doesn't revive the last one";
}

TEST_F(FlyingRewardsTest, AttractedParticlesEndAtTheirTargetAndOnlyThePlainAttractorGoesWithThem) {
    const engine::Ref<engine::SceneObject> object = engine::Template::FromText(R"(<template>
        <object name="Sparks"><ParticleSystem plays="false" burst="5" duration="0.1" life="60 60" speed="2 3"/></object>
        <object name="Target" at="3 0 0"/>
        <ParticleAttractor systems="Sparks" target="Target" mBalones="Assets/ArtRes/Materials/matMuneco"
            mEstrellas="Assets/ArtRes/Materials/matNumero"/></template>)")
                                                        ->Instantiate();
    auto& sparks = *object->Find<engine::ParticleSystem>("Sparks");
    object->Require<ParticleAttractor>().LanzarParticulasBalones(3);
    EXPECT_EQ(sparks.SharedMaterial(), engine::Material::Load("Assets/ArtRes/Materials/matMuneco"));
    Pass(3);
    for (const engine::Particle& particle : sparks.Particles())
        EXPECT_LT(engine::Distance(particle.position, {3, 0, 0}), 1.5F);
    Pass(40);
    EXPECT_FALSE(sparks.IsSeen());
    ASSERT_TRUE(object);

    object->Require<ParticleAttractor>().LanzarParticulas();
    Pass(0.5);
    EXPECT_TRUE(object);
    Pass(40);
    EXPECT_FALSE(object);
}

TEST_F(FlyingRewardsTest, AHaloPlaysWithItsFlash) {
    engine::SceneObject* item = engine::Template::FromText(R"(<template><PlayParticulas/>
        <object name="EfectoHalosGrande"><ParticleSystem plays="false" burst="5"/>
        <object name="Blanco"><TweenScale from="1 1 1" to="2 2 2" duration="0.1" enabled="false"/><PlayTween/></object>
        </object></template>)")
                                    ->Instantiate();
    item->Require<PlayParticulas>().AnimacionParticulas();
    Pass(0.3);
    EXPECT_TRUE(item->Find<engine::ParticleSystem>("EfectoHalosGrande")->IsSeen());
    EXPECT_EQ(item->Descendant("Blanco")->LocalScale().x, 2);
}

}  // namespace
}  // namespace kickvane
