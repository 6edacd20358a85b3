#include "engine/audio/AudioSource.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/OggReader.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "tests/support/ExpectedLog.h"

using namespace engine;

namespace {

std::shared_ptr<const AudioClip> Tone(float seconds, std::int16_t level = 0) {
    return AudioClip::FromSamples("tone", std::vector(static_cast<std::size_t>(seconds * 8000), level), 8000);
}

TEST(AudioSourceTest, SoundsTakeTheirTimeWithoutASoundCard) {
    Runtime::Reset();
    auto* source = SceneObject::Make("Radio")->Add<AudioSource>();
    const auto wait = [](double seconds) {
        for (double passed = 0; passed < seconds - 0.001; passed += 0.1) Runtime::Step(0.1);
    };
    source->SetClip(Tone(1));
    source->Play(0.5F);
    wait(1.2);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->PlayedSeconds(), 0.7F, 0.01F);
    source->PlayOneShot(Tone(3));
    source->SetClip(Tone(2));  // counts from the next play
    wait(0.5);
    EXPECT_FALSE(source->IsPlaying());

    source->SetLooping(true);
    source->SetPitch(2);
    source->Play();
    wait(3);
    EXPECT_TRUE(source->IsPlaying());
    source->FadeTo(0, 1, true);
    wait(0.5);
    EXPECT_NEAR(source->Volume(), 0.5F, 0.01F);
    wait(0.6);
    EXPECT_FALSE(source->IsPlaying());

    source->Play();
    source->Object().SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    Runtime::Reset();
}

TEST(AudioSourceTest, OneOfManySoundsCanBeEnded) {
    Runtime::Reset();
    ASSERT_TRUE(AudioDevice::Get().OpenSilently());
    auto* source = SceneObject::Make("Radio")->Add<AudioSource>();
    const auto heard = [] {
        Runtime::Step(0.1);
        return AudioDevice::Get().Render(AudioDevice::RenderRate / 10).back();
    };
    const auto clock = Tone(2, 3000);
    source->SetClip(Tone(2, 1000));
    source->Play();
    source->PlayOneShot(clock);
    source->PlayOneShot(Tone(2, 2000));
    heard();
    const float all = heard();
    EXPECT_GT(all, 0);
    source->StopOneShots(clock);
    heard();
    EXPECT_NEAR(heard(), all / 2, all / 100);
    Runtime::Reset();
    AudioDevice::Get().Close();
}

TEST(AudioSourceTest, ALaterDeviceJoinsIn) {
    Runtime::Reset();
    auto* source = SceneObject::Make("Radio")->Add<AudioSource>();
    const auto heard = [] {
        EXPECT_TRUE(AudioDevice::Get().OpenSilently());
        Runtime::Step(0.1);
        const float last = AudioDevice::Get().Render(AudioDevice::RenderRate / 10).back();
        AudioDevice::Get().Close();
        return last;
    };
    std::vector<std::int16_t> rising(16000, 1000);
    std::fill(rising.begin() + 8000, rising.end(), std::int16_t(3000));
    source->PlayOneShot(AudioClip::FromSamples("rising", rising, 8000));
    const float early = heard();
    EXPECT_GT(early, 0);
    Runtime::Step(1);
    EXPECT_NEAR(heard(), early * 3, early / 100);
    Runtime::Reset();
}

TEST(AudioSourceTest, AStoppedSoundDiesAwayWithoutAClick) {
    Runtime::Reset();
    ASSERT_TRUE(AudioDevice::Get().OpenSilently());
    auto* source = SceneObject::Make("Radio")->Add<AudioSource>();
    std::vector<float> heard;
    const auto hear = [&](int frames) {
        for (; frames > 0; --frames) {
            Runtime::Step(0.02);
            const std::vector<float> more = AudioDevice::Get().Render(AudioDevice::RenderRate / 50);
            heard.insert(heard.end(), more.begin(), more.end());
        }
    };
    source->SetClip(Tone(2, 10000));
    source->Play();
    hear(5);
    heard.erase(heard.begin(), heard.end() - 2);
    const float loud = heard.back();
    ASSERT_GT(loud, 0.1F);
    source->Stop();
    source->SetVolume(0.2F);  // is for what comes next
    source->SetClip(Tone(2, 0));
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    hear(10);
    for (std::size_t i = 2; i < heard.size(); ++i) ASSERT_NEAR(heard[i], heard[i - 2], loud / 100) << i;
    EXPECT_EQ(heard.back(), 0);
    Runtime::Reset();
    AudioDevice::Get().Close();
}

