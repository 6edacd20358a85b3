#include "game/pitch/Basics/OvGameEventsMNG.h"

#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/scene/Runtime.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Basics/Surroundings.h"

using namespace kickvane;
using enum OvGameEvents;

namespace {

class ArbiterTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Runtime::Reset();
        arbiter.OnResultCallback.Add([this](int kind) { told.push_back(static_cast<OvGameEvents>(kind)); });
    }
    void TearDown() override { engine::Runtime::Reset(); }
    void Wait(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) engine::Runtime::Step(0.05);
    }

    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    std::vector<OvGameEvents> told;
};

TEST_F(ArbiterTest, TheStrongestEventDecidesAMatchPlay) {
    constexpr OvGameEvents ToShooter = Init;  // here: a pass to a teammate within range, whose shot decides
    struct Case {
        std::vector<OvGameEvents> events;
        ResultTypes result;
    };
    const std::vector<Case> cases{
        {{Gol}, ResultTypes::Gol},
        {{Pase, Gol}, ResultTypes::Asistencia},
        {{Pase}, ResultTypes::Pase},
        {{Poste, Fuera}, ResultTypes::Fuera},
        {{Poste, Enemigo}, ResultTypes::Fuera},  // he took it from nobody
        {{Poste, TimeOut}, ResultTypes::Fuera},
        {{Pase, Fuera}, ResultTypes::PaseFuera},
        {{Pase, Enemigo}, ResultTypes::Pase},
        {{Enemigo}, ResultTypes::Enemigo},
        {{ToShooter, Enemigo}, ResultTypes::PaseEnemigo},
        {{ToShooter, PorteroDespeje, Fuera}, ResultTypes::PasePortero},  // tipped round the post
        {{PorteroDespeje, ToShooter, Fuera}, ResultTypes::PaseFuera},    // the second shot
        {{ToShooter, PorteroDespeje, TimeOut}, ResultTypes::PasePortero},
        {{ToShooter, Poste, Gol}, ResultTypes::Asistencia},
        {{Pase, PorteroParada}, ResultTypes::PasePortero},
        {{Pase, PorteroDespeje}, ResultTypes::Pase},
        {{PorteroDespeje, PorteroParada}, ResultTypes::Portero},
        {{PorteroDespeje, Enemigo}, ResultTypes::Portero},
        {{Enemigo, PorteroDespeje, PorteroParada}, ResultTypes::Enemigo},  // the keeper only gathers it
        {{ToShooter, Poste, PorteroParada}, ResultTypes::PaseFuera},
        {{Enemigo, ToShooter, TimeOut}, ResultTypes::PaseEnemigo},
        {{PorteroDespeje, Pase}, ResultTypes::Pase},  // whoever gets the ball
        {{Pase, OutSide}, ResultTypes::FueraJuego},
        {{TimeOut}, ResultTypes::Retry},
        {{Fuera, Gol}, ResultTypes::Fuera},  // whatever comes after the ball went out
    };
    for (const Case& one : cases) {
        told.clear();
        arbiter.ClearQueue();
        for (const OvGameEvents kind : one.events) {
            auto event = std::make_shared<OvGameEvent>(kind == ToShooter ? Pase : kind);
            if (kind == ToShooter) event->priority = 4;
            arbiter.InsertEvent(std::move(event));
        }
        Wait(8);
        EXPECT_EQ(told.size(), 1u);
        EXPECT_EQ(arbiter.Result(), one.result) << static_cast<int>(one.events.back());
    }
}

