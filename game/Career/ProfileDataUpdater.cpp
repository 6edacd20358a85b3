#include "game/Career/ProfileDataUpdater.h"

#include "game/Career/PlayerMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Career/UserProfileData.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Shop/ItemsMNG.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/World/DataManager.h"

namespace kickvane {

void ProfileDataUpdater::UpdateData() {
    PlayerMNG* player = PlayerMNG::Instance();
    if (!player) return;
    m_profileData = &player->GetUserProfileData();
    m_profileData->UpdateProfileData();
}

void ProfileDataUpdater::UpdateGoals() {
    DataManager* data = DataManager::Instance();
    if (m_profileData && data) m_profileData->Goals = data->ClubCareerStats().Goals + data->NationCareerStats().Goals;
}

void ProfileDataUpdater::UpdateMatches() {
    DataManager* data = DataManager::Instance();
    if (m_profileData && data)
        m_profileData->Matches = data->ClubCareerStats().Matches + data->NationCareerStats().Matches;
}

void ProfileDataUpdater::UpdateLifestylePercent() {
    const LujoMNG* luxury = LujoMNG::Instance();
    if (m_profileData && luxury && m_profileData->LifestylePercent != luxury->getSumaLujoComprados()) UpdateData();
}

void ProfileDataUpdater::UpdateClub() {
    const PlayerMNG* player = PlayerMNG::Instance();
    if (!m_profileData || !player) return;
    m_profileData->Club = player->EquipoID();
    m_profileData->UpdateShirtColor();
}

void ProfileDataUpdater::OnGetDataFinished() {
    PlayerMNG* player = PlayerMNG::Instance();
    if (!player) return;
    m_profileData = &player->GetUserProfileData();
    player->OnLevelUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateData);
    player->OnCoinsUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateMoney);
    player->OnGemsUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateMoney);
    player->OnExperienceUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateExperience);
    if (RelacionesMNG* relations = RelacionesMNG::Instance())
        relations->OnAnyRelationUpdated.AddOnce(this, &ProfileDataUpdater::UpdateSocialPercent);
    if (LujoMNG* luxury = LujoMNG::Instance()) {
        luxury->OnLuxuryItemBoughtCallback.AddOnce(this, &ProfileDataUpdater::UpdateLifestylePercent);
        luxury->OnLuxuryItemRemovedCallback.AddOnce(this, &ProfileDataUpdater::UpdateLifestylePercent);
    }
    if (HabilidadesMNG* skills = HabilidadesMNG::Instance())
        for (auto* event : {&skills->OnPowerUpdatedCallback, &skills->OnTechniqueUpdatedCallback,
                            &skills->OnFreekicksUpdatedCallback, &skills->OnVisionUpdatedCallback})
            event->AddOnce(this, &ProfileDataUpdater::UpdateSkills);
    if (ItemsMNG* items = ItemsMNG::Instance())
        items->OnEquipmentUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateBoots);
}

void ProfileDataUpdater::UpdateMoney() {
    const PlayerMNG* player = PlayerMNG::Instance();
    if (!m_profileData || !player) return;
    m_profileData->Coins = player->Coins();
    m_profileData->Gems = player->Gems();
}

void ProfileDataUpdater::UpdateExperience() {
    const PlayerMNG* player = PlayerMNG::Instance();
    if (m_profileData && player) m_profileData->Experience = player->Experience();
}

void ProfileDataUpdater::UpdateSocialPercent() {
    const RelacionesMNG* relations = RelacionesMNG::Instance();
    if (m_profileData && relations) m_profileData->SocialPercent = relations->GetPromedioRelaciones();
}

void ProfileDataUpdater::UpdateSkills() {
    const HabilidadesMNG* skills = HabilidadesMNG::Instance();
    if (!m_profileData || !skills) return;
    m_profileData->StatPower = skills->GetPower();
    m_profileData->StatTechnique = skills->GetTechnique();
    m_profileData->StatFreeKicks = skills->GetFreekicks();
    m_profileData->StatVision = skills->GetVision();
}

void ProfileDataUpdater::UpdateBoots() {
    const ItemsMNG* items = ItemsMNG::Instance();
    if (m_profileData && items) m_profileData->Boots = items->getBotasUsingSlot();
}

ENGINE_COMPONENT(ProfileDataUpdater);

}  // namespace kickvane
