#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"
#include "game/career/Rewards/LiveOpsOffer.h"

namespace kickvane {

// What a server offers besides the game's own packs: bundles, and days on which gems count twice. No server sends any
// yet; whoever reads one fills BundleOffer and DoubleHCEndDate.
class LiveOpsMNG : public engine::Component, public engine::Single<LiveOpsMNG> {
public:
    static constexpr int MaxPurchases = 3;  // of the same bundle

    std::unique_ptr<LiveOpsOffer> BundleOffer;
    engine::DateTime DoubleHCEndDate;  // UTC
    bool DoubleHC = false;

    const LiveOpsOffer* RunningOffer() const;  // or none
    bool IsDoublingGems() const;

    // The ids of bought bundles, one for each purchase.
    const std::vector<std::string>& PurchaseHistory() const { return m_purchaseHistory; }
    bool IsSoldOut(const std::string& bundleId) const;
    const LiveOpsBundle* FindOnSale(const std::string& purchaseId) const;  // or none
    void SavePurchase(const std::string& bundleId);

    void RequestLiveOps() {}
    void ShowWidget() {}
    // The members of an object that is kept as a text.
    static engine::OrderedMap<std::string, engine::Json> GetCustomDataFromObject(
        const engine::OrderedMap<std::string, std::string>& data, const std::string& key);

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnPackBought(const std::string& storeId);

private:
    void LoadPurchaseHistory();
    void SavePurchaseHistory() const;

    std::vector<std::string> m_purchaseHistory;
};

}  // namespace kickvane
