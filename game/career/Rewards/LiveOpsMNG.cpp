#include "game/career/Rewards/LiveOpsMNG.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Saving/CareerFile.h"
#include "game/pages/Rewards/DoubleGemsPopupConfigurer.h"
#include "game/pages/Rewards/MultiPackPopupController.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/system/Saving/SaveFile.h"
#include "game/widgets/Parts/OfferTime.h"

namespace kickvane {

ENGINE_LASTING(LiveOpsMNG);

namespace {
const CareerFile HistoryFile("PurchaseHistory");
}

void LiveOpsMNG::DescribeFields(engine::FieldList& fields) { fields("doublesGems", DoubleHC); }

void LiveOpsMNG::OnStart() {
    PlayerMNG::Required().OnUserProfileDataLoadedCallback.AddOnce(this, &LiveOpsMNG::LoadPurchaseHistory);
    IAPHelper::Instance().OnPackBought.AddOnce(this, &LiveOpsMNG::OnPackBought);
}

const LiveOpsOffer* LiveOpsMNG::RunningOffer() const {
    return BundleOffer && !OfferTime::IsOver(BundleOffer->EndDate) ? BundleOffer.get() : nullptr;
}
bool LiveOpsMNG::IsDoublingGems() const { return DoubleHC && !OfferTime::IsOver(DoubleHCEndDate); }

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
    std::vector<std::string> gifts;
    {
        const engine::Files::Together together;
        gifts = PackContent::Give(sold->Content);
        SavePurchase(sold->ID);
    }
    CrateLocalRewardFlow::LaunchCrateGachaPanel(gifts, Crate::Type::ELITE, CrateLocalRewardFlow::DuplicatedItems());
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

// --- popups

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

engine::OrderedMap<std::string, engine::Json> LiveOpsMNG::GetCustomDataFromObject(
    const engine::OrderedMap<std::string, std::string>& data, const std::string& key) {
    engine::OrderedMap<std::string, engine::Json> members;
    const engine::Json object = engine::Json::ParseOrThrow(data.At(key));
    for (std::size_t i = 0; i < object.Names().size(); ++i) members[object.Names()[i]] = object.Items()[i];
    return members;
}

}  // namespace kickvane
