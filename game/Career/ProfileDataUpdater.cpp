#include "game/Career/ProfileDataUpdater.h"

namespace kickvane {

void ProfileDataUpdater::UpdateData() {}
void ProfileDataUpdater::UpdateGoals() {}
void ProfileDataUpdater::UpdateMatches() {}
void ProfileDataUpdater::UpdateLifestylePercent() {}
void ProfileDataUpdater::UpdateClub() {}
void ProfileDataUpdater::OnGetDataFinished() {}
void ProfileDataUpdater::UpdateLevel() {}
void ProfileDataUpdater::UpdateCoins() {}
void ProfileDataUpdater::UpdateGems() {}
void ProfileDataUpdater::UpdateExperience() {}
void ProfileDataUpdater::UpdateSocialPercent() {}
void ProfileDataUpdater::UpdateSkills() {}
void ProfileDataUpdater::UpdateBoots() {}

ENGINE_COMPONENT(ProfileDataUpdater);

}  // namespace kickvane
