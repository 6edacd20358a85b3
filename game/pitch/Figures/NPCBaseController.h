#pragma once

#include <vector>

#include "game/pitch/Ball/ShotCurve.h"
#include "game/pitch/Basics/PlayClock.h"
#include "game/pitch/Figures/IAController.h"

namespace kickvane {

class CharacterIdentityEntity;
class PorteroIANuevo;
enum class OvGameEvents;

// A footballer of a play, the user's own included: builds his actions, hears what touches him, and knows where to
// shoot.
class NPCBaseController : public IAController {
public:
    float FactorFalloAttacks = 1;  // spreads the targets of his headers
    float velocityForced = 0;      // from the last choice of who goes for the ball
    bool InCollision = false, InOffside = false;
    bool LeavesShot = false;  // the last one, until it has touched something
    engine::Ref<engine::SceneObject> LastNpcCollided;

    void SetNpcSpeed(float speed) { DefaultSpeed = CurrentSpeed = speed; }
    void Reset();
    void setTransition(IATransition transition) { doIATransition(transition); }
    void IWantTheBall(float aggroDifference);
    bool LeavesBall() const;
    void HandleOnTriggerEnter(engine::Collider& other);
    void EnableColliders(bool enabled);
    // Tells the arbiter, and says what that means.
    void Report(OvGameEvents kind) const;
    // The delay leaves time to see a pass that no shot follows.
    void ReportPass(float delay) const;

    bool CheckLimitesCampo() const;
    engine::Vector3 CalcularDireccionDisparo() const;                  // of a header
    engine::Vector3 CalculateClearance(engine::Vector3 ball) const;    // far up the field, past whoever stands there
    engine::Vector3 CalculateShootTarget(float shootPrecision) const;  // after the timing slider
    // The least with which a shot passes whoever it would meet within these seconds.
    ShotCurve::Effect CalculateBow(engine::Vector3 ball, engine::Vector3 target, float seconds) const;
    engine::Vector3 GetClosestCelebrationTarget() const;
    engine::Vector3 PorteriaPosition() const;
    engine::Vector3 BocadilloPosition() const;
    PorteroIANuevo* PorteroIA() const { return m_keeper; }
    // Delayed steps of his actions, in the play's own time.
    PlayTimers& Timers() { return m_timers; }

    void SetCharacterIdentityEntity(CharacterIdentityEntity* marker);
    void ShowCharacterIdentityEntity();
    void HideCharacterIdentityEntity();

    void DescribeFields(engine::FieldList& fields) override;
    void Init() override;
    void NPCUpdate() override;

private:
    void SetupIA();
    void SetupNulls();
    void TakeBall();
    // How far beside the nearest other man it leads, from its start up to a length.
    float RoomBeside(const engine::BezierPath& path, float length) const;

    std::vector<IAConfigure> m_overwriteConfiguration;
    std::vector<engine::Ref<engine::SceneObject>> m_celebrations;
    engine::Ref<engine::SceneObject> m_goal;
    engine::Ref<PorteroIANuevo> m_keeper;
    engine::Ref<CharacterIdentityEntity> m_marker;
    engine::Vector3 m_startPosition;
    engine::Quaternion m_startRotation;
    PlayTimers m_timers;
};

}  // namespace kickvane
