// The shop's first tab: offers, crates, boosters, energy and drinks.
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/Career/Screens/SocialRelationsPopupController.h"
#include "game/Framework/OvGameManager.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Rewards/Crates/ShopCrateConfigurer.h"
#include "game/Rewards/Offers/LiveOpsMNG.h"
#include "game/Rewards/Offers/OffersMNG.h"
#include "game/Rewards/Offers/Screens/ContainerOfferConfigurer.h"
#include "game/Rewards/Offers/Screens/ContainerOfferHeader.h"
#include "game/Rewards/Offers/Screens/OfferTime.h"
#include "game/Shop/Comprable.h"
#include "game/Shop/Screens/ShopDrinkCards.h"
#include "game/Shop/Screens/ShopGUI.h"
#include "game/Training/Screens/TrainingSkillsPopupController.h"
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {

using engine::SceneObject;

// The guide shows a new player where energy comes from, and keeps the rest for later.
static bool ShowsEnergyOnly() {
    const auto* tutorial = TutorialManager::Instance();
    // Steps are compared by their order in the enum, so a step added before Boosters also counts
    // as energy only. Without a tutorial manager the whole tab is shown.
    return tutorial && tutorial->PlayingTutorial() && tutorial->CurrentStep < TutorialManager::TutorialSteps::Boosters;
}

void ShopGUI::PopulateDrinkTab() {
    SceneObject* list = TableOf("Drinks");
    if (!list) return;
    // Switches on every part that may be seen, so it has to come before the offers, which hide
    // their own header and table again when there is nothing to sell. During the guide only parts
    // with "Energy" in their names stay.
    for (SceneObject* part : list->Children())
        part->SetActive(!ShowsEnergyOnly() || part->Name().find("Energy") != std::string::npos);
    if (!ShowsEnergyOnly()) {
        SpawnLevelOffers(*list);
        SpawnOnlineOffers(*list);
    }
    SpawnCratesContainer(*list->Child("Container_Table_Gacha"));
    SpawnXpBoosterContainers(*list->Child("Container_Table_Xp_Booster"));
    SpawnEnergyContainers(*list->Child("Container_Energy_Shop_Table"));
    SpawnDrinksContainers(*list->Child("Container_SkillsRelations_Shop_Table"));
    // The list is laid out after its tables have been filled and laid out themselves, and only
    // then is the scroll put back to its start.
    Reposition(list);
    m_scroll->ResetPosition();
}

// --- offers

namespace {

// The table below the header, emptied; both are shown only when there is something to sell.
SceneObject& OpenSection(SceneObject& list, const std::string& name, bool isOpen) {
    // Header and table are found by the same ending: "LevelOffers" needs both
    // Container_Table_LevelOffers and Container_Header_LevelOffers in the list.
    SceneObject& table = *list.Child("Container_Table_" + name);
    // Emptied even when the section closes, so cards of an offer that has ended don't linger.
    table.DestroyChildren();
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
void ShopGUI::AddOffer(SceneObject& table, const Offer& offer) {
    // A card that can't be made is left out and the others still appear.
    if (SceneObject* card = MakeCard("Container_Offer", table)) card->Get<ContainerOfferConfigurer>()->SetConfig(offer);
}

void ShopGUI::SpawnLevelOffers(SceneObject& list) {
    const auto* offers = OffersMNG::Instance();
    const OffersMNG::PackRef pack = offers ? offers->ActivePack() : nullptr;
    // No offers manager, no active pack and a pack whose time is over all close the section alike.
    SceneObject& table = OpenSection(list, "LevelOffers", pack && !OfferTime::IsOver(pack->ExpirationDate));
    // The table's own flag holds the condition from above, so beyond this line the pack is known
    // to exist.
    if (!table.IsActiveSelf()) return;
    ShowHeader(list, "LevelOffers", pack->LocalizedName(), pack->ExpirationDate);
    AddOffer(table, *pack);
    Reposition(&table);
}

// Of a server.
void ShopGUI::SpawnOnlineOffers(SceneObject& list) {
    const auto* offers = OffersMNG::Instance();
    const auto* live = LiveOpsMNG::Instance();
    // Null when the player already owns everything in the online pack, which makes room for the
    // bundles below.
    const OnlinePack* online = offers && !OnlinePack::AllOwned() ? offers->OnlinePackObject.get() : nullptr;
    // Only one of the two is ever shown, as they share one header and one end time; the online
    // pack goes first.
    const LiveOpsOffer* bundles = live && !online ? live->RunningOffer() : nullptr;
    SceneObject& table = OpenSection(list, "OnlineOffers", online || bundles);
    if (online) {
        ShowHeader(list, "OnlineOffers", online->Title, online->EndDate);
        // Packs that have reached their purchase limit get no card, though the header stays.
        for (const OfferPack& pack : online->Packs)
            if (!OffersMNG::MaxPurchases(pack.OnlineId, LiveOpsMNG::MaxPurchases)) AddOffer(table, pack);
    } else if (bundles) {
        ShowHeader(list, "OnlineOffers", bundles->Title, bundles->EndDate);
        for (const LiveOpsBundle& bundle : bundles->Bundles) AddOffer(table, bundle);
    }
    Reposition(&table);
}

// There is another pack on offer.
void ShopGUI::OnPacksChanged() {
    const auto* navigation = MainNavigationGUI::Instance();
    // Refills only while the player is looking at this tab: another tab or another part of the
    // main menu leaves the list alone.
    if (m_tab == ShopTab::DRINKS && navigation && navigation->CurrentSelectedContainer() == MainNavContainer::SHOP)
        UpdateDrinkTab();
}

// --- the other sections

void ShopGUI::SpawnCratesContainer(SceneObject& table) {
    using enum Crate::Type;
    // This and the sections below start from an empty table, so filling the tab again replaces the
    // cards instead of doubling them.
    table.DestroyChildren();
    for (const Crate::Type type : {BIG, CHAMPION, ELITE})
        if (SceneObject* card = MakeCard("Container_Crate", table))
            card->Get<ShopCrateConfigurer>()->SetConfig(this, type);
    Reposition(&table);
}

void ShopGUI::SpawnXpBoosterContainers(SceneObject& table) {
    table.DestroyChildren();
    // Names from the catalogue, in the order in which the cards appear. The card uses the name to
    // find its item, so it must match the table's.
    for (const char* booster : {"BoosterXPx1", "BoosterXPx2", "BoosterXPx4"})
        if (SceneObject* card = MakeCard("xp_booster/Container_Booster_XP", table)) {
            card->Get<ShopXPBoosterConfigurer>()->SetConfig(booster, this);
            ShowTweenIfNeeded(booster, *card);
        }
    Reposition(&table);
}

void ShopGUI::SpawnEnergyContainers(SceneObject& table) {
    table.DestroyChildren();
    // The video card comes first and takes no item name, since it isn't one of the named energies
    // below.
    if (SceneObject* card = MakeCard("Container_Energy_Video_Shop", table))
        card->Get<ShopEnergyVideoConfigurer>()->SetContainerConfig();
    for (const char* energy : {"EnergyFull", "Energy24"})
        if (SceneObject* card = MakeCard("Container_Energy_Shop", table)) {
            card->Get<ShopEnergyConfigurer>()->SetConfig(energy, this);
            ShowTweenIfNeeded(energy, *card);
        }
    Reposition(&table);
}

void ShopGUI::SpawnDrinksContainers(SceneObject& table) {
    table.DestroyChildren();
    for (const char* drink : {"DrinkSkill", "DrinkSocial", "DrinkLightning"})
        if (SceneObject* card = MakeCard("Container_SkillsRelations_Shop", table)) {
            card->Get<ShopSkillDrinkConfigurer>()->SetConfig(drink, this);
            ShowTweenIfNeeded(drink, *card);
        }
    Reposition(&table);
}

// --- points to share out

namespace {

// The popup component must sit on the prefab's root object, and the prefab and "Menu_ROOT/UI Root"
// must both exist, as the result is dereferenced without a check. The popup belongs to the scene,
// so callers get a reference and don't delete it.
template <typename Popup>
Popup& OpenPoints(const char* name) {
    return *engine::Instantiate(std::string("Assets/ArtRes/Prefabs/Menus/") + name,
                                engine::Scenes::Find("Menu_ROOT/UI Root"))
                ->Get<Popup>();
}

// The drink is passed on by name only, after the points are set. The popup is returned so that a
// caller can listen for its end.
SharePointsPopup& OpenSkillPoints(int points, const Comprable& drink) {
    auto& popup = OpenPoints<TrainingSkillsPopupController>("SkillPoints");
    popup.SetTrainingSkillAmount(points);
    popup.SetCurrentDrink(drink.Name());
    return popup;
}

}  // namespace

void ShopGUI::ShareSkillPoints(int points, const Comprable& drink) { OpenSkillPoints(points, drink); }

void ShopGUI::ShareSocialPoints(int points, const Comprable&) {
    // The drink plays no part here, unlike with the skill points, which hand its name to their
    // popup.
    OpenPoints<SocialRelationsPopupController>("RelationPoints").SetSocialSkillAmount(points);
}

void ShopGUI::ShareAllPoints(int skillPoints, int socialPoints, const Comprable& drink) {
    OpenSkillPoints(skillPoints, drink).OnSocialPopupFinishedCallback.Add(this, [this, socialPoints, &drink] {
        ShareSocialPoints(socialPoints, drink);
    });
}

}  // namespace kickvane
