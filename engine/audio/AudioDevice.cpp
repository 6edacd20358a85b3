#include "engine/audio/AudioDevice.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>

#include <algorithm>
#include <chrono>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {
constexpr int ChannelCount = 32;
[[maybe_unused]] const bool g_working =
    Runtime::AddWork(FramePoint::Late, [] { AudioDevice::Get().UpdateAll(Clock::RealFrameSeconds()); });
}  // namespace

AudioDevice& AudioDevice::Get() {
    static AudioDevice& device = *new AudioDevice;  // clips may be freed after all statics
    return device;
}

bool AudioDevice::Open() {
    if (m_device) return true;
    ALCdevice* device = alcOpenDevice(nullptr);
    ALCcontext* context = device ? alcCreateContext(device, nullptr) : nullptr;
    if (!context || !alcMakeContextCurrent(context)) {
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
        LogInfo("No sound card found: the game goes on silently");
        return false;
    }
    m_device = device;
    m_context = context;
    m_free.resize(ChannelCount);
    alGenSources(ChannelCount, m_free.data());
    return true;
}

void AudioDevice::Close() {
    if (!m_device) return;
    for (AudioSource* source : m_sources)
        for (const auto& voice : source->m_voices) Release(*voice);
    alDeleteSources(static_cast<int>(m_free.size()), m_free.data());
    m_free.clear();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(static_cast<ALCcontext*>(m_context));
    alcCloseDevice(static_cast<ALCdevice*>(m_device));
    m_device = m_context = nullptr;
}

void AudioDevice::Enlist(AudioSource* source) {
    if (std::ranges::find(m_sources, source) == m_sources.end()) m_sources.push_back(source);
}
void AudioDevice::Forget(AudioSource* source) { std::erase(m_sources, source); }

void AudioDevice::UpdateAll(float seconds) {
    for (std::size_t i = 0; i < m_sources.size();) {
        AudioSource* source = m_sources[i];
        source->Update(paused ? 0 : seconds);
        if (source->m_voices.empty())
            m_sources.erase(m_sources.begin() + static_cast<std::ptrdiff_t>(i));
        else
            ++i;
    }
}

bool AudioDevice::Prepare(const AudioClip& clip) {
    if (clip.m_buffer) return true;
    if (clip.m_samples.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) return false;
    const auto& samples = clip.m_samples.get();
    alGenBuffers(1, &clip.m_buffer);
    alBufferData(clip.m_buffer, clip.m_channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<int>(samples.size() * 2), clip.m_rate);
    clip.m_samples = {};
    return true;
}

void AudioDevice::Apply(AudioSource::Voice& voice, float gain, float pitch, bool standing) {
    if (!m_device || voice.delay > 0) return;
    if (!voice.channel) {
        if (standing || m_free.empty() || !Prepare(*voice.clip)) return;
        voice.channel = m_free.back();
        m_free.pop_back();
        alSourcei(voice.channel, AL_BUFFER, static_cast<int>(voice.clip->m_buffer));
        alSourcei(voice.channel, AL_LOOPING, voice.loop);
    }
    alSourcef(voice.channel, AL_GAIN, std::max(gain * volume, 0.0F));
    alSourcef(voice.channel, AL_PITCH, std::clamp(pitch, 0.01F, 8.0F));
    int state = 0;
    alGetSourcei(voice.channel, AL_SOURCE_STATE, &state);
    if (standing && state == AL_PLAYING) alSourcePause(voice.channel);
    if (!standing && (state == AL_PAUSED || state == AL_INITIAL)) alSourcePlay(voice.channel);
}

bool AudioDevice::HasFinished(const AudioSource::Voice& voice) const {
    if (!voice.channel) return m_free.empty();  // there is no device, or no room on it
    int state = 0;
    alGetSourcei(voice.channel, AL_SOURCE_STATE, &state);
    return state == AL_STOPPED;
}

void AudioDevice::Pause(bool pause) {
    paused = pause;
    if (m_device) (pause ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(static_cast<ALCdevice*>(m_device));
}

void AudioDevice::Release(AudioSource::Voice& voice) {
    if (!voice.channel) return;
    alSourceStop(voice.channel);
    alSourcei(voice.channel, AL_BUFFER, 0);
    alSourceRewind(voice.channel);
    m_free.push_back(std::exchange(voice.channel, 0));
}

void AudioDevice::ReleaseBuffer(unsigned buffer) {
    if (m_device) alDeleteBuffers(1, &buffer);
}

}  // namespace engine
