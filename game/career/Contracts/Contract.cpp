#include "game/career/Contracts/Contract.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Tunables/OvValues.h"

namespace kickvane {

// Every amount is a 32-bit product, rounded to a whole number with halves to even.
using engine::RoundToEven;

namespace {

constexpr float Balance = OvValues::SALARY_BALANCE_MULTIPLIER;

int CoinScale() { return ShopMNG::Required().CoinsScale(); }
int PlayerLevel() { return PlayerMNG::Required().Level(); }
int Balanced(int amount) { return RoundToEven(Balance * static_cast<float>(amount)); }

}  // namespace

int Contract::GetBaseGoalBonus(int level) {
    return RoundToEven(Balance * static_cast<float>(CoinScale()) *
                       static_cast<float>(RoundToEven(static_cast<float>(level) * 0.5F) + 1));
}

int Contract::GetBaseAssistBonus(int level) {
    if (PlayerLevel() == 1) return 0;
    return RoundToEven(Balance * 10 * static_cast<float>(RoundToEven(static_cast<float>(level) / 5) + 1));
}

int Contract::GetBaseGoalBonus() { return GetBaseGoalBonus(PlayerLevel()); }
int Contract::GetBaseAssistBonus() { return GetBaseAssistBonus(PlayerLevel()); }

int Contract::GetBaseSalaryFromTeamId(int club) {
    const EquipoBase* team = DataManager::Required().FindEquipo(club);
    if (!team) return 0;
    const int strength = team->Fuerza();
    const int scale = CoinScale(), half = scale / 2;
    const int steps = RoundToEven(static_cast<float>(std::max(strength, 40) - 30) / 65 * 40);
    const int forLevel = (PlayerLevel() - 2) * half;
    return RoundToEven(Balance * static_cast<float>(half * steps + scale * std::max(strength - 73, 0) + forLevel));
}

Contract::Contract(int salary, float multiplier) : BaseSalary(salary), MaxSalaryMultiplier(multiplier) {
    if (PlayerLevel() >= 2)
        BaseGoalsBonus = GetBaseGoalBonus(PlayerLevel() - 1), BaseAssistsBonus = GetBaseAssistBonus(PlayerLevel() - 1);
    UpdateSalaryMinMaxValues();
    if (PlayerLevel() < 2) BaseGoalsBonus = MaxGoalsBonus = Balanced(CoinScale());
}

Contract::Contract(int baseSalary, int currentSalary, int goalsBonus, int assistsBonus, float multiplier,
                   bool balanceApplied) {
    constexpr float Highest = OvValues::MAX_SALARY_MULTIPLIER;
    if (multiplier > Highest) currentSalary = RoundToEven(Highest * static_cast<float>(currentSalary) / multiplier);
    MaxSalaryMultiplier = Highest;
    if (!balanceApplied) {
        for (int* amount : {&baseSalary, &currentSalary, &goalsBonus, &assistsBonus}) *amount = Balanced(*amount);
        if (PlayerLevel() > 1 && 2 * assistsBonus >= GetBaseAssistBonus()) assistsBonus = GetBaseAssistBonus();
    }
    SetBaseSalary(baseSalary);
    SetCurrent({currentSalary, goalsBonus, assistsBonus});
}

void Contract::SetInitContract() {
    CurrentSalaryMultiplier = 1;
    MaxSalaryMultiplier = OvValues::MAX_SALARY_MULTIPLIER;
    const auto scale = static_cast<float>(CoinScale());
    const int salary = RoundToEven(Balance * (0.5F * scale + 2 * scale));
    SetBaseSalary(salary);
    SetCurrent({salary, Balanced(CoinScale()), 0});
}

void Contract::SetBaseSalary(int salary) {
    // No club pays that little: the amount comes from a file that was written too early.
    BaseSalary = salary <= 9 ? GetBaseSalaryFromTeamId(PlayerMNG::Required().EquipoID()) : salary;
    UpdateMaxBonuses();
    UpdateSalaryMinMaxValues();
}

void Contract::UpdateSalaryMinMaxValues() {
    MaxSalary = RoundToEven(MaxSalaryMultiplier * static_cast<float>(BaseSalary));
    MaxGoalsBonus = GetBaseGoalBonus();
    MaxAssistsBonus = GetBaseAssistBonus();
}

void Contract::UpdateMaxBonuses() {
    BaseGoalsBonus = GetBaseGoalBonus(PlayerLevel() - 1);
    BaseAssistsBonus = GetBaseAssistBonus(PlayerLevel() - 1);
    MaxGoalsBonus = GetBaseGoalBonus();
    MaxAssistsBonus = GetBaseAssistBonus();
}

void Contract::SetCurrentSalary(int salary) { CurrentSalary = salary == 0 ? BaseSalary : std::min(salary, MaxSalary); }
void Contract::SetCurrentGoalsBonus(int bonus) { CurrentGoalsBonus = BaseSalary == 0 ? GetBaseGoalBonus() : bonus; }
void Contract::SetCurrentAssistsBonus(int bonus) {
    CurrentAssistsBonus = BaseSalary == 0 ? GetBaseAssistBonus() : bonus;
}
void Contract::SetCurrent(const ContractTerms& terms) {
    SetCurrentSalary(terms.salary);
    SetCurrentGoalsBonus(terms.goals);
    SetCurrentAssistsBonus(terms.assists);
}

void Contract::SetSalaryRange(float multiplier) {
    MaxSalaryMultiplier = multiplier;
    UpdateSalaryMinMaxValues();
}
void Contract::UpdateMaxSalary(float value) { MaxSalary = RoundToEven(value); }

std::string Contract::Text() const {
    return engine::format(
        "[Contract: BaseSalary={}, BaseGoalsBonus={}, BaseAssistsBonus={}, CurrentSalary={}, CurrentGoalsBonus={}, "
        "CurrentAssistsBonus={}, MaxSalary={}, MaxGoalsBonus={}, MaxAssistsBonus={}, MaxSalaryMultiplier={}, "
        "CurrentSalaryMultiplier={}]",
        BaseSalary, BaseGoalsBonus, BaseAssistsBonus, CurrentSalary, CurrentGoalsBonus, CurrentAssistsBonus, MaxSalary,
        MaxGoalsBonus, MaxAssistsBonus, engine::ShortestText(MaxSalaryMultiplier),
        engine::ShortestText(CurrentSalaryMultiplier));
}

}  // namespace kickvane
