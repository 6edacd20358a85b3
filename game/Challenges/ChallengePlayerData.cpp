/*
 * Reports a player without progress in an event: rewards and progress are 0, the ladder is empty
 * and so are both texts. The constructor takes JSON but fills no field from it.
 */
#include "game/Challenges/ChallengePlayerData.h"

namespace kickvane {

ChallengePlayerData::ChallengePlayerData(const engine::Json&) {}
int ChallengePlayerData::GetCurrentReward() const { return {}; }
int ChallengePlayerData::GetNextReward() const { return {}; }
float ChallengePlayerData::GetCurrentProgresss() const { return {}; }
int ChallengePlayerData::GetRewardByStage(int) const { return {}; }
std::vector<int> ChallengePlayerData::RewardLadder(const ChallengeData&) { return {}; }
bool ChallengePlayerData::IsInAWorldMatch() const { return {}; }
std::string ChallengePlayerData::TextOfNewRun() const { return {}; }
std::string ChallengePlayerData::TextAfterMatch() const { return {}; }


}  // namespace kickvane
