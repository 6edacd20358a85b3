/*
 * Gives neutral answers about an event: false for yes or no, 0 for numbers, empty texts. The
 * constructor reads nothing from its JSON, so the answers are the same for each event.
 */
#include "game/Challenges/ChallengeData.h"

namespace kickvane {

ChallengeData::ChallengeData(const engine::Json&) {}
std::string ChallengeData::GetNameIconEvent() const { return {}; }
bool ChallengeData::IsAWorldMatch() const { return {}; }
int ChallengeData::GetGivenTeam() const { return {}; }
bool ChallengeData::IsBeginEvent(const ChallengeData&) { return {}; }
bool ChallengeData::IsTimeUp(const ChallengeData&, const ChallengeHistoricalData&) { return {}; }
bool ChallengeData::IsPlayerWin(const ChallengeData&, const ChallengePlayerData&, const ChallengeHistoricalData&) { return {}; }
bool ChallengeData::IsPlayerLose(const ChallengeData&, const ChallengePlayerData&, const ChallengeHistoricalData&) { return {}; }
// On false, ContainerEventGUIList builds the Available variant for the current event, not the
// Finish one.
bool ChallengeData::IsFinishedCurrentEvent() { return {}; }
float ChallengeData::GetCurrentDifficulty() const { return {}; }
// This is a null pointer, so a caller has to test it before reading a reward.
const FinalRewardData* ChallengeData::GetCurrentFinalRewardJson() const { return {}; }
int ChallengeData::CountFinalRewardsJson() const { return {}; }
std::string ChallengeData::GetCurrentJSONRewardCode() const { return {}; }
void ChallengeData::AddWorldCupTShirtRewards() {}


}  // namespace kickvane
