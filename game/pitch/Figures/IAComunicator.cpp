#include "game/pitch/Figures/IAComunicator.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Figures/CharacterIdentityEntity.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(IAComunicator);

namespace {
constexpr int EnableTopic = 1;
constexpr float ChoiceEverySeconds = 0.2F;
constexpr float HalfwayLine = 135;

// Also one that falls a little short.
bool IsAtGoal(const ShotCurve& shot) {
    constexpr float RollsIn = 6 * UnitsPerMetre;
    const Vector3 start = shot.path.PointAtLength(0), way = shot.end - start;
    const float across = start.x + way.x * (GoalLine - start.z) / way.z;
    return shot.follows && shot.end.z < GoalLine + RollsIn && std::abs(across) < PostDistance + UnitsPerMetre;
}
}  // namespace

IAComunicator& IAComunicator::Instance() {
    static Ref<IAComunicator> instance;
    if (!instance) {
        SceneObject* object = Scenes::Find("/IAComunicator");
        instance = object ? object->Get<IAComunicator>() : SceneObject::Make("IAComunicator")->Add<IAComunicator>();
    }
    return *instance;
}

template <typename Function>
void IAComunicator::ForEverybody(Function function) {
    for (TeamInfo* team : {&m_defenders, &m_attackers})
        for (const Ref<NPCBaseController>& npc : std::vector(team->allNpcs))
            if (npc) function(*npc);
    if (m_player) function(*m_player);
}

// --- life

void IAComunicator::OnEnabled() { Subscribe(); }
void IAComunicator::OnDisabled() { Unsubscribe(); }

void IAComunicator::Subscribe() {
    m_ball = ComponentOf<BallShooter>(Scenes::Find("oBall"));
    if (m_ball) m_ball->lUpdateIADelegate.AddOnce(this, &IAComunicator::FireInTheHole);
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    arbiter.OnGoalEventInsertedCallback.AddOnce(this, &IAComunicator::OnGoalEvent);
    arbiter.OnFailEventInsertedCallback.AddOnce(this, &IAComunicator::OnFailEvent);
}

void IAComunicator::Unsubscribe() {
    if (m_ball) m_ball->lUpdateIADelegate.RemoveAllOf(this);
    OvGameEventsMNG::Instance().OnGoalEventInsertedCallback.RemoveAllOf(this);
    OvGameEventsMNG::Instance().OnFailEventInsertedCallback.RemoveAllOf(this);
}

void IAComunicator::ResetComunicator() {
    for (TeamInfo* team : {&m_attackers, &m_defenders}) {
        team->ball.type = BallType::None;
        team->allNpcs.clear();
        team->npcPassive.clear();
    }
    m_player = nullptr;
    m_contacts.clear();
    m_timers.Clear();
    StopChooseBallOwner();
    Unsubscribe();
    Subscribe();
    InitDorsales();
}

void IAComunicator::ResetTeam(TeamInfo& team) {
    team.ball.type = BallType::None;
    for (const Ref<NPCBaseController>& npc : team.allNpcs)
        if (npc) npc->Reset();
}

void IAComunicator::ResetIA() {
    ResetTeam(m_attackers);
    ResetTeam(m_defenders);
    if (m_player) m_player->Reset();
    ShowAllCharacterIdentityEntities();
}

// When he tries a play again, the same men take part.
void IAComunicator::InitDorsales() {
    const std::string& play = RunningPlay::Required().LastJugada();
    if (std::exchange(m_playOfNumbers, play) != play) m_numbers.clear();
    m_attackerNumbers.clear();
    for (int number = 2; number <= 11; ++number) m_attackerNumbers.push_back(number);
    m_defenderNumbers = m_attackerNumbers;
    std::erase(m_attackerNumbers, Surroundings::ShirtNumber());
}

int IAComunicator::TakeNumber(const std::string& name, std::vector<int>& free) {
    if (const auto known = m_numbers.find(name); known != m_numbers.end()) return known->second;
    if (free.empty()) {
        LogInfo("More footballers than shirt numbers in this play");
        return Random::Int(2, 12);
    }
    const auto place = free.begin() + Random::Int(0, static_cast<int>(free.size()));
    const int number = *place;
    free.erase(place);
    return m_numbers[name] = number;
}

void IAComunicator::AddNpc(NPCBaseController& npc) {
    constexpr float AbovePlayer = 10, AboveTeammate = 12;
    switch (npc.Info().team) {
        case NpcTeam::PlayerPrincipal:
            m_player = &npc;
            npc.SetNumber(Surroundings::ShirtNumber());
            if (ShouldShowCharacterIdentityEntity()) AddCharacterIdentityEntity(npc, AbovePlayer);
            break;
        case NpcTeam::Defensor:
            npc.SetNumber(TakeNumber(npc.Name(), m_defenderNumbers));
            m_defenders.allNpcs.emplace_back(&npc);
            break;
        case NpcTeam::Atacante:
            npc.SetNumber(TakeNumber(npc.Name(), m_attackerNumbers));
            if (ShouldShowCharacterIdentityEntity()) AddCharacterIdentityEntity(npc, AboveTeammate);
            m_attackers.allNpcs.emplace_back(&npc);
            break;
    }
}

