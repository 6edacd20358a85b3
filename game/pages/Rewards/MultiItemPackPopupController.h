#pragma once

#include "game/pages/Rewards/OfferPackPopUpController.h"

namespace kickvane {

// The only pack of a server's offer, shown big.
class MultiItemPackPopupController : public OfferPackPopUpController {
public:
    void Init(const OffersMNG::PackRef& pack) override;
};

}  // namespace kickvane
