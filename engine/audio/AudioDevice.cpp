#include "engine/audio/AudioDevice.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>

#include <algorithm>
#include <array>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {
constexpr int ChannelCount = 32;
// Longer clips go to the device in pieces. Enough of them wait there to outlast the longest frame of a loading screen.
constexpr float LongestWholeClip = 3, PieceSeconds = 0.125F;
constexpr int LeastPieces = 4, MostPieces = 48;
// Of the whole output. Music is mastered to the full and its source is turned down, which leaves it room for this.
// Effects have theirs in their files: no peak above -11 dB (content/art/sound).
constexpr float MasterGain = 2.24F;  // 7 dB
constexpr float SecondsBetweenTries = 5;

void* Connect(ALCdevice* device, const int* attributes = nullptr) {
    ALCcontext* context = device ? alcCreateContext(device, attributes) : nullptr;
    if (device && !context) alcCloseDevice(device);
    return context;
}

ALCdevice* DeviceOf(void* context) { return alcGetContextsDevice(static_cast<ALCcontext*>(context)); }

// Not once the server has ended, or the card was pulled out.
bool IsConnected(void* context) {
    int answer = 1;
    alcGetIntegerv(DeviceOf(context), ALC_CONNECTED, 1, &answer);
    return answer != 0;
}

int Ask(unsigned channel, int what) {
    int answer = 0;
    alGetSourcei(channel, what, &answer);
    return answer;
}

void DropPlayedPieces(unsigned channel) {
    for (int played = Ask(channel, AL_BUFFERS_PROCESSED); played > 0; --played) {
        unsigned piece = 0;
        alSourceUnqueueBuffers(channel, 1, &piece);
        alDeleteBuffers(1, &piece);
    }
}

[[maybe_unused]] const bool g_working =
    Runtime::AddWork(FramePoint::Late, [] { AudioDevice::Get().UpdateAll(Clock::RealFrameSeconds()); });
}  // namespace

AudioDevice& AudioDevice::Get() {
    static AudioDevice& device = *new AudioDevice;  // clips may be freed after all statics
    return device;
}

void AudioDevice::Open(std::chrono::seconds patience) {
    if (!m_opening.valid()) m_opening = std::async(std::launch::async, [] { return Connect(alcOpenDevice(nullptr)); });
    if (m_opening.wait_for(patience) != std::future_status::ready || Take(m_opening.get())) return;
    if (m_secondsToTry)
        m_secondsToTry = SecondsBetweenTries;
    else
        LogInfo("No sound card found: the game goes on silently");
}

void AudioDevice::Rest() {
    if (!m_context) return;
    Close();
    m_secondsToTry = 0;
}

void AudioDevice::FollowCard(float seconds) {
    if (m_context && !IsConnected(m_context)) {
        LogInfo("The sound card is gone: the game goes on silently until there is one");
        Rest();
    }
    const bool isDue = m_secondsToTry && (*m_secondsToTry -= seconds) <= 0;
    if (isDue || m_opening.valid()) Open(std::chrono::seconds(0));
}

bool AudioDevice::OpenSilently() {
    constexpr std::array format{
        ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, RenderRate, 0};
    return m_context || Take(Connect(alcLoopbackOpenDeviceSOFT(nullptr), format.data()));
}

std::vector<float> AudioDevice::Render(int frames) {
    std::vector<float> samples(static_cast<std::size_t>(frames) * 2);
    if (m_context) alcRenderSamplesSOFT(DeviceOf(m_context), samples.data(), frames);
    return samples;
}

bool AudioDevice::Take(void* context) {
    if (!context) return false;
    alcMakeContextCurrent(static_cast<ALCcontext*>(context));
    m_context = context;
    m_secondsToTry.reset();
    alListenerf(AL_GAIN, MasterGain);
    m_free.resize(ChannelCount);
    alGenSources(ChannelCount, m_free.data());
    return true;
}

void AudioDevice::Close() {
    m_secondsToTry.reset();
    if (!m_context) return;
    for (AudioSource* source : m_sources)
        for (const auto& voice : source->m_voices) Release(*voice);
    alDeleteSources(static_cast<int>(m_free.size()), m_free.data());
    m_free.clear();
    for (const AudioClip* clip : std::exchange(m_buffered, {})) {
        alDeleteBuffers(1, &clip->m_buffer);
        clip->m_buffer = 0;
    }
    alcMakeContextCurrent(nullptr);
    ALCdevice* device = DeviceOf(m_context);
    alcDestroyContext(static_cast<ALCcontext*>(std::exchange(m_context, nullptr)));
    alcCloseDevice(device);
}

void AudioDevice::Enlist(AudioSource* source) {
    if (std::ranges::find(m_sources, source) == m_sources.end()) m_sources.push_back(source);
}
void AudioDevice::Forget(AudioSource* source) { std::erase(m_sources, source); }

