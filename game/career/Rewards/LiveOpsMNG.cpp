#include "game/career/Rewards/LiveOpsMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/storage/Files.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Saving/CareerFile.h"
#include "game/system/Saving/SaveFile.h"

namespace kickvane {

ENGINE_LASTING(LiveOpsMNG);

namespace {
const CareerFile HistoryFile("PurchaseHistory");
}

void LiveOpsMNG::DescribeFields(engine::FieldList& fields) { fields("doublesGems", DoubleHC); }

void LiveOpsMNG::OnStart() {
    PlayerMNG::Required().OnUserProfileDataLoadedCallback.AddOnce(this, &LiveOpsMNG::LoadPurchaseHistory);
}

const LiveOpsOffer* LiveOpsMNG::RunningOffer() const {
    return BundleOffer && engine::Clock::UtcNow() < BundleOffer->EndDate ? BundleOffer.get() : nullptr;
}
bool LiveOpsMNG::IsDoublingGems() const { return DoubleHC && engine::Clock::UtcNow() < DoubleHCEndDate; }

// --- purchases

bool LiveOpsMNG::IsSoldOut(const std::string& bundleId) const {
    return std::ranges::count(m_purchaseHistory, bundleId) >= MaxPurchases;
}

const LiveOpsBundle* LiveOpsMNG::FindOnSale(const std::string& purchaseId) const {
    if (!RunningOffer()) return nullptr;
    const auto bundle = std::ranges::find(BundleOffer->Bundles, purchaseId, &LiveOpsBundle::PurchaseID);
    return bundle == BundleOffer->Bundles.end() || IsSoldOut(bundle->ID) ? nullptr : &*bundle;
}

void LiveOpsMNG::OnPackBought(const std::string& storeId) {
    if (!BundleOffer) return;
    const auto sold = std::ranges::find(BundleOffer->Bundles, storeId, &LiveOpsBundle::PurchaseID);
    if (sold == BundleOffer->Bundles.end()) return;
    std::vector<Gift> gifts;
    {
        const engine::Files::Together together;
        gifts = PackContent::Give(sold->Content);
        SavePurchase(sold->ID);
    }
    CrateLocalRewardFlow::LaunchCrateGachaPanel(gifts, Crate::Type::ELITE);
}

void LiveOpsMNG::SavePurchase(const std::string& bundleId) {
    m_purchaseHistory.push_back(bundleId);
    SavePurchaseHistory();
}

void LiveOpsMNG::LoadPurchaseHistory() {
    m_purchaseHistory.clear();
    HistoryFile.Load(CareerFile::Profile(), [this](const engine::Json& ids) {
        for (const engine::Json& id : ids.Items()) m_purchaseHistory.push_back(id.Text());
    });
}

void LiveOpsMNG::SavePurchaseHistory() const {
    engine::Json ids = engine::Json::List();
    for (const std::string& id : m_purchaseHistory) ids.Add(id);
    SaveFile(HistoryFile.Path(CareerFile::Profile())).WriteText(ids.WriteTyped());
}

engine::OrderedMap<std::string, engine::Json> LiveOpsMNG::GetCustomDataFromObject(
    const engine::OrderedMap<std::string, std::string>& data, const std::string& key) {
    engine::OrderedMap<std::string, engine::Json> members;
    const engine::Json object = engine::Json::ParseOrThrow(data.At(key));
    for (std::size_t i = 0; i < object.Names().size(); ++i) members[object.Names()[i]] = object.Items()[i];
    return members;
}

}  // namespace kickvane