// --- who goes for the ball

void IAComunicator::FireInTheHole() {
    CheckOffside();
    SettleWhoLeavesShot();
    m_choosing = true;
    m_nextChoice = PlayClock::Now();
}

void IAComunicator::OnPhysicsStep() {
    m_timers.Step();
    if (m_choosing && PlayClock::Now() >= m_nextChoice - 0.001F) {
        m_nextChoice = PlayClock::Now() + ChoiceEverySeconds;
        ChooseBallOwner();
    }
    for (const Contact& contact : std::exchange(m_contacts, {})) HandleNpcCollision(contact);
}

// Only who stands in its way goes for the user's shot at the goal; all others let it pass until it has touched
// something.
void IAComunicator::SettleWhoLeavesShot() {
    const bool isShot = m_ball && m_player && m_ball->Kicker() == m_player && IsAtGoal(m_ball->Curve());
    const auto isInWay = [this](const NPCBaseController& npc) {
        constexpr float Reach = 9, Body = 1.9F;  // two metres; half of him, and of the ball
        const Vector3 from = m_ball->CurveStart().Flat(), way = m_ball->CurveEnd().Flat() - from,
                      place = npc.Object().Position().Flat() - from;
        const float along = std::clamp(Dot(place, way) / way.LengthSquared(), 0.0F, 1.0F);
        return Distance(place, way * along) < (npc.Info().team == NpcTeam::Defensor ? Reach : Body);
    };
    ForEverybody([&](NPCBaseController& npc) { npc.LeavesShot = isShot && !isInWay(npc); });
}

NPCBaseController* IAComunicator::FindBestNpc(TeamInfo& team) {
    team.npcPassive.clear();
    NPCBaseController* best = nullptr;
    float bestDistance = std::numeric_limits<float>::max();
    for (const Ref<NPCBaseController>& npc : team.allNpcs) {
        if (!npc) continue;
        const float distance = npc->GetFinalDistance();
        if (distance < bestDistance && !npc->LeavesBall()) {
            if (best) team.npcPassive.emplace_back(best);
            best = npc;
            bestDistance = distance;
        } else {
            team.npcPassive.push_back(npc);
        }
    }
    if (best) {
        team.ball.owner = best;
        team.ball.ownerDistance = bestDistance;
    }
    return best;
}

void IAComunicator::ChooseBallOwner() {
    const Ref<NPCBaseController> attacker = FindBestNpc(m_attackers), defender = FindBestNpc(m_defenders);
    float forAttacker = 0, forDefender = 0;
    if (attacker && defender) {
        const int attack = attacker->Info().aggro, defence = defender->Info().aggro;
        const float toAttacker = m_attackers.ball.ownerDistance, toDefender = m_defenders.ball.ownerDistance;
        if ((attack >= defence && toAttacker > toDefender) || (defence >= attack && toAttacker < toDefender)) {
            forAttacker = static_cast<float>(attack - defence);
            forDefender = -forAttacker;
        }
    }
    if (attacker) attacker->IWantTheBall(forAttacker);
    if (defender) defender->IWantTheBall(forDefender);
    SayAllNpcs(std::vector(m_attackers.npcPassive), IATransition::GoPassive);
    SayAllNpcs(std::vector(m_defenders.npcPassive), IATransition::GoPassive);
}

NPCBaseController* IAComunicator::FindClosestTeammate(const NPCBaseController& npc) const {
    NPCBaseController* closest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const Ref<NPCBaseController>& other : m_attackers.allNpcs) {
        if (!other || other == &npc) continue;
        const float distance = (other->Object().Position() - npc.Object().Position()).LengthSquared();
        if (distance >= least) continue;
        least = distance;
        closest = other;
    }
    return closest;
}

// The plays attack towards decreasing z.
void IAComunicator::CheckOffside() {
    float line = HalfwayLine;
    for (const Ref<NPCBaseController>& npc : m_defenders.allNpcs)
        if (npc) line = std::min(line, npc->Object().Position().z);
    constexpr float Tolerance = 2;
    for (const Ref<NPCBaseController>& npc : m_attackers.allNpcs) {
        if (!npc) continue;
        const float z = npc->Object().Position().z;
        if (z < line - Tolerance && m_ball && z < m_ball->CurveStart().z) npc->InOffside = true;
    }
}
void IAComunicator::ResetOffside() {
    for (const Ref<NPCBaseController>& npc : m_attackers.allNpcs)
        if (npc) npc->InOffside = false;
}

