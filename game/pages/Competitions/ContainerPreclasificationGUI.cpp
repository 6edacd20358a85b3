#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/World/FootballWorld.h"

namespace kickvane {

// Above the table before a match: the strength of both sides as numbers.
class ContainerPreclasificationGUI : public engine::Component {
public:
    void OnEnabled() override {
        const auto match = NextFixture();
        if (!match) return;
        const FootballWorld& world = FootballWorld::Current();
        const engine::SceneObject& power = *Child("Container_Header/Container_Power");
        power.Find<engine::Label>("Base_Left/Label_Power_Left_Num")
            ->SetNumber(world.GetEquipo(match->EquipoLocalID()).Fuerza());
        power.Find<engine::Label>("Base_Right/Label_Power_Right_Num")
            ->SetNumber(world.GetEquipo(match->EquipoVisitanteID()).Fuerza());
    }
};
ENGINE_COMPONENT(ContainerPreclasificationGUI);

}  // namespace kickvane
