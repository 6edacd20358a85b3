#include "engine/audio/OggReader.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace engine {

OggReader::OggReader(std::string_view bytes) : m_bytes(bytes) {
    const ov_callbacks callbacks{
        [](void* to, std::size_t size, std::size_t count, void* source) {
            auto& reader = *static_cast<OggReader*>(source);
            const std::size_t wanted = std::min(size * count, reader.m_bytes.size() - reader.m_at);
            std::memcpy(to, reader.m_bytes.data() + reader.m_at, wanted);
            reader.m_at += wanted;
            return size ? wanted / size : 0;
        },
        [](void* source, ogg_int64_t offset, int whence) {
            auto& reader = *static_cast<OggReader*>(source);
            const auto size = static_cast<ogg_int64_t>(reader.m_bytes.size());
            const ogg_int64_t from = whence == SEEK_SET   ? 0
                                     : whence == SEEK_END ? size
                                                          : static_cast<ogg_int64_t>(reader.m_at);
            if (from + offset < 0 || from + offset > size) return -1;
            reader.m_at = static_cast<std::size_t>(from + offset);
            return 0;
        },
        [](void*) { return 0; },
        [](void* source) { return static_cast<long>(static_cast<OggReader*>(source)->m_at); },
    };
    m_isOpen = ov_open_callbacks(this, &m_file, nullptr, 0, callbacks) == 0;
}

OggReader::~OggReader() {
    if (m_isOpen) ov_clear(&m_file);
}

void OggReader::GoTo(double seconds) {
    if (m_isOpen) ov_time_seek(&m_file, seconds);
}

std::vector<std::int16_t> OggReader::Read(float seconds, bool loops) {
    if (!m_isOpen) return {};
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * float(Rate())) * std::size_t(Channels()));
    std::size_t filled = 0;
    for (bool isRewound = false; filled < samples.size();) {
        int section = 0;
        const long got = ov_read(&m_file, reinterpret_cast<char*>(samples.data() + filled),
                                 static_cast<int>((samples.size() - filled) * 2), 0, 2, 1, &section);
        if (got == OV_HOLE) continue;
        if (got > 0) {
            filled += static_cast<std::size_t>(got) / 2;
            isRewound = false;
        } else if (got < 0 || !loops || std::exchange(isRewound, true) || ov_raw_seek(&m_file, 0) != 0) {
            break;
        }
    }
    samples.resize(filled);
    return samples;
}

}  // namespace engine
