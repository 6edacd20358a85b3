#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

class UserProfileData;

// Keeps the public profile in step with the managers that it copies from.
class ProfileDataUpdater : public engine::Component, public engine::Single<ProfileDataUpdater> {
public:
    void UpdateData();
    void UpdateTransferValue() { UpdateData(); }
    void UpdateCups() { UpdateData(); }
    void UpdateAge() { UpdateData(); }
    void UpdateGoals();
    void UpdateMatches();
    void UpdateLifestylePercent();
    void UpdateClub();
    // From now on every change of a manager reaches the profile at once. Nothing calls it yet.
    void OnGetDataFinished();

private:
    void UpdateLevel();
    void UpdateMoney();
    void UpdateExperience();
    void UpdateSocialPercent();
    void UpdateSkills();
    void UpdateBoots();

    engine::Ref<UserProfileData> m_profileData;  // none until the first refresh
};

}  // namespace kickvane
