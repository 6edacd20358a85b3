#include "engine/audio/AudioClip.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>
#include <map>

#include "engine/audio/AudioDevice.h"
#include "engine/core/Log.h"
#include "engine/storage/Content.h"

namespace engine {

namespace {

struct MemoryFile {
    std::shared_ptr<const std::string> bytes;
    std::size_t at = 0;
};

ov_callbacks MemoryCallbacks() {
    return {
        [](void* to, std::size_t size, std::size_t count, void* source) {
            auto& file = *static_cast<MemoryFile*>(source);
            const std::size_t wanted = std::min(size * count, file.bytes->size() - file.at);
            std::memcpy(to, file.bytes->data() + file.at, wanted);
            file.at += wanted;
            return size ? wanted / size : 0;
        },
        [](void* source, ogg_int64_t offset, int whence) {
            auto& file = *static_cast<MemoryFile*>(source);
            const auto size = static_cast<ogg_int64_t>(file.bytes->size());
            const ogg_int64_t from = whence == SEEK_SET   ? 0
                                     : whence == SEEK_END ? size
                                                          : static_cast<ogg_int64_t>(file.at);
            if (from + offset < 0 || from + offset > size) return -1;
            file.at = static_cast<std::size_t>(from + offset);
            return 0;
        },
        [](void*) { return 0; },
        [](void* source) { return static_cast<long>(static_cast<MemoryFile*>(source)->at); },
    };
}

std::vector<std::int16_t> Decode(std::shared_ptr<const std::string> bytes) {
    MemoryFile file{std::move(bytes)};
    OggVorbis_File stream;
    if (ov_open_callbacks(&file, &stream, nullptr, 0, MemoryCallbacks()) != 0) return {};
    std::vector<std::int16_t> samples(
        static_cast<std::size_t>(ov_pcm_total(&stream, -1) * ov_info(&stream, -1)->channels));
    std::size_t filled = 0;
    while (filled < samples.size()) {
        int section = 0;
        const long got =
            ov_read(&stream, reinterpret_cast<char*>(samples.data() + filled),
                    static_cast<int>(std::min<std::size_t>((samples.size() - filled) * 2, 1 << 16)), 0, 2, 1, &section);
        if (got == OV_HOLE) continue;
        if (got <= 0) break;
        filled += static_cast<std::size_t>(got) / 2;
    }
    samples.resize(filled);
    ov_clear(&stream);
    return samples;
}

std::string PlainName(std::string_view address) {
    address.remove_prefix(address.rfind('/') + 1);  // npos + 1 is 0
    return std::string(address.substr(0, address.rfind('.')));
}

}  // namespace

std::shared_ptr<const AudioClip> AudioClip::Load(std::string_view address) {
    static std::map<std::string, std::weak_ptr<const AudioClip>, std::less<>> known;
    if (const auto found = known.find(address); found != known.end())
        if (auto clip = found->second.lock()) return clip;

    std::optional<std::string> content = Content::Read(address, {".ogg"});
    if (!content) {
        LogError("There is no sound {}", address);
        return nullptr;
    }
    auto bytes = std::make_shared<const std::string>(std::move(*content));
    MemoryFile file{bytes};
    OggVorbis_File stream;
    if (ov_open_callbacks(&file, &stream, nullptr, 0, MemoryCallbacks()) != 0) {
        LogError("{} is no Ogg Vorbis file", address);
        return nullptr;
    }
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->m_name = PlainName(address);
    clip->m_rate = static_cast<int>(ov_info(&stream, -1)->rate);
    clip->m_channels = ov_info(&stream, -1)->channels;
    clip->m_seconds = static_cast<float>(ov_time_total(&stream, -1));
    ov_clear(&stream);

    constexpr float LongSeconds = 3;
    const auto policy = clip->m_seconds > LongSeconds ? std::launch::async : std::launch::deferred;
    clip->m_samples = std::async(policy, Decode, std::move(bytes)).share();
    known.insert_or_assign(std::string(address), clip);
    return clip;
}

std::shared_ptr<const AudioClip> AudioClip::FromSamples(std::string name, std::vector<std::int16_t> samples, int rate,
                                                        int channels) {
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->m_name = std::move(name);
    clip->m_rate = rate;
    clip->m_channels = channels;
    clip->m_seconds = static_cast<float>(samples.size()) / static_cast<float>(rate * channels);
    std::promise<std::vector<std::int16_t>> ready;
    ready.set_value(std::move(samples));
    clip->m_samples = ready.get_future().share();
    return clip;
}

AudioClip::~AudioClip() {
    if (m_buffer) AudioDevice::Get().ReleaseBuffer(m_buffer);
}

}  // namespace engine
