#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Localization.h"
#include "game/Match/OvGameEventsMNG.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/JugadasMNG.h"
#include "game/Plays/Surroundings.h"
#include "game/Plays/TouchSwipeLauncher.h"

using namespace engine;
using namespace kickvane;

namespace {

// Whole plays on a pitch without a picture.
class PlaysTest : public testing::Test {
protected:
    void SetUp() override {
        Runtime::Reset();
        Content::MountFolder("content");
        Localization::Load();
        const auto scene = Template::FromText(R"(<template>
            <object name="3DGameROOT"><use template="Assets/ArtRes/Prefabs/Game/Campo"/></object>
            <use template="Assets/ArtRes/Prefabs/Game/Jugadas"/></template>)");
        scene->Instantiate();
        Runtime::Step(0.02);
    }
    void TearDown() override {
        Runtime::Reset();
        Content::UnmountAll();
    }

    struct End {
        ResultTypes result = ResultTypes::None;
        Vector3 ball;  // where it was two seconds after the kick
        bool operator==(const End&) const = default;
    };
    // Swipes straight at a point of the ground.
    End Play(const std::string& name, Vector3 target, int framesPerSecond = 60, float sliderPrecision = 0.1F) {
        Random::Seed(5);
        LooksRandom().Seed(5);
        Surroundings::Alone().sliderPrecision = sliderPrecision;
        JugadasMNG& plays = JugadasMNG::Required();
        const auto wait = [framesPerSecond](int halfSeconds) {
            for (int i = 0; i < halfSeconds * framesPerSecond / 2; ++i) Runtime::Step(1.0 / framesPerSecond);
        };
        plays.Run(plays.GenerarJugada(name));
        wait(2);
        End end;
        bool ended = false;
        Trackable listener;
        OvGameEventsMNG::Instance().OnResultCallback.Add(&listener, std::function<void(int)>([&](int) {
            ended = true;
            end.result = OvGameEventsMNG::Instance().Result();
        }));
        const Vector3 ball = plays.Ball()->Position();
        std::vector<Vector3> swipe;
        for (int i = 1; i <= 8; ++i) swipe.push_back(Lerp(ball, target, static_cast<float>(i) / 8).Flat());
        EXPECT_TRUE(plays.Ball()->Swipe()->Shoot(swipe));
        wait(4);
        end.ball = plays.Ball()->Position();
        for (int i = 0; i < 40 && !ended; ++i) wait(1);
        return end;
    }
};

TEST_F(PlaysTest, EveryKickComesToItsEnd) {
    EXPECT_EQ(Play("jugadaarea_0/1", {-12, 0, -94}).result, ResultTypes::Gol);
    EXPECT_EQ(Play("jugadaarea_0/1", {-30, 0, -100}).result, ResultTypes::Fuera);
    EXPECT_EQ(Play("jugadaarea_0/1", {0, 0, -92}).result, ResultTypes::Portero);  // at the keeper
    EXPECT_EQ(Play("jugadaarea_0/6", {2, 0, -18}).result, ResultTypes::Enemigo);  // too weak, a defender fetches it
    EXPECT_EQ(Play("jugadaarea_3/1", {0, 0, -60}).result, ResultTypes::Enemigo);
    EXPECT_EQ(Play("JugadaPase_0/1", {6, 0, -10}, 60, 0.02F).result, ResultTypes::Asistencia);
    EXPECT_EQ(Play("jugadacorner_1/3", {13, 0, -47}).result, ResultTypes::Asistencia);  // over his head: a header
}

TEST_F(PlaysTest, TheFrameRateChangesNothing) {
    for (const auto& [name, target] :
         {std::pair{"jugadaarea_0/4", Vector3{-10, 0, -95}}, std::pair{"jugadapase_0/3", Vector3{-44, 0, -12}}}) {
        const End at60 = Play(name, target, 60);
        for (const int rate : {30, 144}) {
            const End other = Play(name, target, rate);
            EXPECT_EQ(other.result, at60.result) << name << " at " << rate;
            EXPECT_LT(Distance(other.ball, at60.ball), 2.5F) << name << " at " << rate;  // frames end between steps
        }
    }
}

TEST_F(PlaysTest, TheCameraShowsWhoeverMatters) {
    JugadasMNG& plays = JugadasMNG::Required();
    for (const char* name :
         {"jugadaarea_1/3", "jugadatl_3/2", "jugadapase_0/4", "jugadapase_3/5", "jugadacorner_2/5", "jugadatut/2"}) {
        plays.Run(plays.GenerarJugada(name));
        for (int i = 0; i < 10; ++i) Runtime::Step(0.02);
        const auto seen = [](Vector3 point) {  // from -1 to 1 across the window
            const Camera& camera = *Camera::Main();
            const Vector3 ahead = camera.View().Point(point);
            const Vector4 place = camera.Projection(0.5625F) * Vector4{ahead.x, ahead.y, ahead.z, 1};
            return Vector2{place.x / place.w, place.y / place.w};
        };
        std::vector<Vector3> matter{{15.4F, 0, -84}, {-15.4F, 0, -84}};
        if (!std::string_view(name).contains("area") && !std::string_view(name).contains("tl"))
            for (const SceneObject* child : plays.CurrentJugada()->Children())
                if (child->Name().starts_with("Atacante")) matter.push_back(child->Position());
        for (const Vector3& point : matter) {
            const Vector2 place = seen(point);
            EXPECT_LT(std::max(std::abs(place.x), std::abs(place.y)), 0.97F)
                << name << " at " << point.x << " " << point.z;
        }
        EXPECT_NEAR(seen(plays.Ball()->Position()).x, 0, 0.02F) << name;
    }
}

TEST_F(PlaysTest, ANewerPlayTakesThePlaceOfOneThatLoads) {
    JugadasMNG& plays = JugadasMNG::Required();
    plays.Run(plays.GenerarJugada("jugadaarea_0/1"));
    plays.Run(plays.GenerarJugada("jugadaarea_0/2"));
    for (int i = 0; i < 10; ++i) Runtime::Step(0.02);
    EXPECT_EQ(Scenes::FindAllTagged("Pelota").size(), 1u);
    EXPECT_NEAR(plays.Ball()->Position().x, 26, 0.01F);
    plays.Run(plays.GenerarJugada("jugadaarea_0/3"));
    plays.DestruirJugadores();
    for (int i = 0; i < 10; ++i) Runtime::Step(0.02);
    EXPECT_TRUE(Scenes::FindAllTagged("Pelota").empty());
}

}  // namespace
