#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Plays/AI/IAStatus.h"
#include "game/Plays/NPCInfo.h"

namespace kickvane {

class BallShooter;
class MoveIAController;

// The actions of one footballer: one of them is current, transitions lead from one to the next. And what all actions
// ask of him and the ball.
class IAController : public engine::Component {
public:
    static constexpr float MAX_SPEED_NPC = 10, STOP_DISTANCE_NPC = 6.5F;
    static constexpr float MIN_FORCE_PURSUE_BALL = 40;  // a loose ball slower than this is chased directly
    float DefaultSpeed = 7.5F, CurrentSpeed = 7.5F;

    const NPCInfo& Info() const { return m_info; }
    void SetNumber(int number) { m_info.number = number; }
    MoveIAController& Mover() const { return *m_mover; }
    BallShooter& Ball() const { return *m_ball; }
    TeamInfo& Team() const { return *m_team; }

    // --- the machine
    void addIAState(std::unique_ptr<IAStatus> state);
    void ForceState(ActionType type);
    void doIATransition(IATransition transition);
    void deleteIAState(ActionType type);
    ActionType CurrentStateID() const { return m_current; }
    ActionType LastIA() const { return m_last; }
    IAStatus* CurrentState() const { return m_state; }

    // --- the ball, as he sees it
    // How far he is from where the ball ends up; the coordinator ranks by it.
    float GetFinalDistance() const;
    struct Meeting {
        bool known = false;
        engine::Vector3 target;
    };
    // Where to meet the ball. Also tells his side what kind of ball it will be.
    Meeting getBestPosition2Ball();

protected:
    bool FindOthers();

    NPCInfo m_info;
    engine::Ref<MoveIAController> m_mover;
    engine::Ref<BallShooter> m_ball;
    TeamInfo* m_team = nullptr;
    ActionType m_default = ActionType::None;        // forced once all states are there
    ActionType m_defaultStatus = ActionType::None;  // the first one added
    std::vector<std::unique_ptr<IAStatus>> m_states;

private:
    engine::Vector3 PointOfHighFlight() const;
    NPCBaseController& Self();

    IAStatus* m_state = nullptr;
    ActionType m_current = ActionType::None, m_last = ActionType::None;
};

}  // namespace kickvane
