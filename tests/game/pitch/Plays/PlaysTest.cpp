#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "engine/core/Clock.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/Trail.h"
#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Tween.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/FieldTriggers.h"
#include "game/pitch/Ball/GoalTrigger.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Cameras/CameraFollowBall.h"
#include "game/pitch/Figures/FigureMotion.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Figures/TeammateShootController.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tests/support/Fingers.h"

using namespace engine;
using namespace kickvane;
using namespace std::string_view_literals;

namespace {

// Whole plays on a pitch without a picture.
class PlaysTest : public testing::Test {
protected:
    void SetUp() override {
        Runtime::Reset();
        Content::MountFolder("build/content");
        Content::MountFolder("content");
        Localization::Load();
        const auto scene = Template::FromText(R"(<template>
            <object name="Managers"><SoundMNG/><QualityMNG/><MaterialsMNG/></object>
            <object name="3DGameROOT"><use template="Assets/ArtRes/Prefabs/Game/Campo"/></object>
            <use template="Assets/ArtRes/Prefabs/Game/Jugadas"/></template>)");
        scene->Instantiate();
        Runtime::Step(0.02);
    }
    void TearDown() override {
        everyFrame = nullptr;
        Runtime::Reset();
        Content::UnmountAll();
    }

    struct End {
        ResultTypes result = ResultTypes::None;
        Vector3 ball;  // where it was two seconds after the kick
        bool operator==(const End&) const = default;
    };
    static void Wait(float seconds, int framesPerSecond = 50) {
        for (int i = 0; i < std::lround(seconds * static_cast<float>(framesPerSecond)); ++i) {
            Runtime::Step(1.0 / framesPerSecond);
            if (everyFrame) everyFrame();
        }
    }
    static BallShooter& Begin(const std::string& name, int framesPerSecond = 50) {
        Random::Seed(5);
        JugadasMNG& plays = JugadasMNG::Required();
        plays.Run(plays.GenerarJugada(name, true));
        Wait(1, framesPerSecond);
        return *plays.Ball();
    }
    // Straight at a point of the ground or of the goal.
    static void Kick(BallShooter& ball, Vector3 target) {
        std::vector<Vector3> swipe;
        for (int i = 1; i < 8; ++i) swipe.push_back(Lerp(ball.Position(), target, static_cast<float>(i) / 8).Flat());
        swipe.push_back(target);
        EXPECT_TRUE(ball.Swipe()->Shoot(swipe));
    }
    static BallShooter& PlayUntilGoal(const std::string& name, Vector3 target) {
        Surroundings::Alone().sliderPrecision = 0;
        BallShooter& ball = Begin(name);
        Kick(ball, target);
        for (int i = 0; i < 100 && !ball.Gol(); ++i) Wait(0.1F);
        return ball;
    }
    static End Play(const std::string& name, Vector3 target, int framesPerSecond = 60, float sliderPrecision = 0.1F) {
        Surroundings::Alone().sliderPrecision = sliderPrecision;
        BallShooter& ball = Begin(name, framesPerSecond);
        End end;
        Trackable listener;
        OvGameEventsMNG::Instance().OnResultCallback.Add(
            &listener, std::function<void(int)>([&](int) { end.result = OvGameEventsMNG::Instance().Result(); }));
        Kick(ball, target);
        Wait(2, framesPerSecond);
        end.ball = ball.Position();
        for (int i = 0; i < 40 && end.result == ResultTypes::None; ++i) Wait(0.5F, framesPerSecond);
        return end;
    }
    static Vector2 Seen(Vector3 point) {  // from -1 to 1 across the window
        const Camera& camera = *Camera::Main();
        const Vector3 ahead = camera.View().Point(point);
        const Vector4 place = camera.Projection(camera.Aspect()) * Vector4{ahead.x, ahead.y, ahead.z, 1};
        return {place.x / place.w, place.y / place.w};
    }
    static bool IsSeen(Vector3 point) {
        return Camera::Main()->Object().ToLocal(point).z > 0 &&
               std::max(std::abs(Seen(point).x), std::abs(Seen(point).y)) < 0.97F;
    }
    static NPCBaseController& Footballer(const char* name) {
        return *JugadasMNG::Required().CurrentJugada()->Descendant(name)->Get<NPCBaseController>();
    }

    // It flies past everybody but its kicker.
    static void ExpectRoom(const BallShooter& ball, const char* play) {
        for (const auto* other : Scenes::FindComponents<NPCBaseController>()) {
            constexpr float Head = 8.3F, Room = 1.2F;
            if (other == ball.Kicker() || ball.Position().y > Head) continue;
            EXPECT_GT(Distance(ball.Position().Flat(), other->Object().Position().Flat()), Room)
                << play << ": " << other->Name() << " stands in the way of " << ball.Kicker()->Name();
        }
    }

    static bool IsRebound() {
        const OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
        return arbiter.IsQueued(OvGameEvents::PorteroDespeje) || arbiter.IsQueued(OvGameEvents::Poste);
    }

