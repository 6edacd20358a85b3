// The shop's first tab: boosters, energy and drinks.
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/Career/SocialRelationsPopupController.h"
#include "game/Rewards/Crates/ShopCrateConfigurer.h"
#include "game/Shop/Comprable.h"
#include "game/Shop/Screens/ShopDrinkCards.h"
#include "game/Shop/Screens/ShopGUI.h"
#include "game/Training/TrainingSkillsPopupController.h"
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {

using engine::SceneObject;

// The guide shows a new player where energy comes from, and keeps the rest for later.
static bool ShowsEnergyOnly() {
    const auto* tutorial = TutorialManager::Instance();
    return tutorial && tutorial->PlayingTutorial() && tutorial->CurrentStep < TutorialManager::TutorialSteps::Boosters;
}

void ShopGUI::PopulateDrinkTab() {
    SceneObject* list = TableOf("Drinks");
    if (!list) return;
    for (SceneObject* part : list->Children())
        part->SetActive(!ShowsEnergyOnly() || part->Name().find("Energy") != std::string::npos);
    SpawnCratesContainer(*list->Child("Container_Table_Gacha"));
    SpawnXpBoosterContainers(*list->Child("Container_Table_Xp_Booster"));
    SpawnEnergyContainers(*list->Child("Container_Energy_Shop_Table"));
    SpawnDrinksContainers(*list->Child("Container_SkillsRelations_Shop_Table"));
    Reposition(list);
    m_scroll->ResetPosition();
}

void ShopGUI::SpawnCratesContainer(SceneObject& table) {
    using enum Crate::Type;
    table.DestroyChildren();
    for (const Crate::Type type : {BIG, CHAMPION, ELITE})
        if (SceneObject* card = MakeCard("Container_Crate", table))
            card->Get<ShopCrateConfigurer>()->SetConfig(this, type);
    Reposition(&table);
}

void ShopGUI::SpawnXpBoosterContainers(SceneObject& table) {
    table.DestroyChildren();
    for (const char* booster : {"BoosterXPx1", "BoosterXPx2", "BoosterXPx4"})
        if (SceneObject* card = MakeCard("xp_booster/Container_Booster_XP", table)) {
            card->Get<ShopXPBoosterConfigurer>()->SetConfig(booster, this);
            ShowTweenIfNeeded(booster, *card);
        }
    Reposition(&table);
}

void ShopGUI::SpawnEnergyContainers(SceneObject& table) {
    table.DestroyChildren();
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

template <typename Popup>
Popup* OpenPoints(const char* name, int points) {
    auto* popup = engine::ComponentOf<Popup>(engine::Instantiate(std::string("Assets/ArtRes/Prefabs/Menus/") + name,
                                                                 engine::Scenes::Find("Menu_ROOT/UI Root")));
    if (popup) popup->SetPoints(points);
    return popup;
}

}  // namespace

void ShopGUI::ShareSkillPoints(int points, const Comprable& drink) {
    if (auto* popup = OpenPoints<TrainingSkillsPopupController>("SkillPoints", points))
        popup->SetCurrentDrink(drink.Name());
}

void ShopGUI::ShareSocialPoints(int points, const Comprable&) {
    OpenPoints<SocialRelationsPopupController>("RelationPoints", points);
}

void ShopGUI::ShareAllPoints(int skillPoints, int socialPoints, const Comprable& drink) {
    auto* popup = OpenPoints<TrainingSkillsPopupController>("SkillPoints", skillPoints);
    if (!popup) return;
    popup->SetCurrentDrink(drink.Name());
    popup->OnFinished.Add(this, [this, socialPoints, &drink] { ShareSocialPoints(socialPoints, drink); });
}

}  // namespace kickvane
