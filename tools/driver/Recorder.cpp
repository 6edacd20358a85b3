/*
 * Writes the game's sound to a WAV file of 32-bit floating point stereo, in step with game time.
 * The constructor puts a header with empty sizes in front, each step renders and appends the
 * frames that have become due, and the destructor writes the header again with the final count.
 * The file's sizes are therefore right only after the recorder is gone.
 */
#include "tools/driver/Recorder.h"

#include <array>
#include <cstring>
#include <stdexcept>

#include "engine/audio/AudioDevice.h"

using engine::AudioDevice;

Recorder::Recorder(const std::string& path) : m_file(path, std::ios::binary) {
    if (!m_file) throw std::runtime_error("can't write " + path);
    WriteHeader();
}

Recorder::~Recorder() {
    m_file.seekp(0);
    WriteHeader();
}

void Recorder::WriteHeader() {
    constexpr std::uint32_t FrameBytes = 8, HeaderBytes = 36;
    const auto text = [](const char* four) {
        std::uint32_t value = 0;
        std::memcpy(&value, four, 4);
        return value;
    };
    // Eleven words make 44 bytes. The RIFF size leaves out the first 8 of them, hence 36. Two
    // 16-bit fields share one word, the first in the lower half, which relies on a little-endian
    // machine.
    const std::array<std::uint32_t, 11> header{text("RIFF"),
                                               HeaderBytes + m_frames * FrameBytes,
                                               text("WAVE"),
                                               text("fmt "),
                                               16,
                                               3 | 2 << 16,  // floating point, two channels
                                               AudioDevice::RenderRate,
                                               AudioDevice::RenderRate * FrameBytes,
                                               FrameBytes | 32 << 16,
                                               text("data"),
                                               m_frames * FrameBytes};
    m_file.write(reinterpret_cast<const char*>(header.data()), sizeof header);
}

void Recorder::Step(double seconds) {
    AudioDevice::Get().OpenSilently();  // every start of the game closes it
    m_seconds += seconds;
    // Taken from the total time, so that fractions aren't lost: at a rate of 44100, steps of 0.125
    // seconds give 5512 and 5513 frames in turn.
    const auto frames = static_cast<std::uint32_t>(m_seconds * AudioDevice::RenderRate) - m_frames;
    const std::vector<float> samples = AudioDevice::Get().Render(static_cast<int>(frames));
    m_file.write(reinterpret_cast<const char*>(samples.data()),
                 static_cast<std::streamsize>(samples.size() * sizeof(float)));
    m_frames += frames;
}