    inline static std::function<void()> everyFrame;
};

TEST_F(PlaysTest, EveryKickComesToItsEnd) {
    EXPECT_EQ(Play("jugadaarea_0/1", {-12, 0, -94}).result, ResultTypes::Gol);
    EXPECT_EQ(Play("jugadaarea_0/1", {-30, 0, -100}).result, ResultTypes::Fuera);
    EXPECT_EQ(Play("jugadaarea_0/1", {0, 0, -92}).result, ResultTypes::Portero);     // at the keeper
    EXPECT_EQ(Play("jugadaarea_1/2", {2, 0, -30}).result, ResultTypes::Asistencia);  // too weak, a teammate fetches it
    EXPECT_EQ(Play("jugadaarea_3/1", {0, 0, -60}).result, ResultTypes::Enemigo);
    EXPECT_EQ(Play("JugadaPase_0/1", {6, 0, -10}, 60, 0.02F).result, ResultTypes::Asistencia);
    EXPECT_EQ(Play("jugadacorner_1/3", {30, 0, -50}).result, ResultTypes::Asistencia);  // over his head: a header
}

TEST_F(PlaysTest, AShotThatThePostTurnsAwayIsARebound) {
    for (const float corner : {-13.0F, 13.0F}) {
        bool isRebound = false;
        everyFrame = [&] { isRebound |= IsRebound(); };
        Kick(Begin("jugadaarea_0/1"), {corner, 10, -84});
        Wait(2);
        EXPECT_TRUE(isRebound) << corner;
    }
}

TEST_F(PlaysTest, NoMateTakesAShotAtTheGoal) {
    for (const auto& [play, across, power] : {std::tuple{"jugadatl_1/6", -9.0F, 50.0F},
                                              {"jugadatl_1/6", -11.0F, 50.0F},
                                              {"jugadatl_1/6", -13.0F, 50.0F},
                                              {"jugadapase_0/18", -12.0F, 50.0F},  // who would run into it
                                              {"jugadapase_0/8", 12.0F, 5.0F}}) {  // which falls short
        Surroundings::Alone().power = power;
        bool isTaken = false;
        everyFrame = [&] {
            isTaken |= !IsRebound() && Footballer("Atacante 1").CurrentStateID() == ActionType::ActionControlBall;
        };
        Play(play, {across, 3, -84});
        EXPECT_FALSE(isTaken) << play << " " << across;
    }
}

TEST_F(PlaysTest, NobodyFarAsideGoesForHisShot) {
    for (const auto& [name, target, goes] : {std::tuple{"jugadaarea_1/2", 12.0F, false},
                                             {"jugadaarea_0/2", 12.0F, false},
                                             {"jugadaarea_0/2", -12.0F, true}}) {
        Begin(name);
        const NPCBaseController& defender = Footballer("Defensor 1");
        bool went = false;
        everyFrame = [&] {
            const BallShooter* ball = JugadasMNG::Required().Ball();
            const ActionType does = defender.CurrentStateID();
            went |= ball->BallLaunched() && ball->FollowsPath() && does != ActionType::ActionAwaiting &&
                    does != ActionType::ActionFollowPlay;
        };
        Kick(*JugadasMNG::Required().Ball(), {target, 8, -84});
        Wait(2);
        EXPECT_EQ(went, goes) << name << " " << target;
        everyFrame = nullptr;
    }
}

TEST_F(PlaysTest, ABallAboveTheGoalIsNotTakenForOneInTheNet) {
    for (const Vector3 target : {Vector3{4, 13, -84}, {-8, 24, -84}, {-24, 5, -84}})
        EXPECT_EQ(Play("jugadaarea_0/1", target).result, ResultTypes::Fuera) << target.y;
}

TEST_F(PlaysTest, NobodyKicksTheBallOutOfTheNet) {
    BallShooter& ball = Begin("jugadaarea_0/1");
    Kick(ball, {-12, 0, -94});
    Wait(2.5);
    ASSERT_TRUE(ball.Gol());
    ball.LaunchBall(ball.Position(), Zero3, nullptr, true);
    Wait(0.5);
    EXPECT_TRUE(ball.Gol()) << "the scorer's joy would end";
}

// A component looks for its parts when it wakes, so only then one shows that was renamed or taken out.
TEST_F(PlaysTest, EveryPlayAndDrillWakesOnThePitch) {
    JugadasMNG& plays = JugadasMNG::Required();
    for (const bool isDrill : {false, true}) {
        Surroundings::Alone().match = !isDrill;
        Surroundings::Alone().training = isDrill;
        const auto paths = Content::List(isDrill ? "Assets/ArtRes/GameRes/EntrenamientosPrefabs/"
                                                 : "Assets/ArtRes/GameRes/jugadasprefabs/");
        EXPECT_GT(paths.size(), 100);
        for (const std::string& path : paths) {
            if (path.contains("CharacterIdentityEntity")) continue;  // the mark over a head
            SCOPED_TRACE(path);
            plays.Run(plays.GenerarJugada(Template::Load(path), false));
            Wait(0.12F);
            EXPECT_TRUE(plays.Ball());
        }
    }
}

// Near its edge, too, and when a step ends right at it.
TEST_F(PlaysTest, EveryShotThroughATargetHitsIt) {
    for (const char* address : {"Assets/ArtRes/Prefabs/Game/Diana", "Assets/ArtRes/Prefabs/Game/Aro"})
        for (float nearer = 0.695F; nearer < 0.705F; nearer += 0.0004F) {
            BallShooter& ball = Begin("jugadaarea_0/1");
            const Ref<SceneObject> target = Instantiate(address, JugadasMNG::Required().CurrentJugada());
            target->SetLayer(static_cast<int>(PlayLayer::Targets), false);
            Kick(ball, {-10, 4, -84});
            while (!ball.BallLaunched()) Wait(0.02F);
            const std::vector<Vector3>& way = ball.CurvePositions();
            target->SetPosition(way[way.size() / 2] + Vector3{3.2F, 0, nearer});
            while (ball.Position().z > target->Position().z - 3) Wait(0.02F);
            EXPECT_FALSE(ball.EnJuego()) << address << " " << nearer;
        }
}

TEST_F(PlaysTest, TheFrameRateChangesNothing) {
    for (const auto& [name, target] :
         {std::pair{"jugadaarea_0/3", Vector3{-13, 3, -86}}, std::pair{"jugadapase_0/2", Vector3{44, 0, -12}},
          std::pair{"rondapenalti/1", Vector3{7, 6, -86}}}) {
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
         {"jugadaarea_1/3", "jugadatl_3/2", "jugadapase_0/3", "jugadapase_3/5", "jugadacorner_2/3", "jugadatut/2"}) {
        plays.Run(plays.GenerarJugada(name, true));
        for (int i = 0; i < 10; ++i) Runtime::Step(0.02);
        std::vector<Vector3> matter{{15.4F, 0, -84}, {-15.4F, 0, -84}};
        if (!std::string_view(name).contains("area") && !std::string_view(name).contains("tl"))
            for (const SceneObject* child : plays.CurrentJugada()->Children())
                if (child->Name().starts_with("Atacante")) matter.push_back(child->Position());
        for (const Vector3& point : matter) EXPECT_TRUE(IsSeen(point)) << name << " at " << point.x << " " << point.z;
        EXPECT_NEAR(Seen(plays.Ball()->Position()).x, 0, 0.02F) << name;
    }
}

TEST_F(PlaysTest, WhoeverCanBePassedToIsInThePictureOrHasHisNumberAtItsEdge) {
    Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    JugadasMNG& plays = JugadasMNG::Required();
    constexpr std::string_view Folder = "Assets/ArtRes/GameRes/jugadasprefabs/";
    int mates = 0;
    for (const int height : {480, 640, 900}) {
        host.Resize(360, height);
        for (const std::string& path : Content::List(Folder)) {
            if (path.contains("CharacterIdentityEntity")) continue;
            plays.Run(plays.GenerarJugada(path.substr(Folder.size()), true));
            Wait(0.1F);
            for (const float post : {-15.4F, 15.4F}) EXPECT_TRUE(IsSeen({post, 10.8F, -84})) << path << " " << post;
            for (const SceneObject* mate : plays.CurrentJugada()->Children()) {
                if (!mate->Name().contains("Atacante") || !mate->Get<NPCBaseController>() ||
                    !plays.Ball()->Swipe()->CheckShootZone(mate->Position()))
                    continue;
                ++mates;
                EXPECT_TRUE(IsSeen(mate->Descendant("Number")->Position())) << path << " " << mate->Name();
            }
        }
    }
    EXPECT_GT(mates, 200);
}

TEST_F(PlaysTest, TheWindowsEdgeCutsNoMatesMark) {
    Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    JugadasMNG& plays = JugadasMNG::Required();
    plays.Run(plays.GenerarJugada("jugadaarea_3/11"));  // they run into the picture
    everyFrame = [&] {
        if (!plays.Ball()) return;
        for (const SceneObject* man : plays.CurrentJugada()->Children()) {
            if (!man->Name().contains("Atacante") || !man->Get<NPCBaseController>()) continue;
            const SceneObject& number = *man->Descendant("Number");
            const auto shows = [&](float x) { return std::abs(Seen(number.ToWorld({x, 0, 0})).x) < 1; };
            EXPECT_EQ(shows(-1), shows(1)) << man->Name();
        }
    };
    Wait(2);
}

TEST_F(PlaysTest, AWindowThatGetsNarrowerStillShowsTheTeammates) {
    Host host({.width = 480, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    Begin("jugadapase_1/2");
    host.Resize(270, 600);
    Wait(0.2F);
    for (const char* mate : {"Atacante 1", "Atacante 2"})
        EXPECT_TRUE(IsSeen(Footballer(mate).Object().Position())) << mate;
}

TEST_F(PlaysTest, TheCameraLooksPastWhoeverHidesAShooter) {
    BallShooter& ball = Begin("jugadapase_0/1");
    NPCBaseController& mate = Footballer("Atacante 1");
    SceneObject& rival = Footballer("Defensor 1").Object();
    const auto toCamera = [&] { return (Camera::Main()->Object().Position() - mate.Object().Position()).Flat(); };
    const auto aside = [&] {
        const Vector3 from = rival.Position() - mate.Object().Position(), way = toCamera().Normalized();
        return Distance(from, way * Dot(from, way));
    };
    ball.Camera().ZoomToPlayer(mate);
    rival.SetPosition(mate.Object().Position() + toCamera().Normalized() * 5);
    Clock::SetScale(0.05F);  // the user takes aim
    EXPECT_LT(aside(), 0.1F);
    Wait(1.5F);
    EXPECT_GT(aside(), 2.3F);
}

TEST_F(PlaysTest, WhoTakesAimIsSeenWithTheKeeperWhomHeHasToBeat) {
    for (const char* play : {"jugadapase_0/5", "jugadapase_2/2", "jugadacorner_1/8"}) {
        BallShooter& ball = Begin(play);
        const NPCBaseController& mate = Footballer("Atacante 1");
        Kick(ball, mate.Object().Position().Flat());
        for (int i = 0; i < 200 && mate.CurrentStateID() != ActionType::ActionShoot; ++i) Wait(0.02F);
        Clock::SetScale(0.05F);
        Wait(1);
        EXPECT_LT(std::abs(Seen(mate.Object().Position()).x), 0.75F) << play;
        EXPECT_TRUE(IsSeen(JugadasMNG::Required().Portero()->Object().Position())) << play;
        Clock::SetScale(1);
    }
}

TEST_F(PlaysTest, HisFaceIsSeenAfterAMissEachTimeFromElsewhere) {
    std::set<long> places;
    for (int i = 0; i < 3; ++i) {
        Play("jugadaarea_0/1", {-30, 0, -100});
        const SceneObject &him = Footballer("PlayerPrincipal").Object(), &camera = Camera::Main()->Object();
        const Vector3 face = him.Position() + Up * 7, way = camera.Position() - face;
        EXPECT_TRUE(IsSeen(face));
        EXPECT_LT(way.Length(), 25);
        EXPECT_LT(AngleBetween(him.ForwardAxis(), way.Flat()), 60);
        places.insert(std::lround(him.ToLocal(camera.Position()).x));
    }
    EXPECT_GT(places.size(), 1U);
}

TEST_F(PlaysTest, AGoalIsSeenFromBehindItOrWithItsKeeperNowAndThen) {
    constexpr int Goals = 3;
    int fromBehind = 0, withKeeper = 0;
    for (int i = 0; i < Goals; ++i) {
        BallShooter& ball = PlayUntilGoal("jugadaarea_0/1", {-12, 0, -94});
        ball.ActivateRB();
        ball.Body().SetVelocity({16, 0, 0});  // it rolls across the net
        const Vector3 keeper = JugadasMNG::Required().Portero()->Object().Position();
        bool behind = false, close = false;
        for (int step = 0; step < 30; ++step) {
            Wait(0.1F);
            const Vector3 camera = Camera::Main()->Object().Position();
            behind |= camera.z < GoalLine;
            if (camera.z < GoalLine) EXPECT_TRUE(IsSeen(ball.Position()));
            close |= camera.z > GoalLine && Distance(camera, keeper) < 25;
        }
        fromBehind += behind;
        withKeeper += close;
    }
    EXPECT_TRUE(fromBehind > 0 && fromBehind < Goals) << fromBehind;
    EXPECT_TRUE(withKeeper > 0 && withKeeper < Goals) << withKeeper;
}

TEST_F(PlaysTest, TheScorerFacesTheCameraUntilATapEndsHisJoy) {
    for (const auto& [name, target] : {std::pair{"jugadatut/1", Vector3{-8, 3, -86}}, {"jugadatut/2", {10, 0, -16}}}) {
        BallShooter& ball = PlayUntilGoal(name, target);
        ASSERT_TRUE(ball.Gol()) << name;
        const SceneObject& scorer = ball.Kicker()->Object();
        const auto tall = [&scorer] { return Seen(scorer.Position() + Up * 8).y - Seen(scorer.Position()).y; };
        Vector3 camera = Camera::Main()->Object().Position();
        everyFrame = [&] {
            const bool cuts = Distance(std::exchange(camera, Camera::Main()->Object().Position()), camera) > 10;
            if (cuts && tall() > 0.7F) EXPECT_GT(scorer.ForwardAxis().z, 0.9F) << "he has turned before the cut";
        };
        Wait(3.1F);  // now and then the keeper is seen first
        everyFrame = nullptr;
        EXPECT_TRUE(IsSeen(scorer.Position()) && IsSeen(scorer.Position() + Up * 8)) << name;
        EXPECT_GT(tall(), 0.7F) << name;
        EXPECT_GT(Dot(scorer.ForwardAxis(), (Camera::Main()->Object().Position() - scorer.Position()).Normalized()),
                  0.7F)
            << name;
        const auto* confetti = JugadasMNG::Required().Find<ParticleSystem>("Confetti/Scorer/Air/White");
        EXPECT_TRUE(confetti->IsSeen());
        Input::FeedPress(0, {1, 1});
        Input::FeedRelease(0, {1, 1});
        Wait(0.1F);
        EXPECT_FALSE(confetti->IsSeen());
    }
}

TEST_F(PlaysTest, AfterAPassOrACornerMatesStandBehindTheScorerAndNoRivalBeforeHim) {
    for (const auto& [name, target] :
         {std::pair{"jugadapase_0/2", Vector3{31, 0, -12}}, {"jugadacorner_1/2", {26, 0, -54}}}) {
        BallShooter& ball = PlayUntilGoal(name, target);
        ASSERT_TRUE(ball.Gol()) << name;
        Wait(3.6F);
        int mates = 0;
        for (const NPCBaseController* one : Scenes::FindComponents<NPCBaseController>()) {
            if (one == ball.Kicker() || !IsSeen(one->Object().Position() + Up * 5)) continue;
            const bool behind = one->Object().Position().z < ball.Kicker()->Object().Position().z;
            if (one->Info().team == NpcTeam::Defensor)
                EXPECT_TRUE(behind) << name << " " << one->Name();
            else
                mates += behind;
        }
        EXPECT_GE(mates, 1) << name;
    }
}

TEST_F(PlaysTest, MatesStayBesideAScorerWhoCartwheels) {
    BallShooter& ball = PlayUntilGoal("jugadapase_0/2", {31, 0, -12});
    ASSERT_TRUE(ball.Gol());
    NPCBaseController& scorer = Footballer(std::string(ball.Kicker()->Name()).c_str());
    for (int i = 0; i < 40 && scorer.Mover().CurrentAnim() < AnimState::CorrerCuneo; ++i) Wait(0.1F);
    scorer.Mover().doAnim(AnimState::VolteretaLateral, true);
    const std::pair<const char*, float> mates[] = {{"Seguidor Atacante 2", 3.8F}, {"Seguidor Atacante 3", -3.8F}};
    for (const auto& [mate, side] : mates)  // already with him
        Footballer(mate).Object().SetPosition(scorer.Object().Position() + Vector3{side, 0, -7});
    Wait(2);
    for (const auto& [mate, side] : mates)
        EXPECT_NEAR(Footballer(mate).Object().Position().x - scorer.Object().Position().x, side, 1.5F) << mate;
}

TEST_F(PlaysTest, AMateTooFarToComeDoesNotHideTheScorer) {
    NPCBaseController* mate = nullptr;
    everyFrame = [&mate] {
        if (mate && !JugadasMNG::Required().Ball()->Gol()) mate->Object().SetPosition({46, 0, 46});
    };
    Surroundings::Alone().sliderPrecision = 0;
    BallShooter& ball = Begin("jugadatut/2");
    mate = &Footballer("Seguidor Atacante 2");
    Kick(ball, {10, 0, -16});
    for (int i = 0; i < 100 && !ball.Gol(); ++i) Wait(0.1F);
    ASSERT_TRUE(ball.Gol());
    Wait(2.6F);
    EXPECT_FALSE(mate->Object().IsActive() && IsSeen(mate->Object().Position() + Up * 5));
}

TEST_F(PlaysTest, NoRivalStandsHalfHiddenBehindHimWhileHeCelebrates) {
    for (const char* name : {"jugadaarea_1/2", "jugadaarea_1/6", "jugadaarea_1/9"}) {
        const NPCBaseController& scorer = *PlayUntilGoal(name, {-13, 4, -94}).Kicker();
        Wait(2.5F);
        const auto across = [](const NPCBaseController& man) { return Seen(man.Object().Position()).x; };
        constexpr float Width = 0.5F;
        for (const auto& rival : IAComunicator::Instance().GetTeamInfo(NpcTeam::Defensor).allNpcs)
            if (rival->Object().IsActive()) EXPECT_GT(std::abs(across(*rival) - across(scorer)), Width) << name;
    }
}

TEST_F(PlaysTest, TheCelebrationOutlastsAKickByNobody) {
    BallShooter& ball = Begin("jugadatut/1");
    Kick(ball, {-8, 3, -86});
    for (int i = 0; i < 100 && !ball.Gol(); ++i) Wait(0.1F);
    const SceneObject& scorer = ball.Kicker()->Object();
    ball.LaunchBall({0, 0.4F, 60}, {0, 0, -20}, nullptr, true);
    Wait(3.5F);
    EXPECT_LT(Distance(Footballer("Seguidor Atacante 1").Object().Position(), scorer.Position()), 30);
}

TEST_F(PlaysTest, HelpersThatNoPlayCarriesYetWork) {
    BallShooter& ball = Begin("jugadaarea_0/1");
    SceneObject* made = Template::FromText(R"(<template at="0 2 30">
        <object name="Look"><LookAtIKJugadores/></object>
        <object name="Plain"><QualitySwitch/></object>
        <object name="Finest"><QualitySwitch minQuality="99" maxQuality="100"/></object>
        <object name="Ink"><Line/><LineRenderC/></object>
        <object name="Probe"><TestCurveIntersection/></object>
        <object name="Bang" active="false"/>
        <object name="Bomb" at="0 40 0"><SphereCollider radius="1"/><RigidBody/><HandleCollide bang="Bang"/><MetaColision/></object>
        </template>)")
                            ->Instantiate();
    Input::FeedPress(0, {5, 5});
    Wait(0.1F);
    EXPECT_FALSE(made->Find<Line>("Ink")->Points().empty());
    Input::FeedRelease(0, {5, 5});
    Wait(0.1F);
    EXPECT_TRUE(made->Find<Line>("Ink")->Points().empty());
    EXPECT_FLOAT_EQ(made->Child("Look")->Position().y, 6) << "nobody looks at the grass";
    EXPECT_TRUE(made->Child("Plain")->IsActive());
    EXPECT_FALSE(made->Child("Finest")->IsActive());

    Kick(ball, {-12, 0, -110});
    Wait(1);
    PorteroIANuevo* keeper = Scenes::FindComponent<PorteroIANuevo>();
    keeper->Find<Collider>("ColliderPorteria")->SetEnabled(true);  // he has switched it off after his own look
    made->Find<TestCurveIntersection>("Probe")->CalcularInterseccionPorteria();
    EXPECT_TRUE(made->ChildOptional("Probe/Intersection"));
    Wait(4);
    EXPECT_TRUE(made->Child("Bang")->IsActive());
}

TEST_F(PlaysTest, TriggersTellFromWhereABodyCameAndWhenItIsWhollyInside) {
    SceneObject* box = Template::FromText(R"(<template at="0 50 0"><BoxCollider size="10 10 10" trigger="true"/>
        <DirectionalTrigger/><FullyInsideTrigger/><PositionInsideTrigger/></template>)")
                           ->Instantiate();
    SceneObject* body = Template::FromText(R"(<template at="0 50 20">
        <SphereCollider radius="1"/><RigidBody kinematic="true"/></template>)")
                            ->Instantiate();
    std::string told;
    Trackable listener;
    auto& sides = box->Require<DirectionalTrigger>();
    const auto tell = [&told](const char* what) { return [&told, what](auto&...) { told += what; }; };
    sides.OnEnterFrontCallback.Add(&listener, std::function<void(Collider&)>(tell("front ")));
    sides.OnEnterBackCallback.Add(&listener, std::function<void(Collider&)>(tell("back ")));
    sides.OnExitFrontCallback.Add(&listener, std::function<void(Collider&)>(tell("returned ")));
    sides.OnExitBackCallback.Add(&listener, std::function<void(Collider&)>(tell("through ")));
    box->Require<FullyInsideTrigger>().OnFullyInsideCallback.Add(&listener, std::function<void()>(tell("inside ")));
    box->Require<PositionInsideTrigger>().OnFullyInsideCallback.Add(&listener, std::function<void()>(tell("stayed ")));
    const std::tuple<float, float, std::string_view> stops[] = {
        {5, 0.5F, "front "},  // half in
        {0, 0.2F, "inside "},
        {-20, 0.06F, "through "},
        {-2, 0.2F, ""},  // from the back, too soon after the last time, and his stay counts anew
        {-2, 0.4F, "inside stayed "},
        {-2, 1, ""},
        {20, 0.1F, ""}};
    for (const auto& [z, seconds, expected] : stops) {
        body->SetPosition({0, 50, z});
        Wait(seconds);
        EXPECT_EQ(std::exchange(told, {}), expected) << "at " << z;
    }
}

// Depending on the steps' length, one of them ends right at the goal's mouth.
TEST_F(PlaysTest, NoBallLiesInTheNetWithoutAGoal) {
    const auto& goal = *Scenes::FindTagged("GoalTrigger")->Get<GoalTrigger>();
    const float touching = Bounds::Of(*goal.Get<Collider>()).most.z + 0.45F;
    EXPECT_TRUE(goal.FindCrossing({15, 8, touching + 1.5F}, {15, 8, touching}, 0.45F));
    EXPECT_FALSE(goal.FindCrossing({16.2F, 8, touching + 1.5F}, {16.2F, 8, touching - 1}, 0.45F));
    for (const auto& [name, x] : {std::pair{"jugadaarea_0/2", -16.0F}, {"jugadaarea_0/7", 16.0F}}) {
        BallShooter& ball = Begin(name);
        ball.Object().Parent()->SetPosition({x < 0 ? 26.0F : -26.0F, 0.42F, -34});
        JugadasMNG::Required().Portero()->EnableHandsCollider(false);
        Kick(ball, {x, 7, -86});
        Wait(2.5F);
        EXPECT_TRUE(ball.Gol()) << name;
    }
    for (const float onLine : {-83.9F, -84.6F}) {
        BallShooter& ball = Begin("rondapenalti/1");
        JugadasMNG::Required().Portero()->Object().SetActive(false);
        ball.Object().SetPosition({4, 0.45F, onLine});
        ball.LaunchBall(ball.Position(), {8, 4, -92}, nullptr, false);
        Wait(1);
        EXPECT_TRUE(ball.Gol()) << "shot from " << onLine;
    }
    // Nor does one come in through the side.
    BallShooter& ball = Begin("jugadaarea_1/3");
    Kick(ball, {13, 2, -95});
    float least = 100;
    everyFrame = [&] { least = std::min(least, ball.Position().x); };
    Wait(2.5F);
    EXPECT_NEAR(least, 16.2F, 0.7F);
    EXPECT_FALSE(ball.Gol());
}

TEST_F(PlaysTest, ABallThatCreepsOverTheLineIsAGoalUnlessTheKeeperHasIt) {
    for (const bool keeperHasIt : {false, true}) {
        BallShooter& ball = Begin("rondapenalti/1");
        JugadasMNG::Required().Portero()->Object().SetActive(false);
        ball.LaunchBall(ball.Position(), Zero3, nullptr, true);
        ball.ActivateRB();
        ball.Object().SetPosition({4, 0.45F, -83});
        ball.Body().SetVelocity({0, 0, -3});
        Wait(1);
        ball.SetBlockBallPosition(keeperHasIt);
        Wait(2);
        EXPECT_LT(ball.Position().z, -84.8F);
        ball.SetState(BallShooter::BallStates::Moving);  // as a defender does who comes too late
        EXPECT_NE(ball.Gol(), keeperHasIt);
    }
}

TEST_F(PlaysTest, PostsAndOffsideAreSeen) {
    bool post = false;
    everyFrame = [&post] { post = post || OvGameEventsMNG::Instance().IsQueued(OvGameEvents::Poste); };
    Play("jugadatut/1", {-16, 3, -86});
    EXPECT_TRUE(post);
    // A shot from afar has left its path by then.
    BallShooter& far = Begin("rondapenalti/1");
    far.Object().Parent()->SetPosition({0, 0.42F, 10});
    JugadasMNG::Required().Portero()->EnableHandsCollider(false);
    post = false;
    Kick(far, {15.4F, 5, -86});
    Wait(2.5F);
    EXPECT_TRUE(post);
    EXPECT_GT(Distance(far.Position().Flat(), {PostDistance, 0, GoalLine}), 3) << "it doesn't drop dead at its foot";

    BallShooter& ball = Begin("jugadatut/2");
    Footballer("Defensor 1").Object().SetPosition({60, 0, 0});
    Kick(ball, {10, 0, -16});
    Wait(3);
    EXPECT_EQ(OvGameEventsMNG::Instance().Result(), ResultTypes::FueraJuego);
}

TEST_F(PlaysTest, ABallThatCrossesTheLineSlowlyIsOut) {
    BallShooter& ball = Begin("jugadatut/1");
    for (float from = -84.5F; from > -84.56F; from -= 0.005F) {
        ball.LaunchBall(ball.Position(), {0, 0, 100}, nullptr, true);
        ball.ActivateRB();
        ball.Object().SetPosition({-24, 5, from});
        Wait(0.02F);
        for (int i = 0; i < 40; ++i) {
            ball.Body().SetVelocity({-18, 0, -3});
            Wait(0.02F);
        }
        EXPECT_FALSE(ball.EnJuego()) << from;
    }
}

TEST_F(PlaysTest, TheKeeperChoosesHisDiveByWhereTheBallComes) {
    const std::pair<Vector3, std::string_view> dives[] = {
        {{0, 2, -86}, "CogerCentro"},     {{7, 2, -86}, "CogerDerecha"},       {{-7, 2, -86}, "CogerIzquierda"},
        {{12, 2, -86}, "DespejeDerecha"}, {{-12, 2, -86}, "DespejeIzquierda"}, {{1, 8, -86}, "DespejeCentroDer"}};
    for (const auto& [target, clip] : dives) {
        Kick(Begin("rondapenalti/1"), target);
        const auto& motion = *JugadasMNG::Required().Portero()->Get<FigureMotion>();
        for (int i = 0; i < 100 && !motion.IsPlaying(); ++i) Wait(0.02F);
        EXPECT_TRUE(motion.Playing().starts_with(clip)) << motion.Playing() << " for " << clip;
    }
}

TEST_F(PlaysTest, TheKeeperDoesNotDiveForABallThatTheWallHas) {
    BallShooter& ball = Begin("jugadatl_1/3");
    const Vector3 way = (Footballer("Defensor Barrera 1").Object().Position() - ball.Position()).Flat();
    Kick(ball, ball.Position() + way * ((-86 - ball.Position().z) / way.z));
    Wait(2);
    EXPECT_TRUE(ball.BallLaunched() && ball.BallStoped());
    EXPECT_EQ(JugadasMNG::Required().Portero()->Get<FigureMotion>()->Playing(), "");
}

TEST_F(PlaysTest, TheKeeperLeavesABallThatIsClearedOffHisLine) {
    BallShooter& ball = Begin("jugadatl_1/1");
    auto* defender = &Footballer("Defensor 1");
    ball.Object().SetPosition({-12, 0.45F, -84.3F});
    ball.LaunchBall(ball.Position(), {-40, 0, 20}, defender, true);
    for (int i = 0; i < 25; ++i) {
        Wait(0.02F);
        EXPECT_NE(JugadasMNG::Required().Portero()->Accion(), PorteroIANuevo::AccionPortero::Parada);
    }
}

// What a defender kicks or heads away flies past everybody, by more than its own width.
TEST_F(PlaysTest, AClearanceGoesThroughNobody) {
    int clearances = 0;
    for (const char* name : {"jugadaarea_1/5", "jugadaarea_2/2", "jugadapase_0/2", "jugadapase_2/4"})
        for (const char* defender : {"Defensor 1", "Defensor 2"}) {
            BallShooter& ball = Begin(name);
            Kick(ball, Footballer(defender).Object().Position().Flat());
            bool cleared = false;
            everyFrame = [&] {
                const NPCBaseController* kicker = ball.Kicker();
                if (!kicker || kicker->Info().team != NpcTeam::Defensor || !ball.FollowsPath()) return;
                clearances += std::exchange(cleared, true) ? 0 : 1;
                ExpectRoom(ball, name);
            };
            Wait(6);
            everyFrame = nullptr;
        }
    EXPECT_GT(clearances, 5);

    // Somebody else has kicked it away in the meantime: its way to the same place is short, and it stays low.
    const auto& defender = Footballer("Defensor 1");
    const Vector3 self = defender.Object().Position().Flat();
    EXPECT_NEAR(Distance(defender.CalculateClearance(self + Vector3{0, 0, 120}), self), ClearanceLength, 1);
}

// Nor does a mate's shot, which nobody stops so close to his feet.
TEST_F(PlaysTest, AMatesShotFliesRoundWhoStandsBeforeHim) {
    Surroundings::Alone().sliderPrecision = 0.2F;
    for (const char* name : {"jugadapase_0/7", "jugadapase_0/13", "jugadapase_1/10", "jugadapase_1/11"}) {
        BallShooter& ball = Begin(name);
        Kick(ball, Footballer("Atacante 1").Object().Position().Flat());
        bool shot = false;
        everyFrame = [&] {
            constexpr float Close = 30;
            const bool isShot = ball.Kicker() == &Footballer("Atacante 1") && ball.FollowsPath();
            if (!isShot || Distance(ball.Position(), ball.CurveStart()) > Close) return;
            shot = true;
            ExpectRoom(ball, name);
        };
        Wait(6);
        everyFrame = nullptr;
        EXPECT_TRUE(shot) << name;
    }
}

TEST_F(PlaysTest, AGoodShotFromBesideThePostFindsItsWayIn) {
    Surroundings::Alone().sliderPrecision = 0.1F;
    for (const float side : {-28.0F, 28.0F}) {
        BallShooter& ball = Begin("jugadapase_0/1");
        NPCBaseController& mate = Footballer("Atacante 1");
        ball.ActivateRB();
        ball.Object().SetPosition({side, 0.5F, -80});
        mate.Object().SetPosition({side, 0, -78});
        mate.ForceState(ActionType::ActionShoot);
        for (int i = 0; i < 100 && ball.Kicker() != &mate; ++i) Wait(0.02F);
        const auto atLine =
            std::ranges::find_if(ball.CurvePositions(), [](Vector3 point) { return point.z < GoalLine; });
        ASSERT_NE(atLine, ball.CurvePositions().end());
        EXPECT_LT(std::abs(atLine->x), PostDistance) << side;
    }
}

// On the spot a swipe that ends before the line is a push: no dive, no race of teammates.
TEST_F(PlaysTest, APushRollsToWhereItWasSwipedAndTheKeeperPicksItUp) {
    for (const float length : {20.0F, 34.0F, 46.0F}) {
        BallShooter& ball = Begin("rondapenalti/1");
        const Vector3 start = ball.Position(), end = start.Flat() + Vector3{0, 0, -length};
        JugadasMNG::Required().Portero()->Object().SetActive(false);
        Kick(ball, end);
        Wait(6);
        EXPECT_NEAR(Distance(ball.Position(), start), length, 3);
    }
    for (const Vector3 target : {Vector3{12, 0, -81}, {0, 0, -76}, {-8, 0, -70}})
        EXPECT_EQ(Play("rondapenalti/1", target).result, ResultTypes::Portero) << target.x;
}

// So the farther from him a ball goes, the better for it.
TEST_F(PlaysTest, NoBallFliesThroughTheKeepersGloves) {
    for (const float height : {3.0F, 5.0F, 7.0F}) {
        bool scored = false;
        for (float across = 9; across < 14; across += 0.25F) {
            const bool scores = Play("rondapenalti/1", {across, height, -86}).result == ResultTypes::Gol;
            EXPECT_TRUE(scores || !scored) << across << " " << height;
            scored |= scores;
        }
        EXPECT_TRUE(scored) << height;
    }
}

TEST_F(PlaysTest, TheKeeperHugsWhatHeCaught) {
    Vector3 before;
    everyFrame = [&before] {
        const Vector3 ball = JugadasMNG::Required().Ball()->Position();
        constexpr float QuickestShot = 2;  // in one frame
        if (JugadasMNG::Required().Ball()->BlockBallPosition()) EXPECT_LT(Distance(ball, before), QuickestShot);
        before = ball;
    };
    for (const float across : {0.0F, 5.0F, -5.0F}) {
        EXPECT_EQ(Play("jugadaarea_0/1", {across, 0, -92}).result, ResultTypes::Portero);
        Wait(3);
        JugadasMNG::Required().Ball()->LaunchBall({0, 0, -80}, {0, 0, -92}, nullptr, true);  // nobody kicks it now
        Wait(0.3F);
        const SceneObject& keeper = JugadasMNG::Required().Portero()->Object();
        const Vector3 ball = JugadasMNG::Required().Ball()->Position();
        for (const char* hand : {"Player:LeftHand", "Player:RightHand"})
            EXPECT_LT(Distance(keeper.Descendant(hand)->Position(), ball), 1.2F) << hand << " " << across;
    }
}

TEST_F(PlaysTest, TheKeeperTakesNoBallIntoHisGoal) {
    float deepest = 0;
    everyFrame = [&deepest] {
        const BallShooter& ball = *JugadasMNG::Required().Ball();
        if (ball.BlockBallPosition()) deepest = std::min(deepest, ball.Position().z);
    };
    // He looks at the corner flag, and dives aside for a header that comes from there in the second attempt.
    for (int attempt = 0; attempt < 2; ++attempt) Play("jugadacorner_2/7", {2.7F, 0, -82.8F});
    EXPECT_LT(deepest, GoalLine + 1) << "he has it";
    EXPECT_GT(deepest, GoalLine - 0.5F);
}

TEST_F(PlaysTest, TheKeeperHugsNoBallThatHeHasNot) {
    for (const float across : {0.0F, 7.0F, -7.0F}) {
        BallShooter& ball = Begin("rondapenalti/1");
        Kick(ball, {across, 2, -86});
        auto& motion = *JugadasMNG::Required().Portero()->Get<FigureMotion>();
        for (int i = 0; i < 100 && !motion.IsPlaying(); ++i) Wait(0.02F);
        ball.NPCGetBall();  // somebody is quicker
        ball.Object().SetPosition({0, 1, 0});
        Wait(1);
        EXPECT_TRUE(motion.Playing().starts_with("Coger")) << motion.Playing();
        EXPECT_GT(Distance(motion.PlaceOf("Player:LeftHand"), motion.PlaceOf("Player:RightHand")), 3) << across;
    }
}

TEST_F(PlaysTest, TheKeepersHandsNeverJump) {
    Vector3 before[2];
    float fastest = 0;
    everyFrame = [&] {
        const PorteroIANuevo& keeper = *JugadasMNG::Required().Portero();
        auto& motion = *keeper.Get<FigureMotion>();
        for (const bool right : {false, true}) {
            const Vector3 hand =
                keeper.Object().ToLocal(motion.PlaceOf(right ? "Player:RightHand" : "Player:LeftHand"));
            const Vector3 last = std::exchange(before[right], hand);
            if (motion.IsPlaying()) fastest = std::max(fastest, Distance(hand, last));
        }
    };
    Kick(Begin("jugadaarea_0/1"), {2, 7, -86});
    Wait(2);
    EXPECT_LT(std::exchange(fastest, 0), 1.5F) << "after a parry";
    Play("jugadaarea_2/3", {4, 7, -86}, 50);
    EXPECT_LT(fastest, 1.5F) << "when he picks up what he has parried";
}

TEST_F(PlaysTest, AKeeperInTheAirComesDownBeforeHeDivesAgain) {
    BallShooter& ball = Begin("jugadaarea_0/1");
    PorteroIANuevo& keeper = *JugadasMNG::Required().Portero();
    const auto height = [&keeper] { return keeper.Object().Position().y; };
    Kick(ball, {8, 10, -84});
    for (int i = 0; i < 100 && height() < 2; ++i) Wait(0.02F);
    keeper.RecuperarPosicion();  // a mate heads it to the other corner
    ball.LaunchBall(ball.Position(), {-8, 3, -88}, nullptr, false);
    for (float before = height(); height() > 0; before = height()) {
        Wait(0.02F);
        EXPECT_LT(std::abs(height() - before), 1);
    }
}

TEST_F(PlaysTest, KeepersGrowWithThePlayerAndWithTheirSideAndHisSkillsMakeUpForIt) {
    JugadasMNG& plays = JugadasMNG::Required();
    auto& career = Surroundings::Alone();
    const auto learn = [&career](float skill) {
        career.power = career.technique = career.freekicks = career.vision = skill;
    };
    const auto misses = [&](int level, MiniGameType kind, float strength = 60, int difficulty = 1) {
        career.level = level;
        career.rivalStrength = strength;
        plays.Run(plays.GenerarJugada(difficulty, kind, 0, 0));
        Wait(0.1F);
        return plays.Portero()->FactorFallo;
    };
    using enum MiniGameType;
    learn(20);
    EXPECT_GT(misses(5, matchPorteria, 40), misses(5, matchPorteria, 90) * 1.3F);
    const float beginners = misses(1, matchPorteria), best = misses(20, matchPorteria);
    EXPECT_GT(beginners, best * 1.3F);
    EXPECT_FLOAT_EQ(plays.Portero()->FactorPosicionamiento, 1);
    EXPECT_EQ(misses(1, matchTiroLibre, 60, 3), 0);

    struct Case {
        MiniGameType kind;
        float Surroundings::Values::* skill;
    };
    using Values = Surroundings::Values;
    for (const Case& one : {Case{matchPorteria, &Values::power},
                            {matchPorteria, &Values::technique},
                            {matchPase, &Values::vision},
                            {matchPase, &Values::technique},
                            {matchTiroLibre, &Values::freekicks}}) {
        learn(50);
        const float before = misses(17, one.kind);
        career.*one.skill = 90;
        EXPECT_GT(misses(17, one.kind), before * 1.05F) << static_cast<int>(one.kind);
    }

    const auto timesWithLongArms = [&] {
        int times = 0;
        for (int time = 0; time < 30; ++time) {
            misses(20, matchPase);
            times += plays.Portero()->Object().Descendant("LeftHand")->Require<BoxCollider>().Size().x > 2;
        }
        return times;
    };
    learn(20);
    EXPECT_GT(timesWithLongArms(), 2);
    const float quick = Footballer("Defensor 1").DefaultSpeed;
    learn(100);
    EXPECT_EQ(timesWithLongArms(), 0);
    EXPECT_LT(Footballer("Defensor 1").DefaultSpeed, quick * 0.8F);
    EXPECT_GE(plays.Portero()->FactorFallo, beginners);
}

TEST_F(PlaysTest, FootballersRunMarkInterceptAndPassWithoutGoingThroughOneAnother) {
    std::set<ActionType> done;
    float nearest = 100;
    everyFrame = [&] {
        const auto all = Scenes::FindComponents<NPCBaseController>();
        for (const NPCBaseController* one : all) {
            done.insert(one->CurrentStateID());
            for (const NPCBaseController* other : all)
                if (other != one)
                    nearest = std::min(nearest, Distance(one->Object().Position(), other->Object().Position()));
            const Vector3 keeper = JugadasMNG::Required().Portero()->Object().Position();
            nearest = std::min(nearest, Distance(one->Object().Position(), keeper));
        }
    };
    Play("jugadapase_2/6", {16, 0, 42});
    Play("jugadapase_2/7", {6, 0, 30});
    Play("jugadapase_2/9", {14, 0, 40});
    Play("jugadapase_3/8", {22, 0, 36});
    Play("jugadaarea_3/6", {-8, 2, -86});
    Play("jugadacorner_2/4", {-22, 0, -58});
    EXPECT_EQ(Play("jugadapase_2/8", {14, 0, 26}, 60, 0).result, ResultTypes::Asistencia);  // by way of a third man
    using enum ActionType;
    for (const ActionType action :
         {ActionMoveTo, ActionWaypoint, ActionWaypointLookingAtBall, ActionChasing, ActionInterceptBall, ActionPass})
        EXPECT_TRUE(done.contains(action)) << EnumName(action);
    EXPECT_GT(nearest, 3);
}

TEST_F(PlaysTest, EvenAShortRunGoesToAndFroUntilTheKick) {
    Begin("jugadacorner_1/3");
    const NPCBaseController& mate = Footballer("Atacante 1");
    std::string ends;
    everyFrame = [&] {
        for (const SceneObject* end : JugadasMNG::Required().CurrentJugada()->Child("Carrera Atacante 1")->Children())
            if (Distance(mate.Object().Position(), end->Position()) < 2 && !ends.ends_with(end->Name()))
                ends += end->Name();
    };
    Wait(12);
    EXPECT_GT(ends.size(), 4U) << ends;
}

TEST_F(PlaysTest, NobodyTurnsHisLegsRoundAtOnce) {
    std::map<const NPCBaseController*, Vector3> before;
    everyFrame = [&before] {
        for (const NPCBaseController* one : Scenes::FindComponents<NPCBaseController>()) {
            auto& motion = *one->Get<FigureMotion>();
            const Vector3 hips = (motion.PlaceOf("Player:RightUpLeg") - motion.PlaceOf("Player:LeftUpLeg")).Flat();
            const Vector3 last = std::exchange(before[one], hips);
            if (last != Zero3 && !motion.IsPlaying()) EXPECT_LT(AngleBetween(hips, last), 45) << one->Name();
        }
    };
    Play("jugadacorner_2/4", {16, 0, 42}, 50);
}

TEST_F(PlaysTest, APlayThatComesAgainHasChangedButItsReplayHasNot) {
    JugadasMNG& plays = JugadasMNG::Required();
    Surroundings::Alone().nextPlay = 1;
    std::set<int> places, sides;
    const auto ball = [&] { return plays.Ball()->Position().Flat(); };
    for (int time = 0; time < 10; ++time) {
        plays.Run(plays.GenerarJugada(1, MiniGameType::matchTiroLibre, 0, 0));
        Wait(0.02F);
        const Vector3 drawn = ball(), wall = Footballer("Defensor Barrera 2").Object().Position().Flat();
        const Vector3 goal{0, 0, GoalLine};
        EXPECT_LT(Cross((goal - drawn).Normalized(), wall - drawn).Length(), 0.5F) << "the wall leaves the way free";
        places.insert(static_cast<int>(std::lround(drawn.x * 10)));
        sides.insert(Footballer("Defensor 1").Object().Position().x > drawn.x ? 1 : -1);
        plays.Run(plays.GenerarJugadaReplay());
        Wait(0.02F);
        EXPECT_EQ(ball(), drawn);
        EXPECT_EQ(Footballer("Defensor Barrera 2").Object().Position().Flat(), wall);
    }
    EXPECT_GT(places.size(), 7U);
    EXPECT_EQ(sides.size(), 2U);

    plays.Run(plays.GenerarJugada(1, MiniGameType::matchCorner, 0, 0));
    Wait(0.02F);
    EXPECT_NEAR(std::abs(ball().x), 142.7F, 0.01F);  // on the arc
}

TEST_F(PlaysTest, AChanceBeginsInMotionAndItsSecondAttemptAtRest) {
    JugadasMNG& plays = JugadasMNG::Required();
    Surroundings::Alone().nextPlay = 5;
    const auto places = [&] {
        std::vector<Vector3> all{plays.Ball()->Position(), Camera::Main()->Object().Position()};
        for (const NPCBaseController* one : Scenes::FindComponents<NPCBaseController>())
            all.push_back(one->Object().Position());
        return all;
    };
    for (const bool byName : {false, true}) {
        plays.Run(byName ? plays.GenerarJugada("jugadaarea_0/5")
                         : plays.GenerarJugada(0, MiniGameType::matchPorteria, 0, 0));
        Wait(0.2F);
        const std::vector<Vector3> early = places();
        Wait(0.32F);  // now a finger counts
        const std::vector<Vector3> ready = places();
        Wait(1);
        const std::vector<Vector3> late = places();
        plays.Run(plays.GenerarJugadaReplay());
        Wait(0.1F);
        const std::vector<Vector3> again = places();
        ASSERT_EQ(again.size(), early.size());
        for (std::size_t i = 0; i < early.size(); ++i) {
            EXPECT_GT(Distance(early[i], late[i]), 1) << i;
            EXPECT_LT(Distance(ready[i], late[i]), i < 2 ? 0.01F : 3) << i;
            EXPECT_LT(Distance(again[i], late[i]), 0.5F) << i;
        }
    }
}

TEST_F(PlaysTest, TheSameMenTryAPlayAgain) {
    const auto numbers = [](const char* play) {
        JugadasMNG& plays = JugadasMNG::Required();
        plays.Run(plays.GenerarJugada(play));
        Wait(0.5F);
        std::vector<int> all;
        for (const NpcTeam side : {NpcTeam::Atacante, NpcTeam::Defensor})
            for (const auto& npc : IAComunicator::Instance().GetTeamInfo(side).allNpcs)
                all.push_back(npc->Info().number);
        return all;
    };
    const std::vector<int> first = numbers("jugadapase_0/2");
    EXPECT_GT(first.size(), 5U);
    EXPECT_EQ(numbers("jugadapase_0/2"), first);
    numbers("jugadapase_0/3");
    EXPECT_NE(numbers("jugadapase_0/2"), first) << "in another match others play";
}

// Behind the offer to try again his timing bar would run out unseen.
TEST_F(PlaysTest, NobodyTakesTheBallOfAChanceThatIsOver) {
    for (const auto end : {BallShooter::BallStates::Dead, BallShooter::BallStates::Sleeping}) {
        BallShooter& ball = Begin("jugadapase_0/1");
        NPCBaseController& mate = Footballer("Atacante 1");
        bool taken = false;
        everyFrame = [&] { taken |= mate.CurrentStateID() == ActionType::ActionControlBall; };
        Kick(ball, mate.Object().Position());
        for (int i = 0; i < 100 && ball.State() != BallShooter::BallStates::Moving; ++i) Wait(0.02F);
        Wait(0.3F);
        ball.ActivateRB();
        ball.Body().Halt();
        ball.SetState(end);
        mate.Object().SetPosition(ball.Position().Flat());
        Wait(1);
        EXPECT_FALSE(taken);
        everyFrame = nullptr;
    }
}

TEST_F(PlaysTest, NobodyShootsABallThatWentOutWhileHeTookIt) {
    using enum ActionType;
    for (const ActionType goesOutIn : {None, ActionControlBall, ActionShoot}) {
        BallShooter& ball = Begin("jugadapase_0/1");
        NPCBaseController& mate = Footballer("Atacante 1");
        mate.Object().SetRotation({});  // his back to the goal: he turns first
        ball.Object().SetPosition(mate.Object().Position() + Vector3{0, 0.45F, 2});
        mate.ForceState(ActionControlBall);
        Wait(0.5F);
        everyFrame = [&] {
            if (mate.CurrentStateID() != goesOutIn || !ball.EnJuego()) return;
            ball.SetEnJuego(false);
            OvGameEventsMNG::Instance().InsertEvent(OvGameEvents::Fuera);
        };
        Wait(4);
        EXPECT_EQ(ball.Kicker() == &mate, goesOutIn == None) << EnumName(goesOutIn);
        everyFrame = nullptr;
    }
}

// He hops or waves while the player thinks. Neither may keep him from the ball.
TEST_F(PlaysTest, AMateWhoWaitedLongFetchesAPassBesideHim) {
    for (const float thinks : {6.0F, 8.0F, 15.0F, 30.0F}) {
        BallShooter& ball = Begin("jugadapase_0/1");
        NPCBaseController& mate = Footballer("Atacante 1");
        bool waved = false, fetched = false;
        everyFrame = [&] {
            waved |= mate.Mover().CurrentAnim() != AnimState::None;
            fetched |= mate.CurrentStateID() == ActionType::ActionControlBall;
        };
        Wait(thinks);
        EXPECT_TRUE(waved || thinks < 12);
        Kick(ball, mate.Object().Position() + Vector3{8, 0, 6});
        Wait(4);
        EXPECT_TRUE(fetched) << "after " << thinks << " s";
        everyFrame = nullptr;
    }
}

TEST_F(PlaysTest, OfTwoMenAtTheBallTheFartherGivesWay) {
    BallShooter& ball = Begin("jugadaarea_3/4");
    ball.SetBlockBallPosition(true);
    SceneObject &nearer = Footballer("Defensor 1").Object(), &farther = Footballer("Defensor 2").Object();
    const Vector3 spot = ball.Position().Flat() + Vector3{0, 0, -10};
    nearer.SetPosition(spot);
    farther.SetPosition(spot + Vector3{0, 0, -1});
    for (const char* name : {"Defensor 1", "Defensor 2"}) Footballer(name).ForceState(ActionType::ActionControlBall);
    Wait(0.02F);
    Vector3 before = farther.Position();
    for (const float side : {-1.0F, 1.0F, -1.0F, 1.0F}) {  // a ball that rolls there takes him from side to side
        farther.SetPosition(spot + Vector3{side, 0, -1});
        Wait(0.02F);
        EXPECT_LT(Distance(std::exchange(before, farther.Position()), farther.Position()), 1.5F) << "he walks aside";
    }
    Wait(0.1F);
    EXPECT_EQ(nearer.Position(), spot);
    EXPECT_GT(Distance(farther.Position(), spot), 2.7F);
}

TEST_F(PlaysTest, TheFingerShootsOnlyWithAnHonestSwipe) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    struct Case {
        const char* what;
        std::vector<Vector3> way;  // on the ground, from the ball on
        float seconds;
        int framesPerSecond;
        bool shoots;
        const char* play = "rondapenalti/1";
    };
    const Case cases[] = {{"straight", {{-6, 0, -82}}, 0.4F, 60, true},
                          {"within one slow frame", {{-6, 0, -82}}, 0.07F, 15, true},
                          {"slower towards its end", {{-6, 0, -72}, {-6.2F, 0, -73.6F}}, 0.4F, 60, true},
                          {"too slow", {{-6, 0, -82}}, 2.7F, 30, false},
                          {"too short", {{0, 0, -38}}, 0.4F, 60, false},
                          {"a tap", {{0, 0, -34.5F}}, 0.1F, 60, false},
                          {"crooked", {{0, 0, -62}, {-12, 0, -68}, {10, 0, -80}}, 0.9F, 60, false},
                          {"beside the cone", {{-30, 0, -50}}, 0.4F, 60, false},
                          {"up a goal seen from the side", {{-6, 9, -86}}, 0.4F, 60, true, "jugadapase_3/19"},
                          {"up a goal seen along its line", {{-13, 9, -86}}, 0.4F, 60, false, "jugadacorner_2/3"},
                          {"onto a board", {{-4, 2.75F, -70}}, 0.4F, 60, true}};
    for (const Case& one : cases) {
        BallShooter& ball = Begin(one.play);
        if (one.what == "onto a board"sv) Instantiate("Assets/ArtRes/Prefabs/Game/Diana")->SetPosition(one.way.back());
        const Tween& aim = *ball.Object().Parent()->Find<Tween>("Cone/TrianguloTiro");
        bool showsAim = false;
        const auto pixel = [](Vector3 point) { return Camera::Main()->ToScreen(point).XY(); };
        Vector2 from = pixel(ball.Position());
        Input::FeedPress(0, from);
        const int frames = std::max(1, static_cast<int>(one.seconds * static_cast<float>(one.framesPerSecond)) /
                                           static_cast<int>(one.way.size()));
        for (const Vector3 point : one.way) {
            const Vector2 to = pixel(point);
            for (int i = 1; i <= frames; ++i) {
                Input::FeedMove(0, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
                Runtime::Step(1.0 / one.framesPerSecond);
                showsAim |= aim.IsPlaying();
            }
            from = to;
        }
        Input::FeedRelease(0, from);
        Wait(0.8F);
        EXPECT_EQ(ball.BallLaunched(), one.shoots) << one.what;
        if (one.shoots) EXPECT_LT(Distance(ball.Swipe()->ShootTarget(), one.way.back()), 0.6F) << one.what;
        EXPECT_NE(showsAim || aim.IsPlaying(), one.shoots) << one.what;
    }
}

TEST_F(PlaysTest, ABentSwipeFliesItsBowHoweverLongAFrameTakes) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    for (const int framesPerSecond : {60, 10, 4}) {
        const BallShooter& ball = Begin("jugadatl_1/1");
        const Vector3 goal{0, 5, -84}, halfway = Lerp(ball.Position(), goal, 0.5F).Flat();
        const Vector2 from = Camera::Main()->ToScreen(ball.Position()).XY(),
                      way = Camera::Main()->ToScreen(goal).XY() - from, aside{-way.y, way.x};
        Input::FeedPress(0, from);
        for (int place = 1; place <= 200; ++place) {  // a mouse that tells a thousand a second
            const float share = static_cast<float>(place) / 200;
            Input::FeedMove(0, from + way * share + aside * (0.4F * share * (1 - share)));
            if (place % (1000 / framesPerSecond) == 0) Runtime::Step(1.0 / framesPerSecond);
        }
        Input::FeedRelease(0, from + way);
        for (int i = 0; i < 100 && !ball.BallLaunched(); ++i) Runtime::Step(1.0 / framesPerSecond);
        EXPECT_NEAR(Distance(ball.GetClosestPointFromCurve(halfway).Flat(), halfway), 3.5F, 0.3F) << framesPerSecond;
    }
}

TEST_F(PlaysTest, ASwipeWhoseEndNobodySawIsForgotten) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    const BallShooter& ball = Begin("rondapenalti/1");
    const Vector2 from = Camera::Main()->ToScreen(ball.Position()).XY();
    for (const bool seen : {false, true}) {
        Input::FeedPress(0, from);
        Input::FeedMove(0, from + Vector2{0, 200});
        Wait(0.1F);
        seen ? Input::FeedRelease(0, from + Vector2{0, 200}) : Input::FeedLoss(0);
        Wait(0.8F);
        EXPECT_EQ(ball.BallLaunched(), seen);
    }
}

TEST_F(PlaysTest, ASwipeBeginsOnTheBallAndIsLongForTheWindowThatHeSees) {
    Host host({.width = 360, .height = 900, .window = false});
    Screen::SetDrawsFrames(false);
    const BallShooter& ball = Begin("rondapenalti/1");
    const auto drag = [&ball](float fromBelowBall, float pixels) {
        const Vector2 from = Camera::Main()->ToScreen(ball.Position()).XY() - Vector2{0, fromBelowBall};
        Input::FeedPress(0, from);
        for (float way = 0; way < pixels; way += 10) {
            Input::FeedMove(0, from + Vector2{0, way});
            Runtime::Step(1.0 / 60);
        }
        Input::FeedRelease(0, from + Vector2{0, pixels});
        Wait(0.8F);
        return ball.BallLaunched();
    };
    EXPECT_FALSE(drag(150, 450)) << "it only comes over the ball on its way";
    EXPECT_FALSE(drag(0, 130)) << "too short in a tall window";
    host.Resize(360, 480);
    Wait(0.1F);
    EXPECT_TRUE(drag(0, 130));
}

TEST_F(PlaysTest, APassThatEndsOnATeammateOrAtHisFeetIsForHim) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    enum class Aim { Feet, Chest, Number };
    struct Case {
        const char* play;
        Aim aim;
        float beside;  // so far to the right, in radii of his number's badge
        bool isPass;
    };
    for (const auto& [play, what, beside, isPass] : {Case{"jugadapase_1/1", Aim::Feet, 2.5F, true},
                                                     {"jugadapase_1/1", Aim::Chest, 0, true},
                                                     {"jugadapase_1/1", Aim::Number, 0, true},
                                                     {"jugadapase_0/1", Aim::Number, 0.8F, true},
                                                     {"jugadapase_0/1", Aim::Number, 1.2F, false},  // where the goal is
                                                     {"jugadaarea_3/9", Aim::Chest, 0, false}}) {
        const BallShooter& ball = Begin(play);
        const SceneObject& footballer = Footballer(play == "jugadaarea_3/9"sv ? "Atacante 2" : "Atacante 1").Object();
        constexpr float BadgeRadius = 1.35F;
        const Vector3 mate = footballer.Position(), side = Right * (beside * BadgeRadius);
        const Vector3 aim = what == Aim::Number  ? footballer.Descendant("Number")->ToWorld(side)
                            : what == Aim::Chest ? mate + Up * 6
                                                 : mate + side;
        const Vector2 from = Camera::Main()->ToScreen(ball.Position()).XY(), to = Camera::Main()->ToScreen(aim).XY();
        Input::FeedPress(0, from);
        for (int i = 1; i <= 15; ++i) {
            Input::FeedMove(0, Lerp(from, to, static_cast<float>(i) / 15));
            Runtime::Step(1.0 / 60);
        }
        Input::FeedRelease(0, to);
        Wait(0.1F);
        ASSERT_TRUE(ball.Swipe()->IsSwipeFinished());
        EXPECT_EQ(Distance(ball.Swipe()->ShootTarget(), mate) < 1, isPass)
            << play << " " << static_cast<int>(what) << " " << beside;
        if (!isPass) continue;
        while (!ball.BallLaunched()) Wait(0.1F);
        const Vector3 halfway = Lerp(ball.Position(), ball.Swipe()->ShootTarget(), 0.5F).Flat();
        EXPECT_LT(Distance(ball.GetClosestPointFromCurve(halfway).Flat(), halfway), 1) << "a bow that he hasn't drawn";
    }
}

