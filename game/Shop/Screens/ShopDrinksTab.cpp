// The shop's first tab: boosters, energy and drinks.
#include "game/Shop/Screens/ShopDrinkCards.h"
#include "game/Shop/Screens/ShopGUI.h"

namespace kickvane {

using engine::SceneObject;

void ShopGUI::PopulateDrinkTab() {
    SceneObject* list = TableOf("Drinks");
    if (!list) return;
    SpawnXpBoosterContainers(*list->Child("Container_Table_Xp_Booster"));
    SpawnEnergyContainers(*list->Child("Container_Energy_Shop_Table"));
    SpawnDrinksContainers(*list->Child("Container_SkillsRelations_Shop_Table"));
    Reposition(list);
    m_scroll->ResetPosition();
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

}  // namespace kickvane
