#pragma once

#include <string>
#include <vector>

namespace engine {
class Host;
}

// Finds hitches: what the frames cost the game's own thread. Those behind the loading screen are counted apart, and so
// is the time in which the graphics driver compiles.
class Meter {
public:
    explicit Meter(int drawsEvery) : m_drawsEvery(drawsEvery) {}
    // One frame of the host, as Host::Step. One that takes too long is told, with the log's lines that came in it.
    bool Step(engine::Host& host);
    void Note(const std::string& line) { m_lines.push_back(line); }
    // A line "NAMEFigure value" for each.
    void Print(const std::string& name) const;

private:
    int m_drawsEvery, m_steps = 0;
    std::vector<std::string> m_lines;
    double m_longestMs = 0, m_longestLoadingMs = 0, m_longestCompilingMs = 0, m_allMs = 0, m_mostMegabytes = 0;
    long m_frames = 0, m_mostFlushes = 0, m_flushes = 0, m_drawCalls = 0;
};
