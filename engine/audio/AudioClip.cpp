#include "engine/audio/AudioClip.h"

#include <map>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/OggReader.h"
#include "engine/core/Log.h"
#include "engine/storage/Content.h"

namespace engine {

namespace {

std::string PlainName(std::string_view address) {
    address.remove_prefix(address.rfind('/') + 1);  // npos + 1 is 0
    return std::string(address.substr(0, address.rfind('.')));
}

}  // namespace

std::shared_ptr<const AudioClip> AudioClip::Load(std::string_view address) {
    static std::map<std::string, std::weak_ptr<const AudioClip>, std::less<>> known;
    if (const auto found = known.find(address); found != known.end())
        if (auto clip = found->second.lock()) return clip;
    auto clip = FromFile(address, Content::Read(address, {".ogg"}));
    if (clip) known.insert_or_assign(std::string(address), clip);
    return clip;
}

std::shared_ptr<const AudioClip> AudioClip::FromFile(std::string_view address, std::optional<std::string> content) {
    if (!content) {
        LogError("There is no sound {}", address);
        return nullptr;
    }
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->m_file = std::move(*content);
    const OggReader reader(OggReader::IsOneStream(clip->m_file) ? clip->m_file : "");
    if (!reader.IsOpen()) {
        LogError("{} is no Ogg Opus file that can be played", address);
        return nullptr;
    }
    clip->m_name = PlainName(address);
    clip->m_rate = OggReader::Rate;
    clip->m_channels = reader.Channels();
    clip->m_seconds = reader.Seconds();
    return clip;
}

std::shared_ptr<const AudioClip> AudioClip::FromSamples(std::string name, std::vector<std::int16_t> samples, int rate,
                                                        int channels) {
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->m_name = std::move(name);
    clip->m_rate = rate;
    clip->m_channels = channels;
    clip->m_seconds = static_cast<float>(samples.size()) / static_cast<float>(rate * channels);
    clip->m_samples = std::move(samples);
    return clip;
}

AudioClip::~AudioClip() {
    if (m_buffer) AudioDevice::Get().ReleaseBuffer(*this);
}

}  // namespace engine
