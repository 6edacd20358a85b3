#pragma once

#include <functional>
#include <vector>

namespace kickvane {

// Plays decide in physics steps only, so that they run the same at any frame rate. Their time counts these steps.
class PlayClock {
public:
    static double Now();  // seconds of game time: after days a float would jerk
};

// Delayed calls of one component of a play. It calls Step in every physics step.
class PlayTimers {
public:
    // A topic lets the call be cancelled.
    void After(float seconds, std::function<void()> call, int topic = 0);
    void Cancel(int topic);
    void Clear() { m_calls.clear(); }
    void Step();

private:
    struct Call {
        double due;
        int topic;
        std::function<void()> call;
    };
    std::vector<Call> m_calls;
};

}  // namespace kickvane