TEST_F(PlaysTest, AFingerThatWasStillAtATacticShootsNothing) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    TouchSwipeLauncher& swipe = *Begin("jugadaarea_0/1").Swipe();
    const Vector2 ball = Camera::Main()->ToScreen(swipe.Object().Position()).XY();
    const auto pressAfter = [&](float seconds, bool isAsked = false) {
        swipe.InitSwipe();  // as the picture of a chance appears
        Wait(seconds);
        Clock::Hold(isAsked);
        Input::FeedPress(0, ball);
        Runtime::Step(0.02);
        const BallMouseState state = swipe.State();
        Input::FeedRelease(0, ball);
        Wait(0.1F);
        Clock::Hold(false);
        return state;
    };
    EXPECT_EQ(pressAfter(0.3F), BallMouseState::Cancelled);
    EXPECT_EQ(pressAfter(0.6F, true), BallMouseState::Cancelled) << "it answers the question over the pitch";
    EXPECT_EQ(pressAfter(0.6F), BallMouseState::Moved);
}

TEST_F(PlaysTest, ARefusedSwipeIsForgotten) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    InstantiateLasting("Assets/ArtRes/Prefabs/PopUps/PopUps");
    const BallShooter& ball = Begin("jugadatut/1");
    ball.Swipe()->UseMinTime = true;
    const Vector2 from = Camera::Main()->ToScreen(ball.Position()).XY();
    Input::FeedPress(0, from);
    Runtime::Step(1.0 / 60);
    Input::FeedMove(0, from + Vector2{0, 155});
    Runtime::Step(1.0 / 60);
    Input::FeedRelease(0, from + Vector2{0, 200});  // in the frame that finds it too fast
    Wait(0.5F);
    ASSERT_TRUE(OvPopUpMNG::Required().CurrentPopUp());
    fingers::Tap(*OvPopUpMNG::Required().CurrentPopUp()->Descendant("Button_Accept_Centered"));
    Wait(1);
    EXPECT_FALSE(OvPopUpMNG::Required().CurrentPopUp());
    EXPECT_FALSE(ball.BallLaunched());
    Kick(*JugadasMNG::Required().Ball(), {0, 3, -85});
    Wait(1);
    EXPECT_TRUE(ball.BallLaunched()) << "the next one counts";
}

