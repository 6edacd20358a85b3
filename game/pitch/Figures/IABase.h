#pragma once

#include "engine/scene/Component.h"
#include "game/pitch/Basics/NPCInfo.h"

namespace kickvane {

class BallShooter;
class MoveIAController;

// What all actions ask of a footballer, and the ball as he sees it.
class IABase : public engine::Component {
public:
    static constexpr float MAX_SPEED_NPC = 10;
    static constexpr float MIN_FORCE_PURSUE_BALL = 40;  // a loose ball slower than this is chased directly

    float DefaultSpeed = 7.5F, CurrentSpeed = 7.5F;
    float StopDistance = 6.5F;  // so near to a point he has arrived

    const NPCInfo& Info() const { return m_info; }
    void SetNumber(int number) { m_info.number = number; }
    MoveIAController& Mover() const { return *m_mover; }
    BallShooter& Ball() const { return *m_ball; }

    // How far he is from where the ball ends up; the coordinator ranks by it.
    float GetFinalDistance() const;
    BallType getBallType() const { return m_team->ball.type; }
    void setBallType(BallType type) { m_team->ball.type = type; }
    struct Meeting {
        bool known = false;
        engine::Vector3 target;
    };
    // Where to meet the ball. Also tells his side what kind of ball it will be.
    Meeting getBestPosition2Ball();

    virtual void Init() {}
    virtual void NPCUpdate() {}

    void OnStart() final;
    void OnPhysicsStep() final { NPCUpdate(); }

protected:
    NPCInfo m_info;
    engine::Ref<MoveIAController> m_mover;
    engine::Ref<BallShooter> m_ball;

private:
    engine::Vector3 getBallinHeight() const;
    engine::Vector3 getBallHigh() const;

    TeamInfo* m_team = nullptr;
};

}  // namespace kickvane
