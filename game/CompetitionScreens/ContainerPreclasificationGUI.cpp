/*
 * Each time it is enabled, looks up the next fixture and writes the strength of the home team on
 * the left and of the visitors on the right.
 */
#include "game/CompetitionScreens/ContainerPreclasificationGUI.h"

#include "engine/ui/Label.h"
#include "game/Career/CurrentSeason.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerPreclasificationGUI);

void ContainerPreclasificationGUI::OnEnabled() {
    const auto match = NextFixture();
    // Without a next fixture the labels keep the numbers they had.
    if (!match) return;
    const FootballWorld& world = FootballWorld::Current();
    const engine::SceneObject& power = *Child("Container_Header/Container_Power");
    power.Find<engine::Label>("Base_Left/Label_Power_Left_Num")
        ->SetNumber(world.GetEquipo(match->EquipoLocalID()).Fuerza());
    power.Find<engine::Label>("Base_Right/Label_Power_Right_Num")
        ->SetNumber(world.GetEquipo(match->EquipoVisitanteID()).Fuerza());
}

}  // namespace kickvane
