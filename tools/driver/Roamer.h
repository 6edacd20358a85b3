#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Random.h"
#include "engine/ui/Button.h"

// Plays around: taps any button that can be touched, and swipes now and then. Its choices depend on nothing but its
// seed and on what the game shows.
class Roamer : public engine::Trackable {
public:
    Roamer(int seed, std::vector<std::string> avoidedButtons);

    struct Gesture {
        engine::Vector2 from, to;  // pixels
        int steps = 2;             // frames that it takes
        double pause = 0.1;        // seconds afterwards
    };
    Gesture Next();
    // After the gesture: throws std::runtime_error when the button that it tapped has not answered.
    void Check();
    // The buttons that it tapped last, to find out what went wrong.
    std::string LastTaps() const;

private:
    struct Choice {
        engine::Button* button;
        engine::Vector2 place;
    };
    std::vector<Choice> Choices() const;
    Gesture Swipe();
    Gesture Shoot();
    Gesture Tap(const Choice& choice);

    engine::RandomStream m_random;
    std::vector<std::string> m_avoided;
    engine::Ref<engine::Button> m_tapped;
    engine::Vector2 m_place;
    std::vector<std::string> m_paths;
    bool m_hasAnswered = false;
    int m_timesWithoutChoice = 0;
};
