#pragma once

#include "game/Rewards/Offers/Screens/OfferPackPopUpController.h"

namespace kickvane {

// A pack of the season: coins, gems and the epic boots of the player's level.
class SeasonalPackPopUpController : public OfferPackPopUpController {
public:
    void Init(const OffersMNG::PackRef& pack) override;

private:
    void FillBootsContainerInfo(const std::string& bootsId, int level) const;
};

// Its template has no old price; its money flies.
class ChristmasPackPopUpController : public SeasonalPackPopUpController {
public:
    void OnIAPProcessSuccess(const std::string& id) override;
};

class HalloweenPackPopUpController : public SeasonalPackPopUpController {};

}  // namespace kickvane
