/*
 * Fills an offer card from either a stored pack or a live bundle and sends its buy button to the
 * in-app purchase helper. Both SetConfig overloads keep the store id for that tap and share Show
 * for the visible parts. Only the bundle overload sets m_bundleId, which the sold-out check needs,
 * both after setup and after a successful purchase.
 */
#include "game/Rewards/Offers/Screens/ContainerOfferConfigurer.h"

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/Rewards/Offers/LiveOpsMNG.h"
#include "game/Rewards/Offers/OfferPack.h"
#include "game/Rewards/Offers/Screens/OfferPrice.h"
#include "game/Rewards/Offers/Screens/OfferSlots.h"
#include "game/Shop/IAPHelper.h"
#include "game/Shop/PackStore.h"
#include "game/Shop/PriceTextFormatter.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerOfferConfigurer);

using engine::Label;

void ContainerOfferConfigurer::SetConfig(const OfferPack& pack) {
    m_storeId = pack.StoreID;
    Show(pack.Content, pack.LocalizedPrice, pack.Percent);
}

void ContainerOfferConfigurer::SetConfig(const LiveOpsBundle& bundle) {
    m_storeId = bundle.PurchaseID;
    m_bundleId = bundle.ID;
    const std::string price = PackStore::PriceOf(bundle.PurchaseID);
    // A bundle without a known store price shows the NoPrice text instead of an empty label.
    Show(bundle.Content, price.empty() ? PriceTextFormatter::NoPrice : price, std::to_string(bundle.Discount));
    DisableWhenSoldOut();
}

void ContainerOfferConfigurer::Show(const std::vector<PackContent>& contents, const std::string& price,
                                    const std::string& percent) {
    Find<OfferSlots>("Items")->Show(contents);
    Find<Label>("Offer/Label_Number")->SetText(engine::format("-{}%", percent));
    OfferPrice::Show(*Find<Label>("Button_Buy/Label_Buy"), price);
    OfferPrice::ShowOld(*Find<Label>("Label_Price_Old"), price, percent);
    Find<engine::Button>("Button_Buy")->Tapped.Add(this, &ContainerOfferConfigurer::OnButtonBuyClicked);
}

void ContainerOfferConfigurer::OnButtonBuyClicked() { IAPHelper::Instance().BuyItem(m_storeId, ItemTab::PACK, this); }

void ContainerOfferConfigurer::DisableWhenSoldOut() {
    const auto* offers = LiveOpsMNG::Instance();
    // For a card set up from a pack m_bundleId is empty, so a successful purchase leaves its
    // button usable.
    if (m_bundleId.empty() || !offers || !offers->IsSoldOut(m_bundleId)) return;
    Find<engine::Button>("Button_Buy")->SetInteractive(false);
    Child("Disabled")->SetActive(true);
}

}  // namespace kickvane
