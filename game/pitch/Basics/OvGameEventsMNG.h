#pragma once

#include <optional>
#include <vector>

#include "engine/tasks/Scheduler.h"
#include "game/career/Training/ResultTypes.h"
#include "game/pitch/Basics/GameEventsMNG.h"

namespace kickvane {

// What ball, goalkeeper and footballers report during a play.
enum class OvGameEvents {
    Init,
    Gol,
    Pase,
    Fuera,
    Enemigo,
    TimeOut,
    Poste,
    PorteroDespeje,
    PorteroParada,
    Diana,
    Ring,
    OutSide,
    Terminate,  // the user taps during the celebration
};

struct OvGameEvent : GameEvent {
    // With the priority and delay that events of this kind have.
    explicit OvGameEvent(OvGameEvents kind);
    OvGameEvents Kind() const { return static_cast<OvGameEvents>(Type); }

    float DistanceBall = 0;      // metres, of a pass or a parried shot
    float DistanceToTarget = 0;  // metres, of a shot at goal, post, target or ring
};

// Decides which event settles a play, waits until the user has seen it, and tells the result.
class OvGameEventsMNG final : public GameEventsMNG {
public:
    static OvGameEventsMNG& Instance();

    using GameEventsMNG::GetFirstOfType;
    using GameEventsMNG::InsertEvent;
    void InsertEvent(std::shared_ptr<GameEvent> event) override;
    void InsertEvent(OvGameEvents kind) { InsertEvent(std::make_shared<OvGameEvent>(kind)); }
    OvGameEvent* GetFirstOfType(OvGameEvents kind) const {
        return static_cast<OvGameEvent*>(GetFirstOfType(static_cast<int>(kind)));
    }
    bool IsQueued(OvGameEvents kind) const { return GetFirstOfType(kind) != nullptr; }
    // Ends every wait: a cleared play gets no result.
    void ClearQueue() override;
    // Whatever the ball does until the queue is cleared, nothing comes of it.
    void EndPlay() { m_counts = Counts::Nothing; }

    // What the last play came to. Banner, commentary, figures and the offer to try again all follow it.
    ResultTypes Result() const { return m_result; }
    bool HitPost() const { return m_stoppedBy == OvGameEvents::Poste; }
    bool IsRebound() const { return m_isRebound; }  // what a team-mate got was no pass: somebody had stopped it
    // What it would be if nothing more happened: for whoever speaks before the end.
    ResultTypes Outcome() const;
    // What a match's play comes to where this event decides, after those before it.
    ResultTypes MatchEventResults(OvGameEvents kind);
    ResultTypes SkillPowerResults(OvGameEvents kind);
    ResultTypes SkillTechnicResults(OvGameEvents kind);
    ResultTypes SkillFreekicksResults(OvGameEvents kind);
    ResultTypes SkillVisionResults(OvGameEvents kind);

    // Looks at the queue once a second, for reporters that change events after they were inserted.
    void StartCheckingEvents();
    void DoCheckEvents();

    engine::Event<> OnGoalEventInsertedCallback;
    engine::Event<const OvGameEvent&> OnFailEventInsertedCallback;

private:
    OvGameEventsMNG() = default;
    void OnInsertEvent(GameEvent& event) override;
    engine::Task<> Evaluate();
    engine::Task<> GenerateResult();
    engine::Task<> CheckEvents();
    ResultTypes ResultOf(OvGameEvents kind);
    ResultTypes OutcomeOf(OvGameEvents kind) const;
    bool IsBallDead() const;
    void Start(engine::Task<> task);

    std::vector<engine::TaskHandle> m_waits;
    ResultTypes m_result = ResultTypes::Pendiente;
    int m_resultCount = 0;
    // A ball that is still rolling when the result is told may yet be a goal.
    enum class Counts { Everything, Goals, Nothing } m_counts = Counts::Everything;
    bool m_checkEvents = false, m_generatingResult = false;
    bool m_wasPassed = false;                 // a teammate has had the ball
    std::optional<OvGameEvents> m_stoppedBy;  // what the last kick of his side met first
    bool m_isRebound = false;
};

}  // namespace kickvane
