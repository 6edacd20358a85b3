/*
 * Gives a contract whose constructors and setters store nothing in their bodies. The bonus and
 * salary queries return 0 for whatever team is passed, and Text() returns an empty string, so
 * callers must cope with both.
 */
#include "game/Career/Contract.h"

namespace kickvane {

Contract::Contract(int, float) {}
Contract::Contract(int, int, int, int, float, bool) {}
void Contract::SetInitContract() {}
int Contract::GetBaseGoalBonus(int) { return {}; }
int Contract::GetBaseAssistBonus(int) { return {}; }
int Contract::GetBaseGoalBonus() { return {}; }
int Contract::GetBaseAssistBonus() { return {}; }
int Contract::GetBaseSalaryFromTeamId(int) { return {}; }
void Contract::SetBaseSalary(int) {}
void Contract::UpdateSalaryMinMaxValues() {}
void Contract::UpdateMaxBonuses() {}
void Contract::SetCurrentSalary(int) {}
void Contract::SetCurrentGoalsBonus(int) {}
void Contract::SetCurrentAssistsBonus(int) {}
void Contract::SetSalaryRange(float) {}
void Contract::UpdateMaxSalary(float) {}
std::string Contract::Text() const { return {}; }


}  // namespace kickvane
