#pragma once

#include <string>

#include "engine/core/Ref.h"

namespace kickvane {

// What a club pays: for a match, a goal and an assist.
struct ContractTerms {
    int salary = 0, goals = 0, assists = 0;
    bool operator==(const ContractTerms&) const = default;
};

// Wage and bonuses with a club, in coins, and how far talks may raise them.
class Contract : public engine::Trackable {
public:
    Contract() = default;
    // An offer; the current amounts are up to the talks.
    Contract(int salary, float multiplier);
    // As stored; "balanceApplied" is false for files from before the balance factor.
    Contract(int baseSalary, int currentSalary, int goalsBonus, int assistsBonus, float multiplier,
             bool balanceApplied);
    // The first contract of a career, on an empty one.
    void SetInitContract();

    int BaseSalary = 0, BaseGoalsBonus = 0, BaseAssistsBonus = 0;
    int CurrentSalary = 0, CurrentGoalsBonus = 0, CurrentAssistsBonus = 0;
    int MaxSalary = 0, MaxGoalsBonus = 0, MaxAssistsBonus = 0;
    float MaxSalaryMultiplier = 0, CurrentSalaryMultiplier = 0;

    // Of a level; without one, of the player's.
    static int GetBaseGoalBonus(int level);
    static int GetBaseAssistBonus(int level);
    static int GetBaseGoalBonus();
    static int GetBaseAssistBonus();
    static int GetGoalBonusByLevel(int level) { return GetBaseGoalBonus(level); }
    static int GetAssistBonusByLevel(int level) { return GetBaseAssistBonus(level); }
    static int GetBaseSalaryFromTeamId(int club);

    void SetBaseSalary(int salary);
    void UpdateSalaryMinMaxValues();
    void UpdateMaxBonuses();
    void SetCurrentSalary(int salary);
    void SetCurrentGoalsBonus(int bonus);
    void SetCurrentAssistsBonus(int bonus);
    void SetSalaryRange(float multiplier);
    void UpdateMaxSalary(float value);
    void CalculateAndSetBaseSalary(int club) { SetBaseSalary(GetBaseSalaryFromTeamId(club)); }
    bool IsCurrentSalaryMaxSalary() const { return CurrentSalary == MaxSalary; }
    bool IsCurrentSalaryLessThanMaxSalary() const { return CurrentSalary < MaxSalary; }
    ContractTerms Current() const { return {CurrentSalary, CurrentGoalsBonus, CurrentAssistsBonus}; }
    ContractTerms Highest() const { return {MaxSalary, MaxGoalsBonus, MaxAssistsBonus}; }
    void SetCurrent(const ContractTerms& terms);
    std::string Text() const;
};

// An unfinished talk with a club.
struct TransferNegotiationData {
    int CoachRelationShip = 50;
    int Retries = 0;
    ContractTerms Agreed = {};  // no salary: nothing yet
};

}  // namespace kickvane
