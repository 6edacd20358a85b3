/*
 * Puts the player's name and club on the main menu, then tells the listeners that the menu is
 * enabled.
 */
#include "game/Menus/MainNavigationGUI.h"

#include "engine/ui/Label.h"
#include "game/Career/PlayerMNG.h"
#include "game/CompetitionSystem/EquipoBase.h"
#include "game/World/FootballWorld.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(MainNavigationGUI);
}

void MainNavigationGUI::EnableMainNavigation() {
    // The labels come first, so that listeners find them already filled.
    ShowPlayer();
    OnEnabledCallback();
}

void MainNavigationGUI::ShowPlayer() {
    const PlayerMNG* player = PlayerMNG::Instance();
    if (!player) return;
    Find<engine::Label>("Panel_MainNav/Player/Label_Name")->SetText(player->getName());
    // If no club is found for the player, the team label keeps its earlier text.
    if (const EquipoBase* club = FootballWorld::Current().FindEquipo(player->EquipoID()))
        Find<engine::Label>("Panel_MainNav/Player/Label_Team")->SetText(club->Nombre());
}

}  // namespace kickvane
