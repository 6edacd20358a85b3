/*
 * Copies values from the career's managers into the profile data owned by PlayerMNG, field by
 * field as they change. OnGetDataFinished takes the pointer to that data and attaches the
 * handlers; until it or UpdateData has run, the handlers for single fields find a null pointer and
 * do nothing. UpdateGoals, UpdateMatches and UpdateClub are attached to no event here and have to
 * be called directly.
 */
#include "game/Career/ProfileDataUpdater.h"

#include "game/Career/PlayerMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Career/UserProfileData.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Shop/ItemsMNG.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/Tutorial/TutorialManager.h"
#include "game/World/DataManager.h"

namespace kickvane {

void ProfileDataUpdater::UpdateData() {
    // Fetches the pointer itself, so it also works before OnGetDataFinished.
    m_profileData = &PlayerMNG::Required().GetUserProfileData();
    m_profileData->UpdateProfileData();
}

void ProfileDataUpdater::UpdateGoals() {
    // The member pointer selects which statistic is added up over the career.
    if (m_profileData) m_profileData->Goals = DataManager::Required().CareerTotal(&Statistics::Goals);
}

void ProfileDataUpdater::UpdateMatches() {
    if (m_profileData) m_profileData->Matches = DataManager::Required().CareerTotal(&Statistics::Matches);
}

void ProfileDataUpdater::UpdateLifestylePercent() {
    // Does a full update, but only if the sum differs from the stored one: with 20 stored, a sum
    // of 20 does nothing and 25 updates everything.
    if (m_profileData && m_profileData->LifestylePercent != LujoMNG::Required().getSumaLujoComprados()) UpdateData();
}

void ProfileDataUpdater::UpdateClub() {
    if (!m_profileData) return;
    // The club is set first, so that the shirt colour is updated with the new one in place.
    m_profileData->Club = PlayerMNG::Required().EquipoID();
    m_profileData->UpdateShirtColor();
}

void ProfileDataUpdater::OnGetDataFinished() {
    PlayerMNG& player = PlayerMNG::Required();
    // Set before the handlers are attached, so that the first event already finds the data.
    m_profileData = &player.GetUserProfileData();
    player.OnLevelUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateLevel);
    // Coins and gems share one handler, which copies both.
    player.OnCoinsUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateMoney);
    player.OnGemsUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateMoney);
    player.OnExperienceUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateExperience);
    RelacionesMNG::Required().OnAnyRelationUpdated.AddOnce(this, &ProfileDataUpdater::UpdateSocialPercent);
    LujoMNG& luxury = LujoMNG::Required();
    luxury.OnLuxuryItemBoughtCallback.AddOnce(this, &ProfileDataUpdater::UpdateLifestylePercent);
    luxury.OnLuxuryItemRemovedCallback.AddOnce(this, &ProfileDataUpdater::UpdateLifestylePercent);
    // The four skill events lead to the same handler, so a change of one skill copies all four
    // values.
    for (auto* event :
         {&HabilidadesMNG::Required().OnPowerUpdatedCallback, &HabilidadesMNG::Required().OnTechniqueUpdatedCallback,
          &HabilidadesMNG::Required().OnFreekicksUpdatedCallback, &HabilidadesMNG::Required().OnVisionUpdatedCallback})
        event->AddOnce(this, &ProfileDataUpdater::UpdateSkills);
    ItemsMNG::Required().OnEquipmentUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateBoots);
}

void ProfileDataUpdater::UpdateLevel() {
    TutorialManager& tutorial = TutorialManager::Required();
    // The flag is set before the update and only at this step of the tutorial; other level changes
    // leave it alone.
    if (tutorial.IsAt(TutorialManager::TutorialSteps::PostMatchRelations))
        tutorial.IsOnUpdateToLevel2WithTutorialEnabledCase = true;
    // A new level refreshes the whole profile and not just one field.
    UpdateData();
}

void ProfileDataUpdater::UpdateMoney() {
    const PlayerMNG& player = PlayerMNG::Required();
    if (!m_profileData) return;
    m_profileData->Coins = player.Coins();
    m_profileData->Gems = player.Gems();
}

void ProfileDataUpdater::UpdateExperience() {
    if (m_profileData) m_profileData->Experience = PlayerMNG::Required().Experience();
}

void ProfileDataUpdater::UpdateSocialPercent() {
    // Takes the average as RelacionesMNG shows it, so the profile agrees with that figure.
    if (m_profileData) m_profileData->SocialPercent = RelacionesMNG::Required().ShownAverage();
}

void ProfileDataUpdater::UpdateSkills() {
    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    if (!m_profileData) return;
    m_profileData->StatPower = skills.GetPower();
    m_profileData->StatTechnique = skills.GetTechnique();
    m_profileData->StatFreeKicks = skills.GetFreekicks();
    m_profileData->StatVision = skills.GetVision();
}

void ProfileDataUpdater::UpdateBoots() {
    // Called on every equipment change, also when the boots stay the same; copying them again does
    // no harm.
    if (m_profileData) m_profileData->Boots = ItemsMNG::Required().getBotasUsingSlot();
}

ENGINE_COMPONENT(ProfileDataUpdater);

}  // namespace kickvane