TEST_F(ArbiterTest, ABallThatRollsInCountsUnlessItWasDead) {
    struct Case {
        std::vector<OvGameEvents> before;
        double seconds;  // from the last of them to the goal
        std::vector<OvGameEvents> told;
        ResultTypes result;
    };
    const std::vector<Case> cases{
        {{Enemigo}, 1, {Gol}, ResultTypes::Gol},
        {{Enemigo}, 1.55, {Gol}, ResultTypes::Gol},  // in the frame in which the ball would have been lost
        {{Enemigo}, 2, {Enemigo, Gol}, ResultTypes::Gol},
        {{Pase, Enemigo}, 6, {Pase, Gol}, ResultTypes::Asistencia},
        {{PorteroParada}, 1.5, {PorteroParada, Gol}, ResultTypes::Gol},
        {{PorteroDespeje, Poste}, 3, {Gol}, ResultTypes::Gol},
        {{Fuera}, 0.3, {Fuera}, ResultTypes::Fuera},
        {{Fuera}, 3, {Fuera}, ResultTypes::Fuera},
        {{Pase, OutSide}, 1, {OutSide}, ResultTypes::FueraJuego},
        {{Pase, OutSide}, 4, {OutSide}, ResultTypes::FueraJuego},
        {{TimeOut}, 1, {TimeOut}, ResultTypes::Retry},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(static_cast<int>(one.before.back()));
        told.clear();
        arbiter.ClearQueue();
        for (const OvGameEvents kind : one.before) arbiter.InsertEvent(kind);
        Wait(one.seconds);
        arbiter.InsertEvent(Gol);
        const bool counts = one.told.back() == Gol;
        EXPECT_EQ(arbiter.IsQueued(Gol), counts) << "nobody celebrates a goal that doesn't count";
        arbiter.InsertEvent(OutSide);  // whatever follows a goal
        Wait(8);
        EXPECT_EQ(told, one.told);
        EXPECT_EQ(arbiter.Result(), one.result);
    }
}

TEST_F(ArbiterTest, WaitsUntilTheUserHasSeenIt) {
    arbiter.InsertEvent(Gol);
    Wait(4.8);
    EXPECT_TRUE(told.empty());
    engine::Clock::Hold(true);
    Wait(3);
    EXPECT_TRUE(told.empty());
    engine::Clock::Hold(false);
    Wait(0.4);
    EXPECT_EQ(told, std::vector{Gol});

    told.clear();
    arbiter.ClearQueue();
    arbiter.InsertEvent(Gol);
    Wait(1);
    arbiter.InsertEvent(Terminate);  // a tap ends the celebration
    Wait(0.2);
    EXPECT_EQ(told, std::vector{Terminate});
    EXPECT_EQ(arbiter.Result(), ResultTypes::Gol);

    told.clear();
    arbiter.ClearQueue();
    arbiter.InsertEvent(Pase);
    arbiter.InsertEvent(PorteroDespeje);  // the rebound is live
    Wait(6.8);
    EXPECT_TRUE(told.empty());
    Wait(0.5);
    EXPECT_EQ(told, std::vector{Pase});

    told.clear();
    arbiter.ClearQueue();
    arbiter.InsertEvent(Gol);
    Wait(1);
    arbiter.ClearQueue();
    Wait(6);
    EXPECT_TRUE(told.empty());
}

TEST_F(ArbiterTest, DrillsAskForTheirTargets) {
    Surroundings::Alone().match = false;
    Surroundings::Alone().training = true;
    struct Play : RunningPlay {
        using RunningPlay::m_kind;
    };
    Play& play = *engine::SceneObject::Make("Play")->Add<Play>();
    struct Case {
        MiniGameType drill;
        std::vector<OvGameEvents> events;
        ResultTypes result;
    };
    using enum MiniGameType;
    const std::vector<Case> cases{
        {skillPotencia, {Diana, Gol}, ResultTypes::TrainingSucces},
        {skillPotencia, {Diana}, ResultTypes::Retry},
        {skillPotencia, {Gol}, ResultTypes::Retry},
        {skillTecnica, {Ring, Diana, Gol}, ResultTypes::TrainingSucces},
        {skillTecnica, {Diana, Gol}, ResultTypes::Retry},
        {skillTiroLibre, {Gol}, ResultTypes::TrainingSucces},
        {skillTiroLibre, {Fuera}, ResultTypes::Retry},
        {skillVision, {Diana}, ResultTypes::TrainingSucces},
        {skillVision, {Fuera}, ResultTypes::Retry},
    };
    for (const Case& one : cases) {
        play.m_kind = one.drill;
        for (const OvGameEvents kind : one.events) arbiter.InsertEvent(kind);
        Wait(3);
        EXPECT_EQ(arbiter.Result(), one.result) << static_cast<int>(one.drill);
    }
}

}  // namespace
