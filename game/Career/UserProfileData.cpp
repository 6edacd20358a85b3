/*
 * Leaves the profile as it is: the methods without a result change nothing, and the queries answer
 * with empty values, so HasBought is false for each item, the profile id is 0 and the save path is
 * empty.
 */
#include "game/Career/UserProfileData.h"

namespace kickvane {

UserProfileData::UserProfileData() {}
void UserProfileData::UpdateProfileData() {}
void UserProfileData::SetDefaultAppearance() {}
void UserProfileData::LoadPlayerPrefHair() {}
void UserProfileData::SavePlayerPrefHairTattoo() {}
void UserProfileData::LoadBoughtItems() {}
void UserProfileData::SaveAppearanceToDisk() {}
void UserProfileData::UpdateCups() {}
void UserProfileData::UpdateShirtColor() {}
bool UserProfileData::HasBought(const std::string&) const { return {}; }
int UserProfileData::GetAppearanceProfileId() { return {}; }
std::string UserProfileData::GetAppearanceSavePath() { return {}; }


}  // namespace kickvane
