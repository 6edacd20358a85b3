/*
 * Owns the profile data that is made on demand and answers whether there is energy for a match.
 * The remaining setters and event handlers leave the player as he is, and a body with "return {}"
 * gives the empty value of its type: 0, false, a null pointer or default Stats. Its tasks end
 * without waiting for anything.
 */
#include "game/Career/PlayerMNG.h"

#include "game/Career/UserProfileData.h"

namespace kickvane {

PlayerMNG::PlayerMNG() {}
// Defined here, where UserProfileData is a complete type, which std::unique_ptr needs in order to
// delete one.
PlayerMNG::~PlayerMNG() {}
void PlayerMNG::InitializeVars(int, std::string, int, int, bool, int, int) {}
void PlayerMNG::UpdateName(const std::string&) {}
void PlayerMNG::UpdateAge(int) {}
void PlayerMNG::UpdateEquipo(int) {}
void PlayerMNG::UpdateStatus(StatusPlayer) {}
int PlayerMNG::getExperiencePercent() const { return {}; }
int PlayerMNG::getPreviousLevelMaxExperience() const { return {}; }
int PlayerMNG::ExperienceOfLevel(int) { return {}; }
void PlayerMNG::AddExperience(int, const std::string&) {}
int PlayerMNG::GetPowerLevel() const { return {}; }
bool PlayerMNG::HasCoins(int, bool) const { return {}; }
void PlayerMNG::AddCoins(int, bool) {}
void PlayerMNG::AddGems(int) {}
void PlayerMNG::AddEnergyPieces(int, bool) {}
void PlayerMNG::SetEnergyPiecesWithoutSave(int) {}
void PlayerMNG::SaveEnergyData() {}
// Needs at least 4 pieces: 4 gives true, 3 gives false. The function passed in is not called.
bool PlayerMNG::CheckMatchEnergy(std::function<void()>) { return m_energyPieces > 3; }
int PlayerMNG::CheckStatusConvocado() { return {}; }
int PlayerMNG::MatchSummonStatus() const { return {}; }
bool PlayerMNG::IsFirstTimeNotSummoned() { return {}; }
void PlayerMNG::ClearFirstTimeNotSummoned() {}
void PlayerMNG::SetFixturesRemainingToRenegotiate(int) {}
void PlayerMNG::SetNegotiationRetriesRemaining() {}
void PlayerMNG::DecreaseNegotiationRetries() {}
void PlayerMNG::OnPlayerWeekChanged() {}
void PlayerMNG::AddNewXPBooster(const std::string&) {}
// The result is a null pointer for any name, so callers must check it.
XPBooster* PlayerMNG::SearchXPBoosterBought(const std::string&) const { return {}; }
void PlayerMNG::EquipXPBoosterByIndex(int) {}
void PlayerMNG::EquipXPBoosterByObject(const XPBooster*) {}
void PlayerMNG::UpdateXPBoosterDuration() {}
void PlayerMNG::SaveAllXPBooster() {}
void PlayerMNG::LoadAllXPBooster(int) {}
UserProfileData& PlayerMNG::GetUserProfileData() {
    // Made on the first call and the same object from then on. ProfileDataUpdater keeps its
    // address, so replacing it would leave that pointer dangling.
    if (!m_userProfileData) m_userProfileData = std::make_unique<UserProfileData>();
    return *m_userProfileData;
}
void PlayerMNG::LevelUpdated() {}
// The co_return makes this a coroutine, so callers can await it like one that has work to do.
engine::Task<> PlayerMNG::LoadData(int) { co_return; }
engine::Task<> PlayerMNG::InitPlayerData() { co_return; }
void PlayerMNG::SaveData() {}
void PlayerMNG::ResetData() {}
void PlayerMNG::Init(const Stats&) {}
PlayerMNG::Stats PlayerMNG::GetStats() const { return {}; }
void PlayerMNG::OnStart() {}
void PlayerMNG::OnProfileLoaded(int) {}
bool PlayerMNG::ReadStats(const std::string&) { return {}; }
engine::Task<> PlayerMNG::ReadStatsOrStartNew(int) { co_return; }
void PlayerMNG::ReadEnergy(int) {}
void PlayerMNG::FollowSeason() {}
void PlayerMNG::CountSpending(int) {}
engine::Task<> PlayerMNG::OfferEnergy(std::function<void()> onClose) { co_return; }

ENGINE_COMPONENT(PlayerMNG);

}  // namespace kickvane
