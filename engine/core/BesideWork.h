#pragma once

namespace engine {

// What goes on beside the game: other threads, servers. Where the game's clock runs quicker than real time, the host
// lets it wait for them, or an answer that takes a moment would seem to take minutes.
class BesideWork {
public:
    static void Begin();
    static void End();
    // Returns as soon as nothing is under way.
    static void WaitUpTo(double seconds);
};

}  // namespace engine
