#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

struct OggOpusFile;

namespace engine {

// Decodes an Ogg Opus file in memory, piece by piece. The bytes must outlive it. Opus has no tables of its own in each
// file, so that none can ask for more memory than it fills.
class OggReader {
public:
    static constexpr int Rate = 48'000;  // of every Opus file

    explicit OggReader(std::string_view bytes);
    // Whether the pages of one stream are all that there is. A reader would go through anything else for seconds.
    static bool IsOneStream(std::string_view bytes);

    bool IsOpen() const { return m_file != nullptr; }
    int Channels() const { return m_channels; }  // one or two
    float Seconds() const;

    void GoTo(double seconds);
    // The samples of the next so many seconds; fewer at the end, unless it goes on from the beginning there.
    std::vector<std::int16_t> Read(float seconds, bool loops = false);

private:
    struct Close {
        void operator()(OggOpusFile* file) const;
    };
    std::unique_ptr<OggOpusFile, Close> m_file;
    int m_channels = 0;
};

}  // namespace engine
