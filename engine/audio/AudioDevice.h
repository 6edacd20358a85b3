#pragma once

#include <chrono>
#include <future>
#include <memory>
#include <optional>
#include <vector>

#include "engine/audio/AudioSource.h"
#include "engine/audio/OggReader.h"

namespace engine {

// A sound on its way. Its position follows the game's own clock. The device plays it whole, from its first sample to
// its last, however long the frames around it are.
struct AudioSource::Voice {
    std::shared_ptr<const AudioClip> clip;
    float volume = 1;
    float delay = 0;
    double from = 0;  // where it begins
    double position = from;
    bool loop = false;
    unsigned channel = 0;  // the device's source
    float gain = 0;        // as last heard
    bool stopped = false;  // it dies away: cut off, a loud one would click
    float tail = 0.1F;     // how long that takes yet
    bool done = false;
    std::unique_ptr<OggReader> stream;  // of a long clip, until its end is with the device
};

class AudioDevice {
public:
    static AudioDevice& Get();
    void Open(std::chrono::seconds patience = std::chrono::seconds(1));
    // Without a sound card: what would be heard is asked for, in step with the game's clock.
    bool OpenSilently();
    std::vector<float> Render(int frames);  // left and right in turn
    static constexpr int RenderRate = 44100;

    void Close();
    void Rest();  // gives the card back until the next frame
    void UpdateAll(float seconds);
    void Enlist(AudioSource* source);
    void Forget(AudioSource* source);
    // Makes the device's source sound as the voice says.
    void Apply(AudioSource::Voice& voice, float pitch);
    bool HasFinished(const AudioSource::Voice& voice) const;
    void Release(AudioSource::Voice& voice);
    void ReleaseBuffer(const AudioClip& clip);

private:
    void FollowCard(float seconds);  // one that comes and goes
    bool Take(void* context);
    static unsigned MakeBuffer(const AudioClip& clip, const std::vector<std::int16_t>& samples);
    void Begin(AudioSource::Voice& voice);
    static void Feed(AudioSource::Voice& voice);
    std::future<void*> m_opening;  // until it is taken
    void* m_context = nullptr;
    std::optional<float> m_secondsToTry;  // while a card that was there is missed
    std::vector<AudioSource*> m_sources;
    std::vector<unsigned> m_free;
    std::vector<const AudioClip*> m_buffered;
};

}  // namespace engine
