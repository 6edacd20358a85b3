#pragma once

#include <list>
#include <memory>
#include <string_view>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays sounds in real time, whatever the time scale. Without a sound card everything goes on silently and takes as
// long.
class AudioSource : public Component {
public:
    // A clip given while another one sounds counts from the next Play.
    void SetClip(std::shared_ptr<const AudioClip> clip) { m_clip = std::move(clip); }
    void SetClip(std::string_view address) { m_clip = AudioClip::Load(address); }
    const std::shared_ptr<const AudioClip>& Clip() const { return m_clip; }

    // From the beginning or a later place, also when it sounds already.
    void Play(float delaySeconds = 0, float fromSeconds = 0);
    void Stop(float dyingSeconds = 0.1F);  // one-shots go on
    void StopOneShots(const std::shared_ptr<const AudioClip>& clip);
    bool IsPlaying() const;  // its own clip, also while the start is delayed
    float PlayedSeconds() const;
    // Sounds over everything else and leaves the source's own clip alone. Asked for again in the same frame it stays
    // one: many at once would only be louder.
    void PlayOneShot(const std::shared_ptr<const AudioClip>& clip, float volume = 1);
    void PlayOneShot(std::string_view address, float volume = 1) { PlayOneShot(AudioClip::Load(address), volume); }

    float Volume() const { return m_volume; }
    void SetVolume(float volume);  // ends a fade
    void SetPitch(float pitch) { m_pitch = pitch; }
    bool IsLooping() const { return m_loop; }
    void SetLooping(bool loop) { m_loop = loop; }
    void FadeTo(float volume, float seconds, bool stopAtEnd = false);

    void OnDisabled() override;
    ~AudioSource() override;

private:
    friend class AudioDevice;
    struct Voice;
    void Update(float seconds);
    static void End(Voice& voice);

    std::shared_ptr<const AudioClip> m_clip;
    std::list<std::shared_ptr<Voice>> m_voices;
    std::shared_ptr<Voice> m_own;
    float m_volume = 1, m_pitch = 1;
    float m_fadeTarget = 1, m_fadePerSecond = 0;
    bool m_fadeStops = false;
    bool m_loop = false;
};

}  // namespace engine