TEST_F(PlaysTest, AFlickIsTimedUntilTheFingerLeaves) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    const BallShooter& ball = Begin("jugadatut/1");
    ball.Swipe()->UseMinTime = true;
    const Vector2 from = Camera::Main()->ToScreen(ball.Position()).XY();
    Input::FeedPress(0, from);
    Runtime::Step(0.05);
    Input::FeedMove(0, from + Vector2{0, 190});  // most of its way at once
    Wait(0.15F);
    Input::FeedRelease(0, from + Vector2{0, 200});
    Runtime::Step(0.05);
    EXPECT_TRUE(ball.Swipe()->IsSwipeFinished());
}

TEST_F(PlaysTest, OnlyAFingerThatComesDownDuringThePlayLooksAround) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    Input::FeedPress(0, {20, 400});  // he reads on in the commentary
    Wait(0.1F);
    const SceneObject& pivot = *Begin("jugadapase_0/2").Object().Parent()->Child("CameraPivot");
    EXPECT_EQ(pivot.LocalRotation().EulerAngles().y, 0);
    Input::FeedRelease(0, {20, 400});
    Input::FeedPress(0, {300, 400});
    Wait(0.1F);
    Input::FeedMove(0, {20, 400});
    Wait(1);
    EXPECT_GT(pivot.LocalRotation().EulerAngles().y, 15);
}

