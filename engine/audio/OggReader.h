#pragma once

#include <vorbis/vorbisfile.h>

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

// Decodes an Ogg Vorbis file in memory, piece by piece. The bytes must outlive it.
class OggReader {
public:
    explicit OggReader(std::string_view bytes);
    ~OggReader();
    OggReader(const OggReader&) = delete;
    OggReader& operator=(const OggReader&) = delete;

    bool IsOpen() const { return m_isOpen; }
    int Rate() const { return static_cast<int>(m_file.vi->rate); }
    int Channels() const { return m_file.vi->channels; }
    float Seconds() { return static_cast<float>(ov_time_total(&m_file, -1)); }

    void GoTo(double seconds);
    // The samples of the next so many seconds; fewer at the end, unless it goes on from the beginning there.
    std::vector<std::int16_t> Read(float seconds, bool loops = false);

private:
    std::string_view m_bytes;
    std::size_t m_at = 0;
    OggVorbis_File m_file{};
    bool m_isOpen = false;
};

}  // namespace engine
