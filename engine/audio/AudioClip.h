#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A sound file in memory. Sources share it, and it goes when nobody holds it any more.
class AudioClip {
public:
    // None, after an error line, when the file is missing or is no Ogg Opus file. Long files are decoded while
    // they play, short ones when they are first played.
    static std::shared_ptr<const AudioClip> Load(std::string_view address);
    // From the bytes of such a file, on any thread.
    static std::shared_ptr<const AudioClip> FromFile(std::string_view address, std::optional<std::string> content);
    static std::shared_ptr<const AudioClip> FromSamples(std::string name, std::vector<std::int16_t> samples, int rate,
                                                        int channels = 1);

    const std::string& Name() const { return m_name; }  // the file's name without folder and ending
    float Seconds() const { return m_seconds; }
    ~AudioClip();

private:
    friend class AudioDevice;
    AudioClip() = default;
    std::string m_name;
    float m_seconds = 0;
    int m_rate = 44100, m_channels = 1;
    std::string m_file;
    std::vector<std::int16_t> m_samples;  // of one without a file
    mutable unsigned m_buffer = 0;        // the device's, made at the first play of a short one
};

}  // namespace engine