TEST_F(PlaysTest, NoFingerTurnsTheCameraInAPenalty) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    JugadasMNG& plays = JugadasMNG::Required();
    for (const bool byTactic : {false, true}) {
        plays.Run(byTactic ? plays.GenerarJugada("jugadapenalti/1")
                           : plays.GenerarJugada(1, MiniGameType::matchPenalti, 0, 0));
        Wait(0.6F);
        Input::FeedPress(0, {300, 400});
        Wait(0.1F);
        Input::FeedMove(0, {20, 400});
        Wait(1);
        Input::FeedRelease(0, {20, 400});
        for (const float post : {-15.4F, 15.4F}) EXPECT_TRUE(IsSeen({post, 10.8F, -84})) << byTactic << " " << post;
    }
}

TEST_F(PlaysTest, AFingerThatDragsACardUpKeepsTheGoalInThePicture) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    Begin("jugadatl_1/4");
    const Vector2 card{50, 75}, pitch{180, 325};  // the chance came before he had taken hold of it
    Input::FeedPress(0, card);
    for (int i = 1; i <= 20; ++i) {
        Input::FeedMove(0, Lerp(card, pitch, static_cast<float>(i) / 20));
        Wait(0.02F);
    }
    Wait(0.5F);
    for (const float post : {-15.4F, 15.4F}) EXPECT_TRUE(IsSeen({post, 10.8F, -84})) << post;
}

