#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioDevice.h"

namespace engine {

ENGINE_COMPONENT(AudioSource);

void AudioSource::OnDisabled() {
    for (const auto& voice : m_voices) voice->done = true;
    Update(0);
}

AudioSource::~AudioSource() {
    for (const auto& voice : m_voices) AudioDevice::Get().Release(*voice);
    AudioDevice::Get().Forget(this);
}

void AudioSource::Play(float delaySeconds, float fromSeconds) {
    Stop();
    if (!m_clip || !Object().IsActive()) return;
    m_own = std::make_shared<Voice>(Voice{.clip = m_clip, .delay = delaySeconds, .from = fromSeconds, .loop = m_loop});
    m_voices.push_back(m_own);
    AudioDevice::Get().Enlist(this);
}

void AudioSource::Stop(float dyingSeconds) {
    if (!m_own) return;
    m_own->tail = dyingSeconds;
    End(*m_own);
    m_own.reset();
}

void AudioSource::StopOneShots(const std::shared_ptr<const AudioClip>& clip) {
    for (const auto& voice : m_voices)
        if (voice != m_own && voice->clip == clip) End(*voice);
}

void AudioSource::End(Voice& voice) {
    voice.stopped = true;
    voice.done = !voice.channel;
}

bool AudioSource::IsPlaying() const { return m_own && !m_own->done; }
float AudioSource::PlayedSeconds() const { return m_own ? static_cast<float>(m_own->position) : 0; }

void AudioSource::PlayOneShot(const std::shared_ptr<const AudioClip>& clip, float volume) {
    if (!clip || !Object().IsActive()) return;
    const auto begins = [&](const auto& voice) {
        return voice != m_own && voice->clip == clip && voice->position == 0 && !voice->done;
    };
    if (std::ranges::any_of(m_voices, begins)) return;
    m_voices.push_back(std::make_shared<Voice>(Voice{.clip = clip, .volume = volume}));
    AudioDevice::Get().Enlist(this);
}

void AudioSource::SetVolume(float volume) {
    m_volume = volume;
    m_fadePerSecond = 0;
}

void AudioSource::FadeTo(float volume, float seconds, bool stopAtEnd) {
    m_fadeTarget = volume;
    m_fadeStops = stopAtEnd;
    m_fadePerSecond = std::max(std::abs(volume - m_volume), 1e-4F) / std::max(seconds, 1e-3F);
}

void AudioSource::Update(float seconds) {
    if (m_fadePerSecond > 0) {
        const float step = m_fadePerSecond * seconds;
        m_volume += std::clamp(m_fadeTarget - m_volume, -step, step);
        if (m_volume == m_fadeTarget) {
            m_fadePerSecond = 0;
            if (m_fadeStops) Stop();
        }
    }
    for (const auto& voice : m_voices) {
        if (!voice->stopped) {
            voice->gain = m_volume * voice->volume;
        } else if (voice->gain == 0) {
            voice->done = true;
        } else {
            const float left = std::max(voice->tail - seconds, 0.0F);
            voice->gain *= left / voice->tail;
            voice->tail = left;
        }
        if (!voice->done) {
            const float late = seconds - voice->delay;
            voice->delay = std::max(-late, 0.0F);
            if (late > 0) voice->position += static_cast<double>(late * m_pitch);
            if (voice->position >= static_cast<double>(voice->clip->Seconds())) {
                if (voice->loop)
                    voice->position = std::fmod(voice->position, std::max(voice->clip->Seconds(), 0.01F));
                else
                    voice->done = AudioDevice::Get().HasFinished(*voice);
            }
        }
        if (voice->done)
            AudioDevice::Get().Release(*voice);
        else
            AudioDevice::Get().Apply(*voice, m_pitch);
    }
    std::erase_if(m_voices, [](const auto& voice) { return voice->done; });
    if (m_own && m_own->done) m_own.reset();
}

}  // namespace engine
