#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/pitch/Basics/ActionType.h"
#include "game/pitch/Basics/NPCInfo.h"
#include "game/pitch/Basics/PlayClock.h"

namespace kickvane {

class BallShooter;

// What the footballers of a play agree on: who goes for the ball, who stands offside, who is in whose way.
class IAComunicator : public engine::Component {
public:
    // Makes it in the running scene when there is none.
    static IAComunicator& Instance();

    void ResetComunicator();
    TeamInfo& GetTeamInfo(NpcTeam team) { return team == NpcTeam::Defensor ? m_defenders : m_attackers; }
    NPCBaseController* PlayerPrincipal() const { return m_player; }
    void AddNpc(NPCBaseController& npc);
    void ResetTeam(TeamInfo& team);
    void ResetIA();

    NPCBaseController* FindBestNpc(TeamInfo& team);
    NPCBaseController* FindClosestTeammate(const NPCBaseController& npc) const;
    void FireInTheHole();
    void StopChooseBallOwner() { m_choosing = false; }
    void CheckOffside();
    void ResetOffside();

    void SayGuy(NPCBaseController* npc, IATransition transition);
    void SayAllNpcs(const std::vector<engine::Ref<NPCBaseController>>& npcs, IATransition transition);
    // To the one of the other side who goes for the ball.
    void SayOtherTeam(NpcTeam mine, IATransition transition);

    void DisableCollidersWhileShooting(float seconds);
    void EnableCollidersAfterShooting() { EnableColliders(true); }
    void OnGoalEvent();
    void OnFailEvent();
    void OnNpcCollision(NPCBaseController& detected, NPCBaseController& other);

    bool ShouldShowCharacterIdentityEntity() const;
    void AddCharacterIdentityEntity(NPCBaseController& npc, float height);
    void ShowAllCharacterIdentityEntities();
    void HideAllCharacterIdentityEntities();
    static void ShowTeamCharacterIdentityEntities(const std::vector<engine::Ref<NPCBaseController>>& npcs);
    static void HideTeamCharacterIdentityEntities(const std::vector<engine::Ref<NPCBaseController>>& npcs);

    void OnCreated() override { ResetIA(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPhysicsStep() override;

private:
    struct Contact {
        engine::Ref<NPCBaseController> first, second;
    };
    void Subscribe();
    void Unsubscribe();
    void InitDorsales();
    int TakeNumber(const std::string& name, std::vector<int>& free);
    void SettleWhoLeavesShot();
    void ChooseBallOwner();
    void EnableColliders(bool enabled);
    void HandleNpcCollision(const Contact& contact);
    bool HoldsBall(const NPCBaseController& npc) const;
    template <typename Function>
    void ForEverybody(Function function);

    TeamInfo m_attackers{NpcTeam::Atacante}, m_defenders{NpcTeam::Defensor};
    engine::Ref<NPCBaseController> m_player;
    engine::Ref<BallShooter> m_ball;
    std::vector<int> m_attackerNumbers, m_defenderNumbers;  // still free
    std::map<std::string, int> m_numbers;                   // of the footballers of this play
    std::string m_playOfNumbers;
    std::vector<Contact> m_contacts;
    PlayTimers m_timers;
    double m_nextChoice = 0;
    bool m_choosing = false;
};

}  // namespace kickvane