void AudioDevice::UpdateAll(float seconds) {
    FollowCard(seconds);
    for (std::size_t i = 0; i < m_sources.size();) {
        AudioSource* source = m_sources[i];
        source->Update(seconds);
        if (source->m_voices.empty())
            m_sources.erase(m_sources.begin() + static_cast<std::ptrdiff_t>(i));
        else
            ++i;
    }
}

unsigned AudioDevice::MakeBuffer(const AudioClip& clip, const std::vector<std::int16_t>& samples) {
    unsigned buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, clip.m_channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<int>(samples.size() * 2), clip.m_rate);
    return buffer;
}

void AudioDevice::Begin(AudioSource::Voice& voice) {
    const AudioClip& clip = *voice.clip;
    voice.channel = m_free.back();
    m_free.pop_back();
    if (!clip.m_file.empty() && clip.m_seconds > LongestWholeClip) {
        voice.stream = std::make_unique<OggReader>(clip.m_file);
        voice.stream->GoTo(voice.from);
        alSourcei(voice.channel, AL_LOOPING, false);
        return;
    }
    if (!clip.m_buffer) {
        clip.m_buffer =
            MakeBuffer(clip, clip.m_file.empty() ? clip.m_samples : OggReader(clip.m_file).Read(clip.m_seconds + 1));
        m_buffered.push_back(&clip);
    }
    alSourcei(voice.channel, AL_BUFFER, static_cast<int>(clip.m_buffer));
    alSourcei(voice.channel, AL_LOOPING, voice.loop);
    alSourcef(voice.channel, AL_SEC_OFFSET, static_cast<float>(voice.from));
}

// Two pieces more than were played, so that no frame has much to decode.
void AudioDevice::Feed(AudioSource::Voice& voice) {
    const bool hasRunDry = Ask(voice.channel, AL_SOURCE_STATE) == AL_STOPPED;
    const int wanted = std::clamp(Ask(voice.channel, AL_BUFFERS_QUEUED) + 2, LeastPieces, MostPieces);
    DropPlayedPieces(voice.channel);
    if (hasRunDry) alSourceRewind(voice.channel);
    for (int queued = Ask(voice.channel, AL_BUFFERS_QUEUED); queued < wanted; ++queued) {
        std::vector<std::int16_t> samples = voice.stream->Read(PieceSeconds, voice.loop);
        if (samples.empty()) return voice.stream.reset();
        const bool beginsInAWave = voice.loop || voice.from > 0 || hasRunDry;
        if (queued == 0 && beginsInAWave) {
            // Out of silence it would click: a hundredth of a second brings it up.
            const int rise =
                std::min(voice.clip->m_rate / 100 * voice.clip->m_channels, static_cast<int>(samples.size()));
            for (int i = 0; i < rise; ++i) samples[i] = static_cast<std::int16_t>(samples[i] * i / rise);
        }
        const unsigned piece = MakeBuffer(*voice.clip, samples);
        alSourceQueueBuffers(voice.channel, 1, &piece);
    }
}

void AudioDevice::Apply(AudioSource::Voice& voice, float pitch) {
    if (!m_context) voice.from = voice.position;  // a device that comes later joins in there
    if (!m_context || voice.delay > 0) return;
    if (!voice.channel) {
        if (m_free.empty()) return;
        Begin(voice);
    }
    if (voice.stream) Feed(voice);
    alSourcef(voice.channel, AL_GAIN, std::max(voice.gain, 0.0F));
    alSourcef(voice.channel, AL_PITCH, std::clamp(pitch, 0.01F, 8.0F));
    if (Ask(voice.channel, AL_SOURCE_STATE) == AL_INITIAL) alSourcePlay(voice.channel);
}

bool AudioDevice::HasFinished(const AudioSource::Voice& voice) const {
    if (!voice.channel) return m_free.empty();  // there is no device, or no room on it
    return !voice.stream && Ask(voice.channel, AL_SOURCE_STATE) == AL_STOPPED;
}

void AudioDevice::Release(AudioSource::Voice& voice) {
    if (!voice.channel) return;
    // A source that never started counts none of its pieces as played.
    if (Ask(voice.channel, AL_SOURCE_STATE) == AL_INITIAL) {
        alSourcef(voice.channel, AL_GAIN, 0);
        alSourcePlay(voice.channel);
    }
    alSourceStop(voice.channel);
    if (Ask(voice.channel, AL_SOURCE_TYPE) == AL_STREAMING) DropPlayedPieces(voice.channel);
    voice.stream.reset();
    alSourcei(voice.channel, AL_BUFFER, 0);
    alSourceRewind(voice.channel);
    m_free.push_back(std::exchange(voice.channel, 0));
}

void AudioDevice::ReleaseBuffer(const AudioClip& clip) {
    std::erase(m_buffered, &clip);
    alDeleteBuffers(1, &clip.m_buffer);
}

}  // namespace engine