TEST_F(PlaysTest, TwoFingersZoomBetweenTheAnchors) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    Input::SetMultiTouch(false);  // as everywhere else in the game
    const SceneObject& launcher = *Begin("jugadaarea_0/1").Object().Parent();
    for (const auto& [step, anchor] : {std::pair{6.0F, "CameraZoomMax"}, {-6.0F, "CameraZoomMin"}}) {
        float apart = step > 0 ? 40 : 280;
        for (const int finger : {0, 1}) {
            Input::FeedPress(finger, {finger ? 300 + apart : 300 - apart, 600});
            Wait(0.02F);  // they hardly ever come or go in the same frame
        }
        for (int frame = 0; frame < 40; ++frame) {
            Wait(0.02F);
            apart += step;
            for (const int finger : {0, 1}) Input::FeedMove(finger, {finger ? 300 + apart : 300 - apart, 600});
        }
        for (const int finger : {1, 0}) {
            Input::FeedRelease(finger, {300, 600});
            Wait(0.1F);
        }
        EXPECT_LT(Distance(Camera::Main()->Object().Position(), launcher.Descendant(anchor)->Position()), 1) << anchor;
        EXPECT_EQ(launcher.Child("CameraPivot")->LocalRotation().EulerAngles().y, 0) << "it turned";
    }
    // A hand that touches the screen beside a swipe doesn't spoil it.
    Input::FeedPress(0, Camera::Main()->ToScreen(launcher.Position()).XY());
    Wait(0.1F);
    Input::FeedPress(1, {10, 10});
    Wait(0.1F);
    EXPECT_EQ(Input::Fingers().size(), 1U);
}

