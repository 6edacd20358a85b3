/*
 * Counts down to the end date of the double gems in the header's label, and passes a callback that
 * destroys the header's own object.
 */
#include "game/Rewards/Offers/Screens/DoubleGemsHeaderConfigurer.h"

#include "engine/ui/Label.h"
#include "game/Rewards/Offers/LiveOpsMNG.h"
#include "game/Rewards/Offers/Screens/OfferTime.h"

namespace kickvane {

ENGINE_COMPONENT(DoubleGemsHeaderConfigurer);

void DoubleGemsHeaderConfigurer::Init() {
    Run(OfferTime::CountDown(*Find<engine::Label>("Container_LimitedOffer/Label_Time"),
                             LiveOpsMNG::Required().DoubleHCEndDate, [this] { Object().Destroy(); }));
}

}  // namespace kickvane
