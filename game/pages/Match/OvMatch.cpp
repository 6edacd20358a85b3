#include "game/pages/Match/OvMatch.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"

namespace kickvane {

using engine::Random;

OvMatch::~OvMatch() { m_flow.Stop(); }

OvMatch::Chance OvMatch::AddChance(int minute, Chance chance) {
    if (!m_chances.emplace(minute, chance).second)
        throw std::invalid_argument("the match has a chance in minute " + std::to_string(minute) + " already");
    m_predefinedChances.emplace(minute, chance);
    for (const int beside : {minute - 1, minute + 1}) m_chances.try_emplace(beside, std::make_shared<Narrator_Null>());
    return chance;
}

void OvMatch::StartMatch() {
    m_currentMinute = 0;
    SplitResult();
    m_flow.Stop();
    m_flow = engine::Forget(RunMatch(), "a scripted match");
}

void OvMatch::SubscribeEvents() { OvGameEventsMNG::Instance().OnResultCallback.AddOnce(this, &OvMatch::OnResult); }
void OvMatch::UnsubcribeEvents() { OvGameEventsMNG::Instance().OnResultCallback.Remove(this, &OvMatch::OnResult); }

void OvMatch::OnResult(int) {
    if (!m_currentChance) return;
    if (OvGameEventsMNG::Instance().Result() == ResultTypes::Gol)
        m_currentChance->SetResult(m_currentChance->GetTeam() == 0 ? MatchResult{1, 0} : MatchResult{0, 1});
    m_currentChance->SetFinished(true);
}

// --- the way to the wished result

void OvMatch::SetCurrentResult(MatchResult result) {
    m_currentResult = result;
    m_lastGoalTime = m_currentMinute;
}

void OvMatch::SplitResult() {
    const auto half = [](int goals) {
        return engine::RoundToEven(static_cast<float>(goals) / Random::Real(1.5F, 2.5F));
    };
    const int away = half(m_desiredResult.AwayGoals), home = half(m_desiredResult.HomeGoals);
    const MatchResult first{home, away};
    m_desiredHalves = {MatchResult::Rest(first, GetFutureGoals(0, HalfTime)), m_desiredResult - first};
}

MatchResult OvMatch::GetFutureGoals(int from, int to) const {
    MatchResult goals;
    for (const auto& [minute, chance] : m_predefinedChances) {
        if (minute <= m_currentMinute || minute < from || minute > to) continue;
        if (chance->GetResult().ToInt() > 0)
            goals = goals + chance->GetResult();
        else if (chance->GetType() == "PlayerGoalChance")
            goals = goals + (chance->GetTeam() == 0 ? MatchResult{1, 0} : MatchResult{0, 1});
    }
    return goals;
}

// Above 0 the home side should score, below 0 the other one.
float OvMatch::CheckDesiredResult() const {
    const auto any = [] { return static_cast<float>(Random::Int(-1, 2)); };
    if (m_desiredResult == MatchResult{-1, -1}) return any();
    const MatchResult needed = m_currentMinute < HalfTime ? MatchResult::Rest(m_desiredHalves[0], m_currentResult)
                                                          : m_desiredResult - (m_currentResult + GetFutureGoals());
    if (needed.ToInt() == 0) return 0;
    if (needed.IsHomeWin()) return needed.HomeGoals < 2 ? 1 : 2;
    if (needed.IsAwayWin()) return needed.AwayGoals < 2 ? -1 : -2;
    return any();
}

float OvMatch::SuccessProbability(int team) const {
    const auto about = [](float points) { return points * Random::Real(0.75F, 1.25F); };
    const int minute = m_currentMinute;
    float pressure = CheckDesiredResult(), chance = 0;
    const MatchResult projection = m_currentResult + GetFutureGoals();
    const MatchResult target = minute <= HalfTime ? m_desiredHalves[0] : m_desiredResult;
    const auto otherSide = [&](bool stillNeeds, float otherwise) {
        return stillNeeds ? about(45) + (minute <= 59 ? about(15) : 0) : about(otherwise);
    };
    if (pressure >= 1)
        chance = team == 0 ? 70 * pressure * Random::Real(0.5F, 1.25F)
                           : otherSide(target.AwayGoals > projection.AwayGoals, -100);
    else if (pressure <= -1)
        chance = team == 1 ? -70 * pressure * Random::Real(0.5F, 1.25F)
                           : otherSide(target.HomeGoals > projection.HomeGoals, -90);

    // Goals keep a distance, and none falls right after a whistle.
    const int sinceGoal = minute - m_lastGoalTime;
    if (sinceGoal <= 2) chance += about(-50);
    if (sinceGoal <= 5) chance += about(-24);
    if (sinceGoal >= 18) chance += about(5);
    if (minute <= 2) chance += about(-36);
    if (minute <= 8) chance += about(-10);
    if (minute >= 45 && minute <= 47) chance -= 100;
    if (minute >= 13 && minute < 90) chance += about(5);
    if (minute < 60) pressure += static_cast<float>(Random::Int(-10, 15));

    if (pressure == 0) {
        chance -= 30;
    } else {
        if ((minute >= 36 && minute <= 44) || minute >= 71) chance += about(10);
        if (minute >= 78) chance += about(15);
        if (minute >= 86) chance += about(20);
    }
    return std::clamp(chance, 0.0F, 100.0F);
}

// --- chances

int OvMatch::GetChanceForTeam() {
    const int team = m_chanceTeam == m_lastChanceTeam ? Random::Int(0, 2) : m_lastChanceTeam;
    m_lastChanceTeam = std::exchange(m_chanceTeam, team);
    return team;
}

OvMatch::Chance OvMatch::GenMatchChance() {
    const int team = GetChanceForTeam();
    const float success = SuccessProbability(team);
    int chance = success > 40 ? Random::Int(30, 46) : Random::Int(10, 20);
    if (success > 60) chance = Random::Int(45, 75);
    chance += Random::Int(-5, 5);
    if (chance >= Random::Int(0, 100)) {
        Chance made;
        if (success > Succes_MinValue + Random::Real(-12.5F, 12.5F))
            made = std::make_shared<NarratorChance_Goal>();
        else
            made = std::make_shared<NarratorChance_MissOportunity>();
        made->SetTeam(team);
        m_nullChancesInRow = 0;
        return made;
    }
    if (Random::Int(8, 15) >= ++m_nullChancesInRow) return nullptr;
    m_nullChancesInRow = 0;
    return std::make_shared<NarratorChance_Boring>();
}

OvMatch::Chance OvMatch::FindMatchChance() {
    const auto planned = m_chances.find(m_currentMinute);
    if (planned == m_chances.end()) return GenMatchChance();
    m_nullChancesInRow = 0;
    return planned->second;
}

// The chance lives for as long as it is told.
static engine::Task<> Tell(OvMatch::Chance chance) { co_await chance->Execute(); }

// A chance is found again until it is over, and counts once the next one takes its place.
engine::Task<> OvMatch::RunMatch() {
    SubscribeEvents();
    while (!m_matchEnd) {
        const Chance chance = FindMatchChance();
        if (chance != m_currentChance && m_currentChance && m_currentChance->GetResult().ToInt() > 0)
            SetCurrentResult(m_currentResult + m_currentChance->GetResult());
        bool goesOn = true;
        if (chance) {
            m_currentChance = chance;  // a play may end while it begins
            if (!chance->IsExecuting()) engine::Forget(Tell(chance), "a chance of a scripted match");
            if (!chance->IsFinished()) {
                co_await engine::Seconds(static_cast<double>(chance->GetDuration()));
                goesOn = false;
            }
        }
        if (goesOn) ++m_currentMinute;
        m_currentChance = chance;
        if (m_currentMinute == HalfTime) co_await engine::Seconds(static_cast<double>(MatchPartChangeTime));
        m_matchEnd = ShouldMatchEnd();
        co_await engine::Seconds(1 / static_cast<double>(MatchSpeed));
    }
    UnsubcribeEvents();
}

}  // namespace kickvane
