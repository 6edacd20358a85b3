#pragma once

#include <string>

#include "engine/tasks/Task.h"
#include "game/pages/Match/MatchResult.h"

namespace kickvane {

// Something that happens in a minute of a scripted match. Team 0 is the home side.
class IMatchChance {
public:
    virtual ~IMatchChance() = default;
    virtual std::string GetType() const = 0;
    virtual engine::Task<> Execute() = 0;
    virtual float GetDuration() const = 0;  // seconds
    virtual int GetTeam() const = 0;
    virtual void SetTeam(int team) = 0;
    virtual bool IsExecuting() const = 0;
    virtual bool IsFinished() const = 0;
    virtual void SetFinished(bool finished) = 0;
    virtual MatchResult GetResult() const = 0;
    virtual void SetResult(MatchResult result) = 0;
};

class BaseChance : public IMatchChance {
public:
    std::string GetType() const override { return "Player"; }
    engine::Task<> Execute() override;  // as long as it lasts
    float GetDuration() const override { return 0; }
    int GetTeam() const override { return m_team; }
    void SetTeam(int team) override { m_team = team; }
    bool IsExecuting() const override { return m_isExecuting; }
    bool IsFinished() const override { return m_isFinished; }
    void SetFinished(bool finished) override { m_isFinished = finished; }
    MatchResult GetResult() const override { return {}; }
    void SetResult(MatchResult result) override { m_result = result; }

protected:
    int m_team = -1;
    MatchResult m_result;
    bool m_isFinished = false, m_isExecuting = false;
};

class PlayerChance : public BaseChance {
public:
    engine::Task<> Execute() override;
};

// The user takes a penalty. Its result comes from the play.
class PlayerChance_Goal : public BaseChance {
public:
    std::string GetType() const override { return "PlayerGoalChance"; }
    float GetDuration() const override { return 3; }
    MatchResult GetResult() const override { return m_result; }
    engine::Task<> Execute() override;
};

class NarratorChance_Goal : public BaseChance {
public:
    float GetDuration() const override { return 1; }
    MatchResult GetResult() const override { return m_team == 0 ? MatchResult{1, 0} : MatchResult{0, 1}; }
};

class NarratorChance_MissOportunity : public BaseChance {
public:
    float GetDuration() const override { return 2; }
    engine::Task<> Execute() override;
};

class NarratorChance_Boring : public BaseChance {
public:
    float GetDuration() const override { return 0.5F; }
};

// Keeps a minute free.
class Narrator_Null : public BaseChance {
public:
    engine::Task<> Execute() override;
};

}  // namespace kickvane
