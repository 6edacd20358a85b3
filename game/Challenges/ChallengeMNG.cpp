/*
 * Answers for the events manager with empty values: no code, no names, no items, no notifications,
 * and a default date for a parsed text. Starting or leaving a match changes nothing here.
 */
#include "game/Challenges/ChallengeMNG.h"

namespace kickvane {

ChallengeMNG::ChallengeMNG() {}
void ChallengeMNG::StartChallengeMatch(engine::SceneObject*) {}
void ChallengeMNG::BackFromPreMatch() {}
void ChallengeMNG::FinishChallengeAndGiveRewards(std::function<void()> onFinished) {}
// ChallengeContainerButtonFinish tests this code: when it is empty, the button gets the key
// K_Events_Close instead of K_Events_Collect.
std::string ChallengeMNG::GetRewardCode() const { return {}; }
std::string ChallengeMNG::GetNameRewards(const ChallengeData&) { return {}; }
std::string ChallengeMNG::GetRealNameBoots(const std::string&) { return {}; }
std::vector<std::string> ChallengeMNG::GetAllItemsBoughtByPlayer() { return {}; }
// Both overloads return a null pointer, whether they are asked by name or by event, so test the
// result before use.
ComprableApperance* ChallengeMNG::GetComprableApperanceRewardAppearance(const std::string&) { return {}; }
ComprableApperance* ChallengeMNG::GetComprableApperanceRewardAppearance(const ChallengeData&) { return {}; }
bool ChallengeMNG::IsHalloweenChallenge() { return {}; }
bool ChallengeMNG::IsThereSomeUserNotification() const { return {}; }
std::vector<std::string> ChallengeMNG::CreateUserNotifications() const { return {}; }
float ChallengeMNG::GetDurationProgressLerper(float, int) { return {}; }
engine::DateTime ChallengeMNG::ParseDateTimeFromString(const std::string&, bool) { return {}; }
void ChallengeMNG::OnStart() {}
void ChallengeMNG::OnProfileLoaded(int) {}

ENGINE_COMPONENT(ChallengeMNG);

}  // namespace kickvane
