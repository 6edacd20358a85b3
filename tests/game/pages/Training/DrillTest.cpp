#include "game/pages/Training/Drill.h"

#include "engine/storage/Content.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/pages/Match/MatchOnPitch.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/pages/Training/ContainerPopUpTraining.h"
#include "game/pages/Training/Entrenamiento3D_LS.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "tests/game/CareerTest.h"

namespace kickvane {
namespace {

// The real training scene; the ball is told where it went.
class DrillTest : public CareerTest {
protected:
    DrillTest() { engine::Scenes::LoadNow(OvGameManager::TrainingScene); }
    static EntrenamientoMNG& Training() { return The<EntrenamientoMNG>(); }
    static void WaitForBall() {
        for (int i = 0; i < 60 && !The<JugadasMNG>().Ball(); ++i) CareerGame::Frames(1);
        ASSERT_TRUE(The<JugadasMNG>().Ball());
    }
    static void Start(int level) {
        The<Drill>().Run(The<Drill>().LanzarMiniJuegoLevel(MiniGameType::skillTiroLibre, level));
        WaitForBall();
    }
    static void Shoot(OvGameEvents end) {
        OvGameEventsMNG::Instance().InsertEvent(end);
        for (int i = 0; i < 600 && The<JugadasMNG>().Ball(); ++i) CareerGame::Frames(1);
        CareerGame::Frames(30);
    }
    static bool IsOver() { return The<Entrenamiento3D_LS>().FinishedTrainingPopup()->Object().IsActive(); }
};

TEST_F(DrillTest, EachMissCostsAStarAndThreeEndIt) {
    const int energy = Player().EnergyPieces(), drills = The<HabilidadesMNG>().getEntrenamientosMax();
    for (int misses = 0; misses <= 3; ++misses) {
        const int level = misses + 1, coins = Player().Coins();
        The<Entrenamiento3D_LS>().FinishedTrainingPopup()->Object().SetActive(false);
        Start(level);
        for (int miss = 0; miss < misses; ++miss) {
            ASSERT_FALSE(IsOver());
            Shoot(OvGameEvents::Fuera);
        }
        if (misses < 3) Shoot(OvGameEvents::Gol);
        EXPECT_TRUE(IsOver());
        EXPECT_EQ(Training().GetStars(2, level), 3 - misses);
        EXPECT_EQ(Player().Coins() > coins, misses == 0) << "only three stars are paid";
        EXPECT_EQ(Player().EnergyPieces(), energy - level);
        EXPECT_EQ(The<HabilidadesMNG>().getEntrenamientosMax(), drills - level);
    }
    The<Drill>().VideoReplayTraining();
    WaitForBall();
    EXPECT_FALSE(IsOver());
    Shoot(OvGameEvents::Gol);
    EXPECT_EQ(Training().GetStars(2, 4), 3);
    EXPECT_EQ(Player().EnergyPieces(), energy - 4);
    EXPECT_EQ(The<HabilidadesMNG>().getEntrenamientosMax(), drills - 4);
}

TEST_F(DrillTest, AMissCostsOneTryWhateverTheBallDoesNext) {
    Start(1);
    OvGameEventsMNG::Instance().InsertEvent(OvGameEvents::Fuera);
    for (int i = 0; i < 600 && The<Drill>().IntentosEntrenamiento == 3; ++i) CareerGame::Frames(1);
    OvGameEventsMNG::Instance().InsertEvent(OvGameEvents::TimeOut);
    CareerGame::Frames(60);
    EXPECT_EQ(The<Drill>().IntentosEntrenamiento, 2);
}

TEST_F(DrillTest, TheTrainerExplainsItUntilHeHasBeenHeardOut) {
    const auto explains = [this] {
        Restart();
        engine::Scenes::LoadNow(OvGameManager::TrainingScene);
        Start(1);
        CareerGame::Frames(2);
        return The<Entrenamiento3D_LS>().Child("UI Root/HelpTraining")->IsActive();
    };
    EXPECT_TRUE(explains());
    EXPECT_TRUE(explains()) << "he closed the game meanwhile";
    CareerGame::Frames(400);
    EXPECT_FALSE(explains());
}

TEST_F(DrillTest, ItsEndTellsWhatOpensTheNextOne) {
    const auto told = [](int level, int drill) {
        Player().SetLevel(level);
        auto& popUp = *The<Entrenamiento3D_LS>().FinishedTrainingPopup();
        popUp.SetTrainingResult({.level = drill, .stars = 3});
        const auto* label = popUp.Find<engine::Label>("Label_LevelUnlock");
        return label->Object().IsActiveSelf() ? label->Text() : "nothing";
    };
    const std::string opened = engine::Localized("K_Training_LevelUnlocked");
    EXPECT_EQ(told(1, 4), opened);
    EXPECT_TRUE(told(1, 5).contains('2')) << "behind the padlock until level 2";
    EXPECT_EQ(told(2, 5), opened);
    EXPECT_EQ(told(20, 50), "nothing");
    The<HabilidadesMNG>().setEntrenamientosMax(0);
    EXPECT_EQ(told(2, 5), engine::Localized("K_YouCantTrain")) << "it has to wait for the next match";

    auto& popUp = *The<Entrenamiento3D_LS>().FinishedTrainingPopup();
    const auto isUrgedOn = [&popUp](int stars, int before) {
        popUp.SetTrainingResult({.stars = stars, .starsBefore = before});
        return popUp.Child("Label_KeepTraining")->IsActiveSelf();
    };
    EXPECT_TRUE(isUrgedOn(2, 1));
    EXPECT_FALSE(isUrgedOn(3, 3) || isUrgedOn(0, 3)) << "three stars are all there are";
}

TEST_F(DrillTest, WhatASceneMayBindBuildsTheDrillAgainAndShowsItsTries) {
    Start(1);
    EXPECT_TRUE(The<Drill>().IsStarted());
    EXPECT_FALSE(The<Drill>().IsFinished() || MatchOnPitch::IsFinished());
    const engine::Ref<engine::SceneObject> first = The<JugadasMNG>().CurrentJugada();
    The<Drill>().OnPopUpRewardedRepeatButton();
    CareerGame::Frames(30);
    WaitForBall();
    EXPECT_FALSE(first);

    engine::SceneObject* balls = engine::SceneObject::Make("Intentos");
    for (const char* name : {"Sprite_BalonVida00", "Sprite_BalonVida01", "Sprite_BalonVida02"})
        engine::SceneObject::Make(name, balls)->Add<engine::Sprite>();
    The<Drill>().ResetSpriteIntentos();
    EXPECT_EQ(balls->Find<engine::Sprite>("Sprite_BalonVida00")->SpriteName(), "BalonOff");
    EXPECT_EQ(balls->Find<engine::Sprite>("Sprite_BalonVida01")->SpriteName(), "BalonOn");
}

}  // namespace
}  // namespace kickvane
