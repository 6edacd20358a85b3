#include "game/Messages/Message_BOSS_NOTIFICATION.h"

#include "engine/ui/Localization.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Messages/MessagesMNG.h"

namespace kickvane {

void Message_BOSS_NOTIFICATION::Show() {
    const auto finish = [] {
        MessagesMNG::Instance()->OnMessageFinishedCallback(MSG_Types::BOSS_NOTIFICATION, MSG_Locations::PREMATCH);
    };
    auto* popups = OvPopUpMNG::Instance();
    if (!popups) return finish();
    popups->ShowPopUpOk(m_text, engine::Localized("K_Coach"), engine::Localized("K_Ok"), [finish](PopUpButtons) {
        OvPopUpMNG::Instance()->DismissPopUp();
        finish();
    });
}

}  // namespace kickvane
