#include "game/pages/Training/TrainingsLevelGroup.h"

#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"

namespace kickvane {

ENGINE_COMPONENT(TrainingsLevelGroup);

void TrainingsLevelGroup::Init(int opensAt) {
    Find<engine::Label>("Container_Unlock/Label_Level_Num")->SetNumber(opensAt);
    Child("Container_Unlock")->SetActive(PlayerMNG::Required().Level() < opensAt);
}

}  // namespace kickvane
