#pragma once

#include <array>
#include <map>
#include <memory>

#include "engine/core/Ref.h"
#include "engine/tasks/Scheduler.h"
#include "game/pages/Match/MatchChances.h"

namespace kickvane {

// A match by itself that ends as somebody wishes: chances at given minutes, and between them as many told ones as the
// score needs. Nothing in the game starts one yet: the matches that he plays run in PartidoMNG.
class OvMatch : public engine::Trackable {
public:
    using Chance = std::shared_ptr<IMatchChance>;

    ~OvMatch() override;
    void SetDesiredResult(int home, int away) { m_desiredResult = {home, away}; }
    // The minutes beside it stay free. Raises an error when the minute is taken.
    Chance AddChance(int minute, Chance chance);
    void StartMatch();

    MatchResult CurrentResult() const { return m_currentResult; }
    int CurrentMinute() const { return m_currentMinute; }
    bool MatchEnd() const { return m_matchEnd; }
    int CheckMatchPart() const { return m_currentMinute < HalfTime ? 0 : m_currentMinute == HalfTime ? 1 : 2; }
    bool ShouldMatchEnd() const { return m_currentMinute > 90; }
    int GetChanceForTeam();

    void SubscribeEvents();
    void UnsubcribeEvents();
    void OnResult(int event);

    float Succes_MinValue = 85;     // percent, from which a told chance goes in
    float MatchSpeed = 16;          // minutes a second
    float MatchPartChangeTime = 2;  // seconds

private:
    static constexpr int HalfTime = 45;
    engine::Task<> RunMatch();
    void SplitResult();
    void SetCurrentResult(MatchResult result);
    MatchResult GetFutureGoals(int from = 0, int to = 1000) const;
    float CheckDesiredResult() const;
    float SuccessProbability(int team) const;
    Chance GenMatchChance();
    Chance FindMatchChance();

    MatchResult m_desiredResult{-1, -1};  // none
    std::array<MatchResult, 2>
        m_desiredHalves{};  // what is left to tell in the first half, and what the second one brings
    MatchResult m_currentResult;
    std::map<int, Chance> m_chances, m_predefinedChances;
    Chance m_currentChance;
    int m_chanceTeam = 0, m_lastChanceTeam = 0, m_nullChancesInRow = 0;
    int m_currentMinute = 0, m_lastGoalTime = 0;
    bool m_matchEnd = false;
    engine::TaskHandle m_flow;
};

}  // namespace kickvane
