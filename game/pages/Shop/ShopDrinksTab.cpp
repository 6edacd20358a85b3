// The shop's first tab: offers, crates, boosters, energy and drinks.
#include "game/career/Rewards/CratesMNG.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Shop/ComprableDrink.h"
#include "game/career/Shop/ComprableEnergy.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Shop/ContainerOfferConfigurer.h"
#include "game/pages/Shop/ContainerOfferHeader.h"
#include "game/pages/Shop/OnlineCrateConfigurer.h"
#include "game/pages/Shop/ShopCrateConfigurer.h"
#include "game/pages/Shop/ShopDrinkCards.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/widgets/Parts/OfferTime.h"

namespace kickvane {

using engine::SceneObject;

void ShopGUI::PopulateDrinkTab() {
    ShopMNG::Required().CheckForBackendConnection([self = engine::Ref(this)](bool) {
        if (self) self->PopulateEnergyTab();
    });
}

void ShopGUI::PopulateEnergyTab() {
    SceneObject& list = *TableOf("Drinks");
    SpawnLevelOffers(list);
    SpawnOnlineOffers(list);
    SpawnCratesContainer(list);
    SpawnXpBoosterContainers(*list.Child("Container_Table_Xp_Booster"));
    SpawnEnergyContainers(*list.Child("Container_Energy_Shop_Table"));
    SpawnDrinksContainers(*list.Child("Container_SkillsRelations_Shop_Table"));
    Reposition(&list);
}

void ShopGUI::ScrollToSection(const char* table) {
    m_scroll->StopMoving();
    m_scroll->MoveBy(-m_scroll->WayFromMiddle(*TableOf("Drinks")->Child(table)));
    m_scroll->Restrict(true);
}

// --- offers

namespace {

// The table below the header; both are shown only when there is something to sell.
SceneObject& OpenSection(SceneObject& list, const std::string& name, bool isOpen) {
    SceneObject& table = *list.Child("Container_Table_" + name);
    table.SetActive(isOpen);
    list.Child("Container_Header_" + name)->SetActive(isOpen);
    return table;
}

void ShowHeader(const SceneObject& list, const std::string& name, const std::string& title, engine::DateTime end) {
    auto* header = list.Find<ContainerOfferHeader>("Container_Header_" + name);
    header->SetHeaderTitle(title);
    header->SetEndTime(end);
}

}  // namespace

template <typename Offer>
void ShopGUI::AddOffer(ShopCards& cards, const Offer& offer) {
    if (SceneObject* card = cards.Next("Container_Offer")) card->Require<ContainerOfferConfigurer>().SetConfig(offer);
}

void ShopGUI::SpawnLevelOffers(SceneObject& list) {
    const OffersMNG::PackRef pack = OffersMNG::Required().ActivePack();
    SceneObject& table = OpenSection(list, "LevelOffers", pack && !OfferTime::IsOver(pack->ExpirationDate));
    ShopCards cards(table);
    if (table.IsActiveSelf()) {
        ShowHeader(list, "LevelOffers", pack->LocalizedName(), pack->ExpirationDate);
        AddOffer(cards, *pack);
    }
    cards.Finish();
}

// Of a server.
void ShopGUI::SpawnOnlineOffers(SceneObject& list) {
    const OnlinePack* online = OnlinePack::AllOwned() ? nullptr : OffersMNG::Required().OnlinePackObject.get();
    const LiveOpsOffer* bundles = online ? nullptr : LiveOpsMNG::Required().RunningOffer();
    ShopCards cards(OpenSection(list, "OnlineOffers", online || bundles));
    if (online) {
        ShowHeader(list, "OnlineOffers", online->Title, online->EndDate);
        for (const OfferPack& pack : online->Packs)
            if (!OffersMNG::MaxPurchases(pack.OnlineId, LiveOpsMNG::MaxPurchases)) AddOffer(cards, pack);
    } else if (bundles) {
        ShowHeader(list, "OnlineOffers", bundles->Title, bundles->EndDate);
        for (const LiveOpsBundle& bundle : bundles->Bundles) AddOffer(cards, bundle);
    }
    cards.Finish();
}

// --- the other sections

void ShopGUI::SpawnCratesContainer(SceneObject& list) {
    using enum Crate::Type;
    CratesMNG& crates = CratesMNG::Required();
    auto* online = list.Find<OnlineCrateConfigurer>("Container_Offer_Gacha");
    online->Object().SetActive(crates.SpecialCrateInfoIsLoaded);
    if (crates.SpecialCrateInfoIsLoaded) online->SetConfig(crates.OnlineCrate);

    ShopCards cards(*list.Child("Container_Table_Gacha"));
    for (const Crate::Type type : {BIG, CHAMPION, ELITE})
        if (SceneObject* card = cards.Next("Container_Crate"))
            card->Require<ShopCrateConfigurer>().SetConfig(this, type, true);
    cards.Finish();
}

void ShopGUI::SpawnXpBoosterContainers(SceneObject& table) {
    ShopCards cards(table);
    for (const auto& [name, drink] : ShopMNG::Required().GetDrinks())
        if (drink->IsXPBooster()) AddCard<ShopXPBoosterConfigurer>(cards, "xp_booster/Container_Booster_XP", name);
    cards.Finish();
}

void ShopGUI::SpawnDrinksContainers(SceneObject& table) {
    ShopCards cards(table);
    for (const auto& [name, drink] : ShopMNG::Required().GetEnergyItems())
        if (drink->SkillPoints() + drink->SocialPoints() > 0)
            AddCard<ShopSkillDrinkConfigurer>(cards, "Container_SkillsRelations_Shop", name);
    cards.Finish();
}

}  // namespace kickvane
