#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/career/Training/ResultTypes.h"
#include "tools/plays/Swiper.h"

// One try of one play, from the whistle to its result.
class PlayRunner {
public:
    struct Outcome {
        kickvane::ResultTypes result = kickvane::ResultTypes::None;
        bool goal = false;
        bool blocked = false;  // a defender had the ball before the keeper
        float seconds = 0;     // of game time, from the swipe to the result
        std::string events;
    };
    explicit PlayRunner(float frameSeconds = 1.0F / 60) : m_frameSeconds(frameSeconds) {}
    static constexpr float BannerSeconds = 1.5F;  // for which the play is still seen after its result
    std::optional<engine::Vector3> aim;           // where he shoots, instead of where he would like to
    bool exact = false;                           // and hits it
    std::optional<float> tap;   // how far off he stops a teammate's slider, instead of as well as he can
    bool endsWithGoal = false;  // without waiting for the celebration
    float looksOn = 0;          // seconds after the result
    // Called after every frame with the seconds since the swipe, less than 0 before it.
    std::function<void(float)> afterFrame;

    // "jugadaarea_0/1", as a match asks for it.
    void Begin(const std::string& name, unsigned seed);
    Outcome Play(Skill skill, unsigned seed);

private:
    void Step();
    float m_frameSeconds;
};
