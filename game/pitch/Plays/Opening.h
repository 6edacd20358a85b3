#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

class BallShooter;
class NPCBaseController;

// How a chance begins: the camera comes from elsewhere each time, and in open play the ball rolls to him while
// everybody runs into his place, and mates whom he can reach ask for it. All is as the play has it before his finger
// counts; only who has a long way arrives a little later.
class Opening : public engine::Component {
public:
    // Where the camera comes from, beside where it rests.
    struct Flight {
        float yaw = 0, distance = 1, height = 1;  // degrees round the ball, and factors
    };
    // Last of the play, so that the others know their places.
    static void Begin(engine::SceneObject& play, BallShooter& ball, bool runs);

    void OnStart() override;
    void OnPhysicsStep() override;
    void OnLateFrame() override;

private:
    struct Runner {
        engine::Ref<NPCBaseController> footballer;
        engine::Vector3 place;
    };
    bool Run(const Runner& runner) const;
    void RollBall(engine::Vector3 place) const;

    engine::Ref<BallShooter> m_ball;
    Flight m_flight;
    engine::Vector3 m_ballFrom;
    std::vector<Runner> m_runners;
    float m_left = 1;  // of the time in which the ball comes to rest
    bool m_runs = false, m_landed = false;
};

}  // namespace kickvane
