#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Random.h"

// Plays like people do: a good one picks a corner and a free way, a bad one hardly looks.
// A newcomer follows the hint of the first match across the screen, roughly.
enum class Skill { Good, Fair, Bad, Newcomer };

class Swiper {
public:
    Swiper(Skill skill, unsigned seed) : m_skill(skill), m_random(seed) {}
    // The points of a swipe on the ground, for the play that waits now.
    std::vector<engine::Vector3> Swipe();
    // How far off he taps the slider of a teammate's shot.
    float Tap();

private:
    std::vector<engine::Vector3> FollowHint(engine::Vector3 ball);
    engine::Vector3 Shot(engine::Vector3 ball);
    float ValueOf(engine::Vector3 ball, engine::Vector3 end, float bow, engine::Vector3 keeper) const;
    static std::vector<engine::Vector3> PointsOf(engine::Vector3 ball, engine::Vector3 target, float bow);
    engine::Vector3 Pass(engine::Vector3 ball);
    float Spread(float good, float fair, float bad);

    Skill m_skill;
    engine::RandomStream m_random;
    float m_bow = 0;
};
