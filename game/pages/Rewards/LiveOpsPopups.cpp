#include "game/pages/Rewards/LiveOpsPopups.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/pages/Rewards/DoubleGemsPopupConfigurer.h"
#include "game/pages/Rewards/MultiPackPopupController.h"
#include "game/widgets/Parts/OfferTime.h"

namespace kickvane {

void LiveOpsPopups::ShowDoubleHCPopup() {
    const engine::DateTime end = LiveOpsMNG::Required().DoubleHCEndDate;
    if (OfferTime::IsOver(end)) return;
    if (engine::SceneObject* popup = engine::Instantiate("Assets/ArtRes/Prefabs/Offers/P_DoubleGems_PopUp",
                                                         engine::Scenes::Find("/Menu_ROOT/UI Root")))
        popup->Require<DoubleGemsPopupConfigurer>().Init(end);
}

void LiveOpsPopups::ShowLiveOpsOfferPopup() {
    const LiveOpsOffer* offer = LiveOpsMNG::Required().RunningOffer();
    if (!offer) return;
    if (engine::SceneObject* popup = engine::Instantiate("Assets/ArtRes/Prefabs/Offers/P_MultiPack_PopUp",
                                                         engine::Scenes::Find("/Menu_ROOT/UI Root")))
        popup->Require<MultiPackPopupController>().Init(*offer);
}

}  // namespace kickvane
