#pragma once

#include "game/Rewards/Offers/Screens/OfferPackPopUpController.h"

namespace kickvane {

// The pack for new players: boots, coins and gems.
class StarterPackPopupController : public OfferPackPopUpController {
public:
    void Init(const OffersMNG::PackRef& pack) override;
};

}  // namespace kickvane
