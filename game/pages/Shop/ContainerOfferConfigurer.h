#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/career/Shop/IOnBuyListener.h"

namespace kickvane {

struct LiveOpsBundle;
struct OfferPack;

// The card of an offer in a list: its things side by side, the discount and the price.
class ContainerOfferConfigurer : public engine::Component, public IOnBuyListener {
public:
    enum class Type { PACK, BUNDLE };
    Type ContainerType = Type::PACK;

    void SetConfig(const OfferPack& pack);
    void SetConfig(const LiveOpsBundle& bundle);
    void OnButtonBuyClicked();
    // It has been bought as often as it is sold.
    bool MaxPurchases() const;
    void OnIAPProcessSuccess(const std::string&) override;

private:
    void SetBuyButton(const std::string& price, const std::string& percent);
    void DisableBuyButton();
    void DisableOfferPanel();

    std::string m_purchaseId, m_bundleId;
};

}  // namespace kickvane
