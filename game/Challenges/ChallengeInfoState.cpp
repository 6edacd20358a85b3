/*
 * Answers questions about the running event without keeping progress: the methods for joining,
 * loading, saving and finishing have no effect, and the queries return false or 0. Control comes
 * straight back to the caller, with no order of calls to respect.
 */
#include "game/Challenges/ChallengeInfoState.h"

namespace kickvane {

ChallengeInfoState::ChallengeInfoState() {}
ChallengeInfoState::~ChallengeInfoState() {}
bool ChallengeInfoState::IsChallengeState(ChallengeState) { return {}; }
bool ChallengeInfoState::IsChallengeMatch() { return {}; }
void ChallengeInfoState::Reset() {}
// False tells the caller that no event was taken from the text, as it does in the two parsing
// methods below.
bool ChallengeInfoState::ParseChallengeDataFromJson(const std::string&) { return {}; }
bool ChallengeInfoState::TryLoadFallbackChallengeData(const std::string&) { return {}; }
bool ChallengeInfoState::ParseChallengePlayerDataFromJson(const std::string&) { return {}; }
void ChallengeInfoState::InscribeInChallenger(const std::string&, bool) {}
void ChallengeInfoState::InscribeInChallenger(const std::string&, int, bool) {}
void ChallengeInfoState::DeletedSuscripcionInChallenger() {}
void ChallengeInfoState::SaveOfflineProgress() {}
void ChallengeInfoState::LoadOfflineProgress() {}
void ChallengeInfoState::UpdateChallengePostMatch() {}
void ChallengeInfoState::SaveProgressInChallenge() {}
void ChallengeInfoState::SaveOfflineRewardGiven() {}
bool ChallengeInfoState::IsOnlyOfflineRewardGiven() const { return {}; }
void ChallengeInfoState::CommitRewardGivenSaved() {}
int ChallengeInfoState::FindNextOpponent() { return {}; }
void ChallengeInfoState::FinishChallengeMatchMode() {}
void ChallengeInfoState::LoadCareer(int) {}
// The string is static because a reference is returned: it outlives the call, and each call hands
// out the same object.
const std::string& ChallengeInfoState::FallbackChallengeEventJson() { static std::string none; return none; }
void ChallengeInfoState::Store(const ChallengeHistoricalData::RecordMap&) {}
void ChallengeInfoState::LoadCatalogue() {}
void ChallengeInfoState::PrepareMatch(int) {}


}  // namespace kickvane
