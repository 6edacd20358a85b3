#pragma once

#include <cstdint>
#include <fstream>
#include <string>

// Writes down what would be heard: a WAV file with nothing cut off at full level.
class Recorder {
public:
    explicit Recorder(const std::string& path);
    ~Recorder();
    // What sounded in a frame of the game.
    void Step(double seconds);

private:
    void WriteHeader();
    std::ofstream m_file;
    std::uint32_t m_frames = 0;
    double m_seconds = 0;
};
