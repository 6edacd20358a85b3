#include "game/pages/Shop/ContainerOfferConfigurer.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/career/Rewards/OfferPack.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/PriceTextFormatter.h"
#include "game/pages/Rewards/OfferSlots.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/pages/Shop/PackStore.h"
#include "game/widgets/Parts/OfferPrice.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerOfferConfigurer);

using engine::Label;

void ContainerOfferConfigurer::SetConfig(const OfferPack& pack) {
    m_purchaseId = pack.Id;
    Find<OfferSlots>("Items")->Show(pack.Content);
    SetBuyButton(OfferPrice::Of(pack), pack.Percent);
}

void ContainerOfferConfigurer::SetConfig(const LiveOpsBundle& bundle) {
    ContainerType = Type::BUNDLE;
    m_purchaseId = bundle.PurchaseID;
    m_bundleId = bundle.ID;
    Find<OfferSlots>("Items")->Show(bundle.Content);
    const std::string price = PackStore::PriceOf(bundle.PurchaseID);
    SetBuyButton(price.empty() ? PriceTextFormatter::NoPrice : price, std::to_string(bundle.Discount));
}

void ContainerOfferConfigurer::SetBuyButton(const std::string& price, const std::string& percent) {
    Find<Label>("Offer/Label_Number")->SetText(engine::LocalizedPercent(percent));
    OfferPrice::Show(*Find<Label>("Button_Buy/Label_Buy"), price);
    OfferPrice::ShowOld(*Find<Label>("Label_Price_Old"), price, percent);
    auto* buy = Find<engine::Button>("Button_Buy");
    buy->Tapped.AddOnce(this, &ContainerOfferConfigurer::OnButtonBuyClicked);
    buy->SetInteractive(!MaxPurchases());
    DisableOfferPanel();
}

bool ContainerOfferConfigurer::MaxPurchases() const {
    return ContainerType == Type::BUNDLE ? LiveOpsMNG::Required().IsSoldOut(m_bundleId)
                                         : !OffersMNG::Required().FindOnSale(m_purchaseId);
}

void ContainerOfferConfigurer::OnButtonBuyClicked() {
    IAPHelper::Instance().BuyItem(m_purchaseId, ItemTab::PACK, this);
}

void ContainerOfferConfigurer::OnIAPProcessSuccess(const std::string&) {
    if (!MaxPurchases()) return;
    DisableBuyButton();
    After(1.5F, &ContainerOfferConfigurer::DisableOfferPanel);
}

void ContainerOfferConfigurer::DisableBuyButton() { Find<engine::Button>("Button_Buy")->SetInteractive(false); }
void ContainerOfferConfigurer::DisableOfferPanel() { Child("Disabled")->SetActive(MaxPurchases()); }

}  // namespace kickvane
