#include <gtest/gtest.h>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/storage/Settings.h"
#include "game/system/Basics/RMath.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using Music = SoundMNG::BackGroundMusic;

class SoundTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
        engine::Content::MountFolder("content");
        sounds = engine::SceneObject::Make("SoundMNG")->Add<SoundMNG>();
    }
    void TearDown() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
    }
    static void Pass(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) engine::Runtime::Step(0.05);
    }
    TestFolder m_folder;
    SoundMNG* sounds = nullptr;
};

TEST_F(SoundTest, MusicChangesBehindAFade) {
    sounds->PlayBackgroundMusic(Music::MainMenu);
    Pass(1.1);  // the source starts at full volume
    EXPECT_EQ(sounds->CurrentMusic(), Music::MainMenu);
    EXPECT_TRUE(sounds->playerMenu->IsPlaying());
    EXPECT_FLOAT_EQ(sounds->playerMenu->Volume(), SoundMNG::MusicVolume);

    sounds->PlayBackgroundMusic(Music::Newspaper);
    Pass(0.15);
    EXPECT_EQ(sounds->CurrentMusic(), Music::MainMenu);
    EXPECT_TRUE(sounds->playerMenu->IsPlaying());
    Pass(0.3);
    EXPECT_EQ(sounds->CurrentMusic(), Music::Newspaper);
    EXPECT_EQ(sounds->playerMenu->Clip()->Name(), "NewspaperBG");
    EXPECT_TRUE(sounds->playerMenu->IsPlaying());

    // With music off a new track is chosen but silent, until it is switched on again.
    engine::Settings::SetText("SETTINGS_SOUNDS", "False");
    sounds->PlayBackgroundMusic(Music::Training);
    Pass(0.5);
    EXPECT_EQ(sounds->CurrentMusic(), Music::Training);
    EXPECT_FALSE(sounds->playerMenu->IsPlaying());
    engine::Settings::SetText("SETTINGS_SOUNDS", "True");
    sounds->PlayMusica();
    EXPECT_TRUE(sounds->playerMenu->IsPlaying());

    // Switched off and on again in a hurry, it stays.
    engine::Settings::SetText("SETTINGS_SOUNDS", "False");
    sounds->PlayMusica();
    Pass(0.1);
    engine::Settings::SetText("SETTINGS_SOUNDS", "True");
    sounds->PlayMusica();
    Pass(0.5);
    EXPECT_TRUE(sounds->playerMenu->IsPlaying());
    EXPECT_FLOAT_EQ(sounds->playerMenu->Volume(), SoundMNG::MusicVolume);
}

TEST_F(SoundTest, WhatWasInterruptedGoesOn) {
    sounds->PlayBackgroundMusic(Music::MainMenu);
    Pass(11);
    sounds->PlayBackgroundMusic(Music::Newspaper);
    Pass(5);
    EXPECT_LT(sounds->playerMenu->PlayedSeconds(), 5);
    sounds->PlayBackgroundMusic(Music::MainMenu);
    Pass(1);
    EXPECT_NEAR(sounds->playerMenu->PlayedSeconds(), 11, 0.5F);

    sounds->SoundCrowd1();
    Pass(5);
    sounds->SoundCrowd1();  // after a play
    EXPECT_NEAR(sounds->playerPartido->PlayedSeconds(), 5, 0.1F);

    sounds->StopCrowd();
    sounds->SoundAmbienteEntrenamiento();  // one drill after another
    Pass(20);
    sounds->StopCrowd();
    sounds->SoundAmbienteEntrenamiento();
    Pass(1);
    EXPECT_NEAR(sounds->playerPartido->PlayedSeconds(), 21, 0.2F);
}

TEST_F(SoundTest, TheFanfareIsHeardAfterTheMusicHasStopped) {
    sounds->PlayBackgroundMusic(Music::MainMenu);
    Pass(1.1);
    sounds->StopMusica();
    Pass(0.5);
    sounds->SoundWinCompetition();
    Pass(0.5);
    EXPECT_FLOAT_EQ(sounds->playerMenu->Volume(), SoundMNG::MusicVolume);
    EXPECT_FALSE(sounds->playerMenu->IsPlaying());

    // Nor does it fade with music that is about to change.
    sounds->PlayBackgroundMusic(Music::Newspaper);
    Pass(1.1);
    sounds->PlayBackgroundMusic(Music::MainMenu);
    sounds->SoundWinCompetition();
    EXPECT_EQ(sounds->CurrentMusic(), Music::MainMenu);
    EXPECT_FLOAT_EQ(sounds->playerMenu->Volume(), SoundMNG::MusicVolume);
}

TEST_F(SoundTest, EffectsFollowTheirSettingButLoopsStayLoops) {
    engine::Settings::SetText("SETTINGS_EFFECTS", "False");
    sounds->SoundCrowd1();
    EXPECT_FALSE(sounds->playerPartido->IsPlaying());
    EXPECT_TRUE(sounds->playerPartido->IsLooping());
    engine::Settings::SetText("SETTINGS_EFFECTS", "True");
    sounds->SoundCrowd1();
    EXPECT_TRUE(sounds->playerPartido->IsPlaying());
    engine::Settings::SetText("SETTINGS_SOUNDS", "False");
    sounds->SoundAmbienteEntrenamiento();
    EXPECT_EQ(sounds->playerPartido->Clip()->Name(), "AmbienteCampo");  // birds, but no band
    sounds->SoundCrowdInicio();
    EXPECT_FALSE(sounds->CheckIsPlayBebidas());
    EXPECT_EQ(sounds->playerPartido->Clip()->Name(), "CrowdAmbience");  // the stands, but no fanfare
    sounds->SoundHorseGallop();
    sounds->StopGallop();
    Pass(1.1);
    EXPECT_FALSE(sounds->CheckIsPlayBebidas());
    EXPECT_FLOAT_EQ(sounds->playerBebidas->Volume(), 1);
}

TEST(MathHelpersTest, RemapsAndMeasuresAngles) {
    EXPECT_TRUE(RMath::Similar(1, 1.5F, 0.5F));
    EXPECT_FALSE(RMath::Similar(1, 1.5001F, 0.5F));
    EXPECT_FLOAT_EQ(RMath::Remap(15, 0, 10, 0, 100), 150);
    EXPECT_FLOAT_EQ(RMath::Remap(2, 0, 10, 100, 0), 80);
    EXPECT_FLOAT_EQ(RMath::AngleSigned(engine::Right, engine::Forward), -90);
    EXPECT_FLOAT_EQ(RMath::AngleSigned(engine::Right, engine::Up), 90);
    EXPECT_FLOAT_EQ(RMath::AngleSigned(engine::Right, engine::Zero3), 0);
    EXPECT_FLOAT_EQ(RMath::SignedAngle(engine::Right, engine::Up, {0, 0, -1}), -90);
}

}  // namespace
}  // namespace kickvane
