#include "engine/audio/OggReader.h"

#include <ogg/ogg.h>
#include <opusfile.h>

#include <algorithm>
#include <utility>

namespace engine {

void OggReader::Close::operator()(OggOpusFile* file) const { op_free(file); }

OggReader::OggReader(std::string_view bytes)
    : m_file(op_open_memory(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), nullptr)) {
    // Several files may stand behind each other in one, each with its own channels.
    if (m_file) m_channels = op_channel_count(m_file.get(), 0);
    if (m_channels > 2 || (m_file && op_link_count(m_file.get()) != 1)) m_file.reset();
}

bool OggReader::IsOneStream(std::string_view bytes) {
    ogg_sync_state state;
    ogg_sync_init(&state);
    const long size = std::ssize(bytes);
    std::ranges::copy(bytes, ogg_sync_buffer(&state, size));
    ogg_sync_wrote(&state, size);
    ogg_page page;
    long known = 0;
    for (long next = 0; (next = ogg_sync_pageseek(&state, &page)) > 0; known += next)
        if (known > 0 && ogg_page_bos(&page)) break;
    ogg_sync_clear(&state);
    return known == size;
}

float OggReader::Seconds() const { return static_cast<float>(op_pcm_total(m_file.get(), -1)) / Rate; }

void OggReader::GoTo(double seconds) {
    if (m_file) op_pcm_seek(m_file.get(), static_cast<ogg_int64_t>(seconds * Rate));
}

std::vector<std::int16_t> OggReader::Read(float seconds, bool loops) {
    if (!m_file) return {};
    const auto channels = static_cast<std::size_t>(m_channels);
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * Rate) * channels);
    std::size_t filled = 0;
    for (bool isRewound = false; filled < samples.size();) {
        const int got =
            op_read(m_file.get(), samples.data() + filled, static_cast<int>(samples.size() - filled), nullptr);
        if (got == OP_HOLE) continue;
        if (got < 0 || (got == 0 && !loops)) break;
        filled += static_cast<std::size_t>(got) * channels;
        if (got > 0) continue;
        if (std::exchange(isRewound, true) || op_pcm_seek(m_file.get(), 0) != 0) {
            m_file.reset();  // it holds far less than it says: each time it would cost much to go through
            break;
        }
    }
    samples.resize(filled);
    return samples;
}

}  // namespace engine
