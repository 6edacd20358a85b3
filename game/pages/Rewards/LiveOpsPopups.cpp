#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/pages/Rewards/DoubleGemsPopupConfigurer.h"
#include "game/pages/Rewards/MultiPackPopupController.h"
#include "game/widgets/Parts/OfferTime.h"

// What the running offers show.
namespace kickvane {

void LiveOpsMNG::ShowDoubleHCPopup() const {
    if (OfferTime::IsOver(DoubleHCEndDate)) return;
    if (engine::SceneObject* popup = engine::Instantiate("Assets/ArtRes/Prefabs/Offers/P_DoubleGems_PopUp",
                                                         engine::Scenes::Find("/Menu_ROOT/UI Root")))
        popup->Require<DoubleGemsPopupConfigurer>().Init(DoubleHCEndDate);
}

void LiveOpsMNG::ShowLiveOpsOfferPopup() const {
    const LiveOpsOffer* offer = RunningOffer();
    if (!offer) return;
    if (engine::SceneObject* popup = engine::Instantiate("Assets/ArtRes/Prefabs/Offers/P_MultiPack_PopUp",
                                                         engine::Scenes::Find("/Menu_ROOT/UI Root")))
        popup->Require<MultiPackPopupController>().Init(*offer);
}

}  // namespace kickvane