TEST(AudioSourceTest, MusicGoesOnInTheMiddleWithoutAClick) {
    Runtime::Reset();
    Content::MountFolder("content");
    ASSERT_TRUE(AudioDevice::Get().OpenSilently());
    auto* source = SceneObject::Make("Radio")->Add<AudioSource>();
    source->SetClip("Assets/ArtRes/Sounds/AmbienteCasino");
    source->SetLooping(true);
    for (const float from : {0.0F, 2.0F}) {
        source->Play(0, from);
        Runtime::Step(0.02);
        const std::vector<float> heard = AudioDevice::Get().Render(AudioDevice::RenderRate / 10);
        EXPECT_LT(std::abs(heard[0]), 0.001F) << from;
        EXPECT_GT(std::ranges::max(heard), 0.1F) << from;
        source->Stop();
        Runtime::Step(1);
        Runtime::Step(1);
        AudioDevice::Get().Render(AudioDevice::RenderRate / 10);  // newer devices let it die away
    }
    Runtime::Reset();
    AudioDevice::Get().Close();
    Content::UnmountAll();
}

TEST(AudioSourceTest, ManyAtOnceAreNoLouderThanOne) {
    Runtime::Reset();
    ASSERT_TRUE(AudioDevice::Get().OpenSilently());
    auto* source = SceneObject::Make("Radio")->Add<AudioSource>();
    const auto card = Tone(1, 1000);
    const auto heard = [&](int cards) {
        for (int i = 0; i < cards; ++i) source->PlayOneShot(card);
        float last = 0;
        for (int i = 0; i < 2; ++i) {
            Runtime::Step(0.1);
            last = AudioDevice::Get().Render(AudioDevice::RenderRate / 10).back();
        }
        return last;
    };
    const float one = heard(1);
    EXPECT_GT(one, 0);
    EXPECT_NEAR(heard(8), one * 2, one / 100);  // the first one still sounds
    Runtime::Reset();
    AudioDevice::Get().Close();
}

TEST(OggReaderTest, PiecesJoinUpAndALoopGoesOnWithTheFirstSample) {
    const std::string file = Files::Read("content/Assets/ArtRes/Sounds/HorseGallop.ogg").value_or("");
    const std::vector<std::int16_t> whole = OggReader(file).Read(60);
    ASSERT_GT(whole.size(), 44100U);
    std::vector<std::int16_t> twice = whole, heard;
    twice.insert(twice.end(), whole.begin(), whole.end());
    for (OggReader reader(file); heard.size() < twice.size();) {
        const std::vector<std::int16_t> piece = reader.Read(0.3F, true);
        ASSERT_FALSE(piece.empty());
        heard.insert(heard.end(), piece.begin(), piece.end());
    }
    heard.resize(twice.size());
    // The last bits are drawn, and a decoder that begins in the middle comes close at once.
    const auto areAlike = [](std::int16_t a, std::int16_t b) { return std::abs(a - b) < 200; };
    EXPECT_TRUE(std::ranges::equal(heard, twice, areAlike));
    OggReader later(file);
    later.GoTo(0.5);
    heard = later.Read(0.1F);
    EXPECT_FALSE(heard.empty());
    const std::size_t half = std::size_t(OggReader::Rate / 2 * later.Channels());
    EXPECT_TRUE(std::ranges::equal(heard, std::span(whole).subspan(half, heard.size()), areAlike));
    for (const std::string_view bytes :
         {std::string_view(), std::string_view("no sound"), std::string_view(file).substr(0, 60)})
        EXPECT_TRUE(OggReader(bytes).Read(1, true).empty());
}

}  // namespace
