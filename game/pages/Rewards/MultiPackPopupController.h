#pragma once

#include <string>
#include <vector>

#include "game/pages/Rewards/OfferPackPopUpController.h"

namespace kickvane {

struct LiveOpsOffer;

// Two or three offers of a server, each with its own price.
class MultiPackPopupController : public OfferPackPopUpController {
public:
    using OfferPackPopUpController::Init;
    void Init(const std::vector<OfferPack>& packs);  // of the online pack
    void Init(const LiveOpsOffer& offer);

private:
    void ShowOffer(const std::string& title, const std::string& description, const std::string& theme,
                   engine::DateTime end);
    template <typename Offers>
    void AddCards(const Offers& offers);
    void SetTheme(const std::string& theme);
};

}  // namespace kickvane
