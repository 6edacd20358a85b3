#pragma once

#include <array>
#include <string_view>

namespace engine {

// When a thing was last needed in each scene. The game goes back and forth between a few scenes, and each mostly shows
// what it showed before.
class Demand {
public:
    void Note();
    bool IsHere() const;      // the current scene needs it, or is likely to: it did so more than once
    bool IsAnywhere() const;  // on one of the last visits to some scene

    // From now on this is the current scene.
    static void Visit(std::string_view scene);
    static int Visits();  // to all scenes together

    static constexpr std::size_t MostScenes = 6;  // further ones count as the last

private:
    std::array<int, MostScenes> m_last{}, m_before{};  // visits; 0: none
};

}  // namespace engine