TEST_F(PlaysTest, EachZoomBeginsAsGentlyAsTheFirst) {
    const Host host({.width = 360, .height = 640, .window = false});
    Screen::SetDrawsFrames(false);
    const SceneObject& nearest = *Begin("jugadaarea_0/1").Object().Parent()->Descendant("CameraZoomMax");
    std::vector away{Distance(Camera::Main()->Object().Position(), nearest.Position())};
    for (int time = 0; time < 2; ++time) {
        for (const int finger : {0, 1}) {
            Input::FeedPress(finger, {finger ? 220.0F : 140.0F, 500});
            Wait(0.02F);
        }
        for (const int finger : {0, 1}) Input::FeedMove(finger, {finger ? 240.0F : 120.0F, 500});
        Wait(0.02F);
        for (const int finger : {0, 1}) Input::FeedRelease(finger, {finger ? 240.0F : 120.0F, 500});
        Wait(0.04F);
        away.push_back(Distance(Camera::Main()->Object().Position(), nearest.Position()));
    }
    EXPECT_NEAR(away[2] / away[1], away[1] / away[0], 0.01F);
}

TEST_F(PlaysTest, TheSliderGradesEachTapAnew) {
    using enum ShootSliderResult;
    const std::tuple<float, bool, ShootSliderResult> grades[] = {{0.03F, false, Perfect}, {-0.08F, true, Perfect},
                                                                 {-0.08F, false, Good},   {0.155F, false, Good},
                                                                 {0.525F, true, Average}, {-0.53F, false, Awful}};
    for (const auto& [precision, focus, grade] : grades)
        EXPECT_EQ(TeammateShootController::GradeOf(precision, focus), grade) << precision;

    Template::FromText(R"(<template><Page/><use template="Assets/ArtRes/Prefabs/Game/ShootSlider"/></template>)")
        ->Instantiate();
    auto& slider = TeammateShootController::Required();
    Surroundings::Alone() = {.technique = 0, .level = 20, .winProbability = 0, .hardMode = true};
    EXPECT_FLOAT_EQ(slider.CalculateShootDifficulty(), 0.5F);
    Surroundings::Alone() = {.level = 1};
    EXPECT_FLOAT_EQ(slider.CalculateShootDifficulty(), 2.5F);

    const auto part = [&slider](const char* name) { return slider.Object().Descendant(name); };
    const auto sweep = [&] {
        Wait(0.1F);
        slider.InitEvent(Footballer("Atacante 1"));
        Wait(0.1F);
    };
    Begin("jugadapase_0/1");
    for (const auto& [off, label] : {std::pair{400.0F, "Label_Awful"}, {0.0F, "Label_Perfect"}}) {
        sweep();
        EXPECT_EQ(part("Label_Awful")->LocalScale().x, 0);
        part("Point")->SetLocalPosition(part("Target_Area")->LocalPosition() + Right * off);
        slider.OnTeammateShootEvent();
        Wait(0.3F);
        EXPECT_EQ(part(label)->LocalScale().x, 1) << label;
        PorteroIANuevo& keeper = *JugadasMNG::Required().Portero();
        EXPECT_EQ(keeper.ForceGoalkeeperCatchFail, off == 0);
        EXPECT_EQ(keeper.Object().Descendant("LeftHand")->Require<Collider>().IsRunning(), off != 0);
        EXPECT_EQ(part("Particles_Star")->Get<ParticleSystem>()->IsSeen(), off == 0);
    }

    Wait(1.4F);
    EXPECT_TRUE(part("Labels")->IsActive()) << "the second grade stays as long as the first";

    // A tap that comes as early as the slider was meant for what he saw before. A quick one counts.
    Wait(0.7F);
    const auto tap = [] {
        fingers::Press({});
        fingers::Lift();
    };
    tap();
    slider.InitEvent(Footballer("Atacante 1"));
    slider.ShootResult = None;
    tap();
    for (int i = 0; i < 2; ++i) {
        Input::FeedPress(0, {});
        Input::FeedRelease(0, {});
    }
    Wait(0.6F, 7);
    EXPECT_EQ(slider.ShootResult, None) << "also when a slow machine hears of it late";
    tap();
    EXPECT_NE(slider.ShootResult, None);

    // He taps for what he sees, which a slow machine hears two long frames later.
    for (const int framesPerSecond : {60, 7}) {
        sweep();
        Wait(0.3F, framesPerSecond);
        part("Target_Area")->SetLocalPosition(part("Point")->LocalPosition());
        const float frame = 1 / static_cast<float>(framesPerSecond);
        Wait(frame, framesPerSecond);
        Input::FeedPress(0, {});
        Wait(frame, framesPerSecond);
        Input::FeedRelease(0, {});
        EXPECT_EQ(slider.ShootResult, Perfect) << framesPerSecond;
    }

    // It waits while the match stands still, and goes as soon as the keeper takes the ball off his feet.
    sweep();
    slider.ShootResult = None;
    Wait(0.3F);
    const float left = part("Timer")->LocalScale().x;
    Clock::Hold(true);
    Wait(6);
    Clock::Hold(false);
    Wait(0.1F);
    EXPECT_EQ(slider.ShootResult, None);
    EXPECT_LT(part("Timer")->LocalScale().x, left);
    EXPECT_TRUE(part("Point")->IsActive());
    JugadasMNG::Required().Ball()->SetBlockBallPosition(true);
    Wait(0.1F);
    EXPECT_FALSE(part("Point")->IsActive());

    // The lesson stops the point on the bar; a play that goes takes its slider along.
    slider.InitTutorialEvent(Footballer("Atacante 1"));
    Wait(2);
    EXPECT_EQ(part("Point")->LocalPosition().y, part("Base")->LocalPosition().y);
    JugadasMNG::Required().DestruirJugadores();
    EXPECT_FALSE(part("Point")->IsActive());
    EXPECT_EQ(slider.ShootResult, None);

    Begin("jugadapase_0/1");
    sweep();
    slider.OnTeammateShootEvent();
    EXPECT_TRUE(part("Labels")->IsActive());
    Scenes::FindTagged("GoalTrigger")->Get<GoalTrigger>()->OnFullyInsideCallback();
    EXPECT_FALSE(part("Labels")->IsActive()) << "no blame over a goal";
}