// --- messages

void IAComunicator::SayGuy(NPCBaseController* npc, IATransition transition) {
    if (npc) npc->setTransition(transition);
}
void IAComunicator::SayAllNpcs(const std::vector<Ref<NPCBaseController>>& npcs, IATransition transition) {
    for (const Ref<NPCBaseController>& npc : std::vector(npcs)) SayGuy(npc, transition);
}
void IAComunicator::SayOtherTeam(NpcTeam mine, IATransition transition) {
    SayGuy((mine == NpcTeam::Atacante ? m_defenders : m_attackers).ball.owner, transition);
}

void IAComunicator::OnGoalEvent() {
    if (!Surroundings::IsMatch()) return;
    StopChooseBallOwner();
    SayAllNpcs(m_attackers.allNpcs, IATransition::Celebrate);
    SayAllNpcs(m_defenders.allNpcs, IATransition::Celebrate);
    SayGuy(m_player, IATransition::Celebrate);
}
void IAComunicator::OnFailEvent() {
    ForEverybody([this](NPCBaseController& npc) {
        // Whoever is in offside takes the ball down first, and then sleeps by himself.
        const bool takesBallDown = npc.InOffside && npc.CurrentStateID() == ActionType::ActionControlBall;
        if (&npc != m_player.Get() && !takesBallDown) npc.setTransition(IATransition::Go2Sleep);
    });
}

// --- colliders

void IAComunicator::EnableColliders(bool enabled) {
    ForEverybody([enabled](NPCBaseController& npc) { npc.EnableColliders(enabled); });
}
void IAComunicator::DisableCollidersWhileShooting(float seconds) {
    m_timers.Cancel(EnableTopic);
    EnableColliders(false);
    m_timers.After(seconds, [this] { EnableCollidersAfterShooting(); }, EnableTopic);
}

void IAComunicator::OnNpcCollision(NPCBaseController& detected, NPCBaseController& other) {
    m_contacts.push_back({&detected, &other});
}

bool IAComunicator::HoldsBall(const NPCBaseController& npc) const {
    return m_attackers.ball.owner == &npc || m_defenders.ball.owner == &npc;
}

// Both are marked, one steps aside: a defender first, then the one without the ball.
void IAComunicator::HandleNpcCollision(const Contact& contact) {
    NPCBaseController *first = contact.first, *second = contact.second;
    if (!first || !second || (first->InCollision && second->InCollision)) return;
    const bool firstWas = std::exchange(first->InCollision, true), secondWas = std::exchange(second->InCollision, true);
    NPCBaseController* reacts = nullptr;
    if (firstWas) {
        reacts = second;
    } else if (secondWas || first->Info().team == NpcTeam::Defensor) {
        reacts = first;
    } else if (second->Info().team == NpcTeam::Defensor) {
        reacts = second;
    } else if (HoldsBall(*first) != HoldsBall(*second)) {
        reacts = HoldsBall(*first) ? second : first;
    } else {
        reacts = Random::Int(0, 2) == 1 ? second : first;
    }
    reacts->setTransition(IATransition::NpcCollision);
}

// --- markers

bool IAComunicator::ShouldShowCharacterIdentityEntity() const {
    return !Surroundings::IsTraining() && RunningPlay::Required().TipoMinijuego() != "Entrenamiento";
}

void IAComunicator::AddCharacterIdentityEntity(NPCBaseController& npc, float height) {
    SceneObject* object = Instantiate("Assets/ArtRes/GameRes/jugadasprefabs/CharacterIdentityEntity", &npc.Object());
    auto* marker = ComponentOf<CharacterIdentityEntity>(object);
    if (!marker) return;
    object->SetLocalPosition({0, height, 0});
    marker->Initialize(npc.Info().number, npc.Info().team == NpcTeam::PlayerPrincipal);
    npc.SetCharacterIdentityEntity(marker);
}

void IAComunicator::ShowTeamCharacterIdentityEntities(const std::vector<Ref<NPCBaseController>>& npcs) {
    for (const Ref<NPCBaseController>& npc : npcs)
        if (npc) npc->ShowCharacterIdentityEntity();
}

void IAComunicator::HideTeamCharacterIdentityEntities(const std::vector<Ref<NPCBaseController>>& npcs) {
    for (const Ref<NPCBaseController>& npc : npcs)
        if (npc) npc->HideCharacterIdentityEntity();
}

void IAComunicator::ShowAllCharacterIdentityEntities() {
    ShowTeamCharacterIdentityEntities(m_attackers.allNpcs);
    if (m_player) m_player->ShowCharacterIdentityEntity();
}

void IAComunicator::HideAllCharacterIdentityEntities() {
    HideTeamCharacterIdentityEntities(m_attackers.allNpcs);
    if (m_player) m_player->HideCharacterIdentityEntity();
}

}  // namespace kickvane
