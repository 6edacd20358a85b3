#include "game/widgets/PopUps/PayGemsPopupConfigurer.h"

#include "engine/ui/Label.h"

namespace kickvane {

ENGINE_COMPONENT(PayGemsPopupConfigurer);

void PayGemsPopupConfigurer::SetGemsPrice(int gems) {
    Find<engine::Label>("Container_Base/Button_Buy_Gems/Label_Gems")->SetNumber(gems);
}

}  // namespace kickvane