// The slider's slow motion begins within it. At full speed he would kick before the tap.
TEST_F(PlaysTest, AfterALongFrameAMateStillShootsAtTheGoal) {
    Template::FromText(R"(<template><Page/><use template="Assets/ArtRes/Prefabs/Game/ShootSlider"/></template>)")
        ->Instantiate();
    Surroundings::SetSliderTaught();
    Surroundings::Alone() = {.level = 1};
    const BallShooter& ball = Begin("jugadapase_0/1");
    NPCBaseController& mate = Footballer("Atacante 1");
    mate.Timers().After(0.01F, [&mate] { mate.ForceState(ActionType::ActionShoot); });
    Wait(0.25F, 4);
    for (int i = 0; i < 500 && ball.Kicker() != &mate; ++i) Wait(0.02F);
    EXPECT_LT(ball.CurveEnd().z, -80);
    EXPECT_EQ(Clock::Scale(), 1);
}

TEST_F(PlaysTest, TheSpareCamerasAndBoardFollowAShotUntilItIsReset) {
    const SceneObject* spares = Template::FromText(R"(<template name="Spares">
        <use template="Assets/ArtRes/Prefabs/Game/BallLauncher" name="Launcher" at="0 0.42 0">
        <set path="CameraPivot/Main Camera"><CameraFollowBall enabled="false"/></set></use>
        <object name="Smooth"><SmoothLookCamera target="Launcher/oBall"/></object>
        <object name="Replay" at="0 0 50"><CameraReplays target="Launcher/oBall"/></object>
        <object name="Board"><MeshRenderer mesh="Assets/ArtRes/Models/Stadium/stadium#Screens"/></object>
        <CambioCarteles board="Board" photos="Board" active="true"/></template>)")
                                    ->Instantiate();
    BallShooter& ball = *spares->Find<BallShooter>("Launcher/oBall");
    ball.ResetAllBall();
    Material& board = spares->Find<Renderer>("Board")->OwnMaterial();
    board.SetNumber("_Blend", 0);
    Wait(5);
    const SceneObject& smooth = *spares->Child("Smooth");
    EXPECT_LT(Distance(spares->Child("Replay")->Position(), ball.Position()), 2);
    EXPECT_EQ(board.GetNumber("_Blend"), 1);
    ball.LaunchBall(ball.Position(), {0, 0, -70}, nullptr, true);
    Wait(0.7F);
    EXPECT_LT(smooth.LocalPosition().y, 38);
    ball.EditorReset();
    EXPECT_TRUE(ball.CurvePositions().empty());
    ball.ResetAllBall();
    Wait(0.2F);
    EXPECT_FLOAT_EQ(smooth.LocalPosition().y, 40.1F);
}

TEST_F(PlaysTest, ANewerPlayTakesThePlaceOfOneThatLoads) {
    JugadasMNG& plays = JugadasMNG::Required();
    plays.Run(plays.GenerarJugada("jugadaarea_0/1"));
    plays.Run(plays.GenerarJugada("jugadaarea_0/2", true));
    for (int i = 0; i < 10; ++i) Runtime::Step(0.02);
    EXPECT_EQ(Scenes::FindAllTagged("Pelota").size(), 1u);
    EXPECT_NEAR(plays.Ball()->Position().x, 22, 0.01F);
    plays.Run(plays.GenerarJugada("jugadaarea_0/3"));
    plays.DestruirJugadores();
    for (int i = 0; i < 10; ++i) Runtime::Step(0.02);
    EXPECT_TRUE(Scenes::FindAllTagged("Pelota").empty());
}

}  // namespace
