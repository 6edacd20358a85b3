#include "game/career/Player/ProfileDataUpdater.h"

#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"

namespace kickvane {

void ProfileDataUpdater::UpdateData() { PlayerMNG::Required().GetUserProfileData().UpdateProfileData(); }

void ProfileDataUpdater::OnGetDataFinished() {
    PlayerMNG& player = PlayerMNG::Required();
    player.OnLevelUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateData);
    player.OnCoinsUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateData);
    player.OnGemsUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateData);
    player.OnExperienceUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateData);
    RelacionesMNG::Required().OnAnyRelationUpdated.AddOnce(this, &ProfileDataUpdater::UpdateData);
    LujoMNG& luxury = LujoMNG::Required();
    luxury.OnLuxuryItemBoughtCallback.AddOnce(this, &ProfileDataUpdater::UpdateData);
    luxury.OnLuxuryItemRemovedCallback.AddOnce(this, &ProfileDataUpdater::UpdateData);
    for (auto* event :
         {&HabilidadesMNG::Required().OnPowerUpdatedCallback, &HabilidadesMNG::Required().OnTechniqueUpdatedCallback,
          &HabilidadesMNG::Required().OnFreekicksUpdatedCallback, &HabilidadesMNG::Required().OnVisionUpdatedCallback})
        event->AddOnce(this, &ProfileDataUpdater::UpdateData);
    ItemsMNG::Required().OnEquipmentUpdatedCallback.AddOnce(this, &ProfileDataUpdater::UpdateData);
}

ENGINE_LASTING(ProfileDataUpdater);

}  // namespace kickvane
