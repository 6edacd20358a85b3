#pragma once

#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Random.h"

// Plays like people do: a good one picks a corner and a free way, a bad one hardly looks.
// A newcomer follows the hint of the first match across the screen, roughly.
enum class Skill { Good, Fair, Bad, Newcomer };

class Swiper {
public:
    Swiper(Skill skill, unsigned seed) : m_skill(skill), m_random(seed) {}
    // Where he aims instead of where he would like to.
    std::optional<engine::Vector3> aim;
    bool exact = false;  // the finger ends right there
    // The points of a swipe, as the finger meets the ground and the goal, for the play that waits now.
    std::vector<engine::Vector3> Swipe();
    // How far off he taps the slider of a teammate's shot.
    float Tap();

private:
    engine::Vector3 Hint() const;
    engine::Vector3 Shot(engine::Vector3 ball);
    float ValueOf(engine::Vector3 ball, engine::Vector3 end, float bow, engine::Vector3 keeper) const;
    engine::Vector3 Pass(engine::Vector3 ball);
    float Off(float good, float fair, float bad, float newcomer = 0);

    Skill m_skill;
    engine::RandomStream m_random;
    float m_bow = 0;  // of his swipe's middle, in page units
};
