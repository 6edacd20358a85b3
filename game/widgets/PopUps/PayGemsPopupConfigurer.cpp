#include "game/widgets/PopUps/PayGemsPopupConfigurer.h"

#include "game/widgets/Parts/PriceText.h"

namespace kickvane {

ENGINE_COMPONENT(PayGemsPopupConfigurer);

void PayGemsPopupConfigurer::SetGemsPrice(int gems) {
    ShowPrice(*Find<engine::Label>("Container_Base/Button_Buy_Gems/Label_Gems"), gems);
}

}  // namespace kickvane
