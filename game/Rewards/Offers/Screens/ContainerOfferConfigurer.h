#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/Rewards/Offers/PackContent.h"
#include "game/Shop/IOnBuyListener.h"

namespace kickvane {

struct LiveOpsBundle;
struct OfferPack;

// The card of an offer in a list: its things side by side, the discount and the price.
class ContainerOfferConfigurer : public engine::Component, public IOnBuyListener {
public:
    void SetConfig(const OfferPack& pack);
    void SetConfig(const LiveOpsBundle& bundle);

    void OnButtonBuyClicked();
    void OnIAPProcessSuccess(const std::string&) override { DisableWhenSoldOut(); }

private:
    void Show(const std::vector<PackContent>& contents, const std::string& price, const std::string& percent);
    void DisableWhenSoldOut();

    std::string m_storeId, m_bundleId;
};

}  // namespace kickvane
